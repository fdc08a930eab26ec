namespace Kobura.Protocol.Cards;

/// <summary>Messages contain these names.</summary>
public enum OPPONENT_READINESS
{
    FIGHT,
    LEVEL_NOT_HIGH_ENOUGH,
    WAIT_FOR_TIMER,
}
