namespace Kobura.Protocol.Cards;

/// <summary>Sent by name.</summary>
public enum RarityType
{
    COMMON,
    UNCOMMON,
    RARE,
    SUPER_RARE,
    LEGENDARY,
    SUPER_LEGENDARY,
}
