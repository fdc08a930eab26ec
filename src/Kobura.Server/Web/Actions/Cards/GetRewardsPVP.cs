using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>How the player's last battle with another one ended. Reply: LOSE, VICTORY or DRAW†what it brought.</summary>
public sealed class GetRewardsPVP(CardMatches matches) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var (outcome, text) = await matches.Result(ask.Player);
        return Reply.Fields(outcome, text);
    }
}
