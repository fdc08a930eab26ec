using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Pays the reward of a battle against the computer. Fields: "secretKey", from its deal; "gameLog", the player's moves, from which the server finds
/// the winner. Reply: <see cref="Protocol.Cards.TCG_JSONReward"/>.
/// </summary>
public sealed class GetRewards(ComputerTable table) : WebAction
{
    public override Task<string> Run(Ask ask) => table.Reward(ask.Player.Id, ask.Text("secretKey"), ask.Text("gameLog"));
}
