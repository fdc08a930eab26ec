using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>Asks an opponent for a new battle when the player has used all tries. Field: "opponentKey". Reply: OK†the time until that battle.</summary>
public sealed class ChallengeForOpponent(ComputerTable table) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Ok(await table.Challenge(ask.Player.Id, ask.Text("opponentKey")));
}
