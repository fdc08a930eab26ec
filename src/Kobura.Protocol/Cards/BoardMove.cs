namespace Kobura.Protocol.Cards;

/// <summary>A card that was put on the board, and the cards that it captured.</summary>
public sealed record BoardMove(BoardCard Card, SurpriseType Surprise, IReadOnlyList<BoardCard> Captured);
