using System.Globalization;
using Kobura.Protocol.Mysteries;
using Kobura.Server.Mysteries;

namespace Kobura.Server.Web.Actions;

/// <summary>What somebody wears in the story. Fields: position; npc_id or npc_key. Reply: Base64 of the look†the number of the pose that was kept with it, 0 for none; or nothing for their own clothes.</summary>
[ReadsOnly]
[Answers("downloadQVRNPCOutfitFor", "downloadQVRNPCOutfitForWithNPCKey")]
public sealed class WearStoryOutfit(StoryClothes clothes) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string key = ask.Optional("npc_key");
        int number = key.Length > 0 ? 0 : ask.Number("npc_id", 0, int.MaxValue);
        return (key.Length > 0 ? MysteryCast.Find(key) : MysteryCast.All.FirstOrDefault(p => p.Number == number)) is { } who
            && await clothes.Of(who, ask.Number("position", 0, StoryClothes.MostPositions)).ConfigureAwait(false) is { } worn
            ? Reply.Fields(worn.Look, worn.Pose.ToString(CultureInfo.InvariantCulture))
            : "";
    }
}
