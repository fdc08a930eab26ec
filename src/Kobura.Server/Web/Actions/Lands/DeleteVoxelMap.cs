using Kobura.Server.Lands;

namespace Kobura.Server.Web.Actions;

/// <summary>Deletes one of the player's lands. Field: "voxel_map_id". Reply: OK†message.</summary>
public sealed class DeleteVoxelMap(LandBook lands) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        lands.Delete(await lands.Find(ask.Player, ask.Number("voxel_map_id", 1, int.MaxValue)) ?? throw new Refusal("This land is gone already"));
        return Reply.Ok("The land is deleted");
    }
}
