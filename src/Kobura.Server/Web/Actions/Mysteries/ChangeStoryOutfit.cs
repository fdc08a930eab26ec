using Kobura.Protocol.Mysteries;
using Kobura.Server.Data;
using Kobura.Server.Mysteries;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Changes an outfit of a person of the story. Field of all actions: id. changePosOFNPCs also takes position for the outfit, changePosOFNPCsParent
/// position for the person, and updateOutfitName takes outfit_name. deleteFromNPCCharacters removes the outfit. Reply: OK†message.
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
                place.Position = ask.Number("position", 0, StoryClothes.HighestPosition);
                break;
            case "changePosOFNPCs":
                (await clothes.Outfit(ask)).Position = ask.Number("position", 0, StoryClothes.HighestPosition);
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
