/*
 * Placement along one axis; a Button's TextAlign treats Stretch like Start.
 */
namespace Kobura.Engine;

public enum Align
{
    Start,
    Center,
    End,

    Stretch,
}
