using System.Globalization;
using Kobura.Protocol.Mysteries;
using Kobura.Server.Mysteries;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// The outfit of a person of the story. Fields: "position" in the person's list of outfits, 0 for the usual one; "npc_id" for the newest outfit at
/// that position, or "npc_key" to prefer the outfit that an administrator has chosen for the person. Reply: Base64 of the look†number of its pose, 0
/// for none; or nothing for the person's own clothes.
/// </summary>
[ReadsOnly]
[Answers("downloadQVRNPCOutfitFor", "downloadQVRNPCOutfitForWithNPCKey")]
public sealed class WearStoryOutfit(StoryClothes clothes) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string key = ask.Optional("npc_key");
        int number = key.Length > 0 ? 0 : ask.Number("npc_id", 0, int.MaxValue), position = ask.Number("position", 0, StoryClothes.HighestListPosition);
        return (key.Length > 0 ? MysteryCast.Find(key) : MysteryCast.All.FirstOrDefault(p => p.Number == number)) is { } who
            && await (key.Length > 0 ? clothes.WornInStory(who, position) : clothes.NewestAt(who, position)) is { } worn
            ? Reply.Fields(worn.Look, worn.Pose.ToString(CultureInfo.InvariantCulture))
            : "";
    }
}
