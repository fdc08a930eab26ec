namespace Kobura.Protocol.Cards;

/// <summary>Messages contain these names.</summary>
public enum WinReward
{
    GLORY,
    EXPERIENCE,
    CARD,
}
