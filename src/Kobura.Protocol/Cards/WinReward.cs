namespace Kobura.Protocol.Cards;

/// <summary>What the winner of a battle between players gets from the server; the loser pays nothing. Sent by name.</summary>
public enum WinReward
{
    GLORY,
    EXPERIENCE,
    CARD,
}
