using Kobura.Protocol.Cards;
using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Plays a card in a battle with another player. Fields: "cardIndex", the card's place in the hand, from 0; "position", the slot on the board, from
/// 1. Reply: the <see cref="TCG_JSONTurn"/>, with status FAIL if the move is impossible.
/// </summary>
public sealed class PutCardInPos(CardMatches matches) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var (fault, match, play) = await matches.Put(
            ask.Player.Id, ask.Number("cardIndex", 0, CardBoard.HandSize - 1), ask.Number("position", 1, CardBoard.Slots));
        return Reply.Record(fault is null ? match!.TurnsFor(ask.Player.Id, play!, matches.SecondsLeft(match!))[^1] : new TCG_JSONTurn { status = "FAIL", statusMsg = fault });
    }
}
