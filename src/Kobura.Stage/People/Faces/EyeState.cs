using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>The shape of closed eyes.</summary>
internal enum Lids
{
    Calm,

    Happy,

    Tight,
}

/// <param name="Open">How far the eye is open: 0 closed, 1 open, more for wide eyes.</param>
/// <param name="Gaze">Where the eye looks, from -1 to 1 to the wearer's right and up.</param>
/// <param name="BrowLift">Height of the brow, from -1 to 1.</param>
/// <param name="BrowTilt">Slant of the brow: worried at 1, angry at -1.</param>
internal readonly record struct EyeLook(float Open, Vector2 Gaze = default, float BrowLift = 0f, float BrowTilt = 0f);

/// <summary>One picture of eyes and brows. Equal states share their texture.</summary>
/// <param name="Blush">0 for none, 2 for a deep one.</param>
/// <param name="Painting">Name of the player's painting for the iris; empty for none.</param>
internal readonly record struct EyeState(
    Color Iris, Color Brow, EyeLook Right, EyeLook Left, Lids Lids, float Blush, bool HasLongLashes, FaceShape Shape, Brows Brows, Cheeks Cheeks, string Painting, bool IsNear);
