using System.Globalization;
using Kobura.Protocol.Building;
using Kobura.Server.Lands;

namespace Kobura.Server.Web.Actions;

/// <summary>Keeps what stands in the player's own room, so that the next one begins with it. Field: content. Reply: OK†when it was kept, as a number that grows.</summary>
[Large]
public sealed class UpdateDefaultMapIfPossible(LandBook lands) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        // Games send it all the time while somebody builds.
        ask.Replaced = await lands.LengthOfFirst(ask.Player).ConfigureAwait(false);
        var land = await lands.BeginWith(ask.Player, ask.Text("content", CubeText.Longest)).ConfigureAwait(false);
        return Reply.Ok(land.Saved.Ticks.ToString(CultureInfo.InvariantCulture));
    }
}
