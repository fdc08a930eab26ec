using Kobura.Protocol.Building;
using Kobura.Server.Accounts;
using Kobura.Server.Lands;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Keeps a land of cubes under a name. Fields: voxel_map_name, voxel_overwrite ("True" replaces one of that name), voxel_copy ("True" if the game
/// keeps it by itself), content. Reply: OK†message.
/// </summary>
[Large]
public sealed class UploadNewVoxelMap(LandBook lands, AccountBook accounts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        bool replaces = ask.Optional("voxel_overwrite") == "True", isCopy = ask.Optional("voxel_copy") == "True";
        if (replaces && !isCopy)
        {
            await accounts.CheckIsOwner(ask).ConfigureAwait(false);
        }

        // The copies that a game makes by itself are let in, but replace none of the same name.
        replaces = replaces && !await accounts.IsNewcomer(ask).ConfigureAwait(false);
        await lands.Keep(ask.Player, ask.Text("voxel_map_name", Land.LongestName), ask.Text("content", CubeText.Longest), replaces, isCopy).ConfigureAwait(false);
        return Reply.Ok("The land is kept");
    }
}
