namespace Kobura.Protocol.Cards;

/// <summary>A surprise on a slot of the board, or a badge of a card. Sent by name.</summary>
public enum SurpriseType
{
    nothing,
    surprise,
    bomb,
    luck,
    fire,
    lightning,

    resistant,
}
