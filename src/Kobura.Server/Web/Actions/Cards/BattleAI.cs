using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>Begins a battle against the computer. Field: "opponentKey". Reply: <see cref="Protocol.Cards.TCG_JSONDeal"/>.</summary>
public sealed class BattleAI(ComputerTable table) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Record(await table.Deal(ask.Player.Id, ask.Text("opponentKey")));
}
