using System.Globalization;

namespace Kobura.Server.Web.Actions;

/// <summary>What the player has of both. Reply: OK†gold†gems.</summary>
[ReadsOnly]
public sealed class GetGoldGem : WebAction
{
    public override Task<string> Run(Ask ask) =>
        Task.FromResult(Reply.Ok(ask.Player.Gold.ToString(CultureInfo.InvariantCulture), ask.Player.Gems.ToString(CultureInfo.InvariantCulture)));
}
