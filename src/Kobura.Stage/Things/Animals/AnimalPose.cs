using System.Numerics;

namespace Kobura.Stage.Things;

/// <summary>
/// The pose of an animal at one moment. Places are in lengths of its legs and angles in degrees, so that one pose fits a mouse and
/// a horse. Zero is a standing animal.
/// </summary>
internal sealed class AnimalPose
{
    public const int HindRight = 0, HindLeft = 1, FrontRight = 2, FrontLeft = 3;

    public Vector3 Hips, HipsTurn, ChestTurn, NeckTurn, HeadTurn;

    /// <summary>Turn of each part of the tail.</summary>
    public Vector3 TailTurn;

    /// <summary>Turns of the right ear and wing. The left ones mirror them.</summary>
    public Vector3 EarTurn, WingTurn;

    public float EyeOpenness = 1f;

    public readonly Vector3[] Feet = new Vector3[4];

    /// <summary>Turns of joints that only some kinds have, by name.</summary>
    public readonly Dictionary<string, Vector3> Turns = [];

    /// <param name="right"><see cref="HindRight"/> or <see cref="FrontRight"/>. The left foot mirrors it.</param>
    public void PlaceBothFeet(int right, Vector3 at) => (Feet[right], Feet[right + 1]) = (at, at with { X = -at.X });
}
