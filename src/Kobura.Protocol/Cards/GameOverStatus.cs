namespace Kobura.Protocol.Cards;

/// <summary>How a battle ended for the asker. Sent by name.</summary>
public enum GameOverStatus
{
    DRAW,
    AI_WON,
    PLAYER_WON,
    DRAW_PVP,
    PLAYER_PVP_WON,
    PLAYER_PVP_LOSE,
}
