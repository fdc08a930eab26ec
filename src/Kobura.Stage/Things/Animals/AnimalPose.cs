using System.Numerics;

namespace Kobura.Stage.Things;

/// <summary>
/// One moment of an animal. Places are in lengths of its legs and angles in degrees, so that a mouse and a horse can do
/// the same. Zero is how it stands.
/// </summary>
internal sealed class AnimalPose
{
    public const int HindRight = 0, HindLeft = 1, FrontRight = 2, FrontLeft = 3;

    public Vector3 Hips, HipsTurn, ChestTurn, NeckTurn, HeadTurn;

    /// <summary>Of each part of the tail.</summary>
    public Vector3 TailTurn;

    /// <summary>Of the right ear and wing; the left ones mirror them.</summary>
    public Vector3 EarTurn, WingTurn;

    /// <summary>0 is closed.</summary>
    public float Eyes = 1f;

    /// <summary>Where feet are, beside the place on which they stand.</summary>
    public readonly Vector3[] Feet = new Vector3[4];

    /// <summary>Turns of joints that only some kinds have, by name.</summary>
    public readonly Dictionary<string, Vector3> Turns = [];

    /// <summary>Both hind feet or both front feet.</summary>
    public void Pair(int right, Vector3 at) => (Feet[right], Feet[right + 1]) = (at, at with { X = -at.X });
}
