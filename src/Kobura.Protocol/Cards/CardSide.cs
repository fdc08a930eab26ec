/*
 * Lists the sides clockwise from 0; CardBoard.Opposite calculates with this order.
 */
namespace Kobura.Protocol.Cards;

public enum CardSide
{
    TOP,
    RIGHT,
    DOWN,
    LEFT,
}
