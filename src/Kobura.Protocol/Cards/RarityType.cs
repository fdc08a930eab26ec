namespace Kobura.Protocol.Cards;

/// <summary>Messages contain these names.</summary>
public enum RarityType
{
    COMMON,
    UNCOMMON,
    RARE,
    SUPER_RARE,
    LEGENDARY,
    SUPER_LEGENDARY,
}
