using Kobura.Protocol.Mysteries;
using Kobura.Server.Data;
using Kobura.Server.Mysteries;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Changes outfits of people of the story. updateOutfitName takes outfit_name, changePosOFNPCs takes the outfit's new position, and
/// deleteFromNPCCharacters removes the outfit; each takes id, the outfit's number. changePosOFNPCsParent moves a person in the administrators' list
/// and takes id, the person's number, and position. Reply: OK†message.
/// </summary>
[Allow(Who.Admin)]
[Answers("changePosOFNPCs", "changePosOFNPCsParent", "updateOutfitName", "deleteFromNPCCharacters")]
public sealed class ChangeStoryOutfit(StoryClothes clothes, KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        switch (ask.Func)
        {
            case "changePosOFNPCsParent":
                var who = MysteryCast.All.FirstOrDefault(p => p.Number == ask.Number("id", 0, int.MaxValue)) ?? throw new Refusal("This is gone already");
                var place = await db.Set<StoryPlace>().FindAsync(who.Number) ?? db.Add(new StoryPlace { Person = who.Number }).Entity;
                place.Position = ask.Number("position", 0, StoryClothes.HighestListPosition);
                break;
            case "changePosOFNPCs":
                (await clothes.Outfit(ask)).Position = ask.Number("position", 0, StoryClothes.HighestListPosition);
                break;
            case "updateOutfitName":
                string name = ask.Text("outfit_name", 60).Trim();
                (await clothes.Outfit(ask)).Name = name.Length > 0 ? name : throw new Refusal("It needs a name");
                break;
            default:
                clothes.Outfits.Remove(await clothes.Outfit(ask));
                return Reply.Ok("Removed");
        }

        return Reply.Ok("Saved");
    }
}
