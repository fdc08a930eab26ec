using Kobura.Protocol.Building;
using Kobura.Server.Lands;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Saves a land of cubes. Fields: "voxel_map_name", "voxel_overwrite" ("True" replaces a land with this name), "voxel_copy" ("True" if the game saves
/// it by itself), "content". Reply: OK†message.
/// </summary>
[Large]
public sealed class UploadNewVoxelMap(LandBook lands) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        bool replaces = ask.Optional("voxel_overwrite") == "True", isCopy = ask.Optional("voxel_copy") == "True";
        await lands.Save(ask.Player, ask.Text("voxel_map_name", Land.MostNameLetters), ask.Text("content", CubeText.MostCharacters), replaces, isCopy);
        return Reply.Ok("The land is kept");
    }
}
