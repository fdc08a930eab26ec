/*
 * Names the places for floating texts, each of which needs a region in MotionTextCanvas, or the
 * lookup there throws.
 */
namespace Kobura.Stage.Interface;

public enum MotionTextPlace
{
    Center,
    UpperLeft,
    UpperRight,

    UpperCenter,
    BottomLeft,
}
