/*
 * Chooses what EyePainter.PaintCheeks adds to the face; Plain adds nothing.
 */
namespace Kobura.Stage.People;

public enum Cheeks
{
    Plain,
    Freckles,

    Star,

    Heart,

    Plaster,
}
