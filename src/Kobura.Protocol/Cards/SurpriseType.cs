namespace Kobura.Protocol.Cards;

/// <summary>What waits on a slot of the board, and what a card can carry as a badge. Sent by name.</summary>
public enum SurpriseType
{
    nothing,
    surprise,
    bomb,
    luck,
    fire,
    lightning,

    /// <summary>A badge only: it keeps the bad surprises off.</summary>
    resistant,
}
