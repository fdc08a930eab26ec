/*
 * Lists battle results; ComputerBattle.getWinner returns only the first three.
 */
namespace Kobura.Protocol.Cards;

public enum GameOverStatus
{
    DRAW,
    AI_WON,
    PLAYER_WON,
    DRAW_PVP,
    PLAYER_PVP_WON,
    PLAYER_PVP_LOSE,
}
