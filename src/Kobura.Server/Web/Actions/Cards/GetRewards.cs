using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Pays for a battle against the computer. Fields: secretKey, from its deal; gameLog, the player's moves. The winner that the game tells
/// doesn't count. Reply: <see cref="Protocol.Cards.TCG_JSONReward"/>.
/// </summary>
public sealed class GetRewards(ComputerTable table) : WebAction
{
    public override Task<string> Run(Ask ask) => table.Reward(ask.Player.Id, ask.Text("secretKey"), ask.Text("gameLog"));
}
