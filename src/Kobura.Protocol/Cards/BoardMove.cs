/*
 * Carries the result of CardBoard.Put: the card, its slot's surprise and the captured cards.
 */
namespace Kobura.Protocol.Cards;

public sealed record BoardMove(BoardCard Card, SurpriseType Surprise, IReadOnlyList<BoardCard> Captured);
