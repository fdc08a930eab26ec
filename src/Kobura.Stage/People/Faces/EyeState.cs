using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>How closed eyes look.</summary>
internal enum Lids
{
    /// <summary>Resting: the lashes hang down.</summary>
    Calm,

    /// <summary>Laughing: the lashes arch upwards.</summary>
    Happy,

    /// <summary>Squeezed shut.</summary>
    Tight,
}

/// <summary>What one eye and its brow do.</summary>
/// <param name="Open">0 closed, 1 open, above that wide.</param>
/// <param name="Gaze">Where it looks, from -1 to 1 to the wearer's right and up.</param>
/// <param name="BrowLift">From -1 to 1.</param>
/// <param name="BrowTilt">Worried at 1, angry at -1.</param>
internal readonly record struct EyeLook(float Open, Vector2 Gaze = default, float BrowLift = 0f, float BrowTilt = 0f);

/// <summary>One picture of eyes and brows. Equal states share their texture.</summary>
/// <param name="Iris">Colour of the eyes.</param>
/// <param name="Brow">Colour of brows.</param>
/// <param name="Right">The wearer's right eye.</param>
/// <param name="Left">The other one.</param>
/// <param name="Lids">How they look when closed.</param>
/// <param name="Blush">How red the cheeks are.</param>
/// <param name="Lashes">Long lashes and fine brows, or short ones and bold brows.</param>
/// <param name="Shape">Of eyes and brows.</param>
/// <param name="Brows">Their kind.</param>
/// <param name="Cheeks">What is on the cheeks.</param>
/// <param name="Painting">Name of a picture that somebody painted for the iris; empty for none.</param>
/// <param name="IsNear">For viewers near enough to see the finest pixels.</param>
internal readonly record struct EyeState(
    Color Iris, Color Brow, EyeLook Right, EyeLook Left, Lids Lids, float Blush, bool Lashes, FaceShape Shape, Brows Brows, Cheeks Cheeks, string Painting, bool IsNear);
