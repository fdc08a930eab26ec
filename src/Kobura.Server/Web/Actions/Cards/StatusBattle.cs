/*
 * Looks up the player's current battle, settles it, and builds the reply from the settled match,
 * so that moves, ending and time left describe the same state.
 */
using Kobura.Protocol.Cards;
using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>All moves of the battle with another player, and whether it is over. Reply: <see cref="TCG_JSONTurns"/>.</summary>
[ReadsOnly]
public sealed class StatusBattle(CardMatches matches) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        long me = ask.Player.Id;
        if (await matches.Current(me) is not { Begun: not null } found)
        {
            // A player with no battle, or with one that has not begun, is told that it is over.
            return Reply.Record(new TCG_JSONTurns { isGameOver = TCG_JSONTurns.Yes });
        }

        // Everything below must read the match that Settle returns, not the one found before it.
        var match = await matches.Settle(me, found);
        int left = matches.SecondsLeft(match);
        return Reply.Record(new TCG_JSONTurns
        {
            isGameOver = match.Ended is null ? TCG_JSONTurns.No : TCG_JSONTurns.Yes,
            covered_cards = match.IsCovered ? 1 : 0,
            secondsLeft = left,
            jsonTCGGameTurns = match.TurnsFor(me, new MatchPlay(match), left),
        });
    }
}
