namespace Kobura.Protocol.Cards;

/// <summary>Whether an opponent is ready to play. Sent by name.</summary>
public enum OPPONENT_READINESS
{
    FIGHT,
    LEVEL_NOT_HIGH_ENOUGH,
    WAIT_FOR_TIMER,
}
