using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>Asks a timed opponent for a new challenge. Field: opponentKey. Reply: OK†the time until it comes.</summary>
public sealed class ChallengeForOpponent(ComputerTable table) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Ok(await table.Challenge(ask.Player.Id, ask.Text("opponentKey")));
}
