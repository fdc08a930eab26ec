using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// The result of a finished battle with another player: the newest result that the player hasn't seen yet, or else the newest of all. Reply: LOSE,
/// VICTORY or DRAW†message.
/// </summary>
public sealed class GetRewardsPVP(CardMatches matches) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var (outcome, text) = await matches.Result(ask.Player);
        return Reply.Fields(outcome, text);
    }
}
