namespace Kobura.Protocol.Cards;

/// <summary>The reward that the server gives to the winner of a battle between players. The loser pays nothing. Sent by name.</summary>
public enum WinReward
{
    GLORY,
    EXPERIENCE,
    CARD,
}
