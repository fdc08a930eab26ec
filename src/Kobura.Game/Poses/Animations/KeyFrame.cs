using Kobura.Stage.People;

namespace Kobura.Game.Poses;

/// <summary>A pose that an animation passes through, or a part of one.</summary>
public sealed record KeyFrame
{
    public const int Shortest = 1, Longest = 600, Marks = 5;

    public KeptPose Pose { get; init; } = new();

    /// <summary>Only some bones pass through it, the others go on from the frame before to the next that holds them.</summary>
    public bool IsPart { get; init; }

    /// <summary>Tenths of a second from the frame before; at the first one those from the last, for an animation that repeats.</summary>
    public int Takes { get; init; } = 5;

    /// <summary>Number of the colour that marks it in the list, from 0 on.</summary>
    public int Mark { get; init; }

    /// <summary>It stays in the list, but the animation doesn't pass through it.</summary>
    public bool IsSkipped { get; init; }

    /// <summary>About which axes its bones turn the other way to it, as in a spin.</summary>
    public OtherWay OtherWay { get; init; }

    /// <summary>Its joints that can turn to their place in two ways: in a whole pose the body itself.</summary>
    public IEnumerable<BodyJoint> WithTwoWays =>
        Pose.Known().Select(static k => k.Joint).Where(j => (IsPart || j.Bone == KeptPose.Body) && Enumerable.Range(0, 3).Any(j.HasTwoWays));

    public bool IsWhole => Pose.IsWhole && Takes is >= Shortest and <= Longest && Mark is >= 0 and < Marks;
}
