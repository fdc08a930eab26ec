namespace Kobura.Protocol.Cards;

/// <summary>How rare a card is. Sent by name.</summary>
public enum RarityType
{
    COMMON,
    UNCOMMON,
    RARE,
    SUPER_RARE,
    LEGENDARY,
    SUPER_LEGENDARY,
}
