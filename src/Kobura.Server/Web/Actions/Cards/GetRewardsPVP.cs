using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// The result of the last battle with another player that the player doesn't know yet; if there is none, of the last battle. Reply: LOSE, VICTORY or
/// DRAW†message.
/// </summary>
public sealed class GetRewardsPVP(CardMatches matches) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var (outcome, text) = await matches.Result(ask.Player);
        return Reply.Fields(outcome, text);
    }
}
