using Kobura.Server.Lands;

namespace Kobura.Server.Web.Actions;

/// <summary>Chooses the land of cubes with which the player's rooms begin. Field: "voxel_map_id". Reply: OK†message.</summary>
public sealed class ChangeDefaultMap(LandBook lands) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var land = await lands.Find(ask.Player, ask.Number("voxel_map_id", 1, int.MaxValue)) ?? throw new Refusal("This land is gone already");
        await lands.Choose(land, ask.Player);
        return Reply.Ok("Your rooms begin with this land");
    }
}
