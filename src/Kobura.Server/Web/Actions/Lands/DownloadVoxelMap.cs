using System.Globalization;
using Kobura.Server.Lands;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// One of the player's lands of cubes. Field: "voxel_map_id", 0 for the land with which the player's rooms begin. Reply: OK†time of saving in ticks†the
/// land; or NONE†.
/// </summary>
[ReadsOnly]
public sealed class DownloadVoxelMap(LandBook lands) : WebAction
{
    public override async Task<string> Run(Ask ask) => await lands.Find(ask.Player, ask.Number("voxel_map_id", 0, int.MaxValue)) is { } land
        ? Reply.Ok(land.Saved.Ticks.ToString(CultureInfo.InvariantCulture), land.Content)
        : Reply.Fields("NONE", "");
}
