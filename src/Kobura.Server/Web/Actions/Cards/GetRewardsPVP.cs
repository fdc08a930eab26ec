using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// The result of the player's newest battle with another player. Results that the player hasn't seen yet come first. Reply: LOSE, VICTORY or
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
