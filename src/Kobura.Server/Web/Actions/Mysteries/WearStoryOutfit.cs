using System.Globalization;
using Kobura.Protocol.Mysteries;
using Kobura.Server.Mysteries;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// What somebody wears. Fields: position; npc_key for what the owner has chosen for the story, or npc_id for what stands at that
/// position. Reply: Base64 of the look†the number of the pose that was kept with it, 0 for none; or nothing for their own clothes.
/// </summary>
[ReadsOnly]
[Answers("downloadQVRNPCOutfitFor", "downloadQVRNPCOutfitForWithNPCKey")]
public sealed class WearStoryOutfit(StoryClothes clothes) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string key = ask.Optional("npc_key");
        int number = key.Length > 0 ? 0 : ask.Number("npc_id", 0, int.MaxValue), position = ask.Number("position", 0, StoryClothes.MostPositions);
        return (key.Length > 0 ? MysteryCast.Find(key) : MysteryCast.All.FirstOrDefault(p => p.Number == number)) is { } who
            && await (key.Length > 0 ? clothes.InStory(who, position) : clothes.At(who, position)) is { } worn
            ? Reply.Fields(worn.Look, worn.Pose.ToString(CultureInfo.InvariantCulture))
            : "";
    }
}
