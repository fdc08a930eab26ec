namespace Kobura.Protocol.Cards;

/// <summary>The result of a battle for the asking player. Sent by name.</summary>
public enum GameOverStatus
{
    DRAW,
    AI_WON,
    PLAYER_WON,
    DRAW_PVP,
    PLAYER_PVP_WON,
    PLAYER_PVP_LOSE,
}
