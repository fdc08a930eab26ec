/*
 * Selects the shape that MouthPainter.Paint draws; Wavy takes its default branch.
 */
namespace Kobura.Stage.People;

internal enum Mouth
{
    Smile,
    Calm,
    Sad,
    Pout,
    Small,
    Round,
    Open,
    Laugh,
    Wavy,

    Grin,
}
