/*
 * Turns the moves of a battle between two players into the records sent to the game, as seen by
 * one of them. StatusBattle sends the whole list, PutCardInPos only its last entry.
 */
using System.Globalization;
using Kobura.Protocol.Cards;
using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

internal static class TurnFields
{
    /// <summary>
    /// A move is the player's own when both comparisons agree: for the second player, FirstId ==
    /// player is false, so moves with IsFirst false are Mine. The card itself is sent only in
    /// covered battles and only for the opponent's moves.
    /// </summary>
    public static List<TCG_JSONTurn> TurnsFor(this CardMatch match, long player, MatchPlay play, int secondsLeft) =>
    [
        .. play.Turns.Select((turn, i) => new TCG_JSONTurn
        {
            id = i + 1,
            pvp_id = (int)match.Id,
            card_pos = turn.Card,
            slot_pos = turn.Slot,
            dateDiffinSeconds = secondsLeft,
            user_id = (turn.IsFirst ? match.FirstId : match.SecondId)?.ToString(CultureInfo.InvariantCulture) ?? "",
            i_am = turn.IsFirst == (match.FirstId == player) ? TCG_JSONTurn.Mine : TCG_JSONTurn.Their,
            date = turn.At.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
            card = match.IsCovered && turn.IsFirst != (match.FirstId == player) ? (turn.IsFirst ? play.First : play.Second)[turn.Card] : null,
            status = "OK",
        }),
    ];
}
