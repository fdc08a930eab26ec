using Kobura.Server.Lands;

namespace Kobura.Server.Web.Actions;

/// <summary>The player's lands of cubes, the newest first. Reply: a list of LandRow as JSON.</summary>
[ReadsOnly]
public sealed class ListVoxelMaps(LandBook lands) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Record(await lands.List(ask.Player));
}
