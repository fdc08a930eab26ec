using Kobura.Stage.People;

namespace Kobura.Game.Poses;

/// <summary>A complete or partial pose in an animation.</summary>
public sealed record KeyFrame
{
    /// <summary>Shortest and longest time to a frame, in tenths of a second.</summary>
    public const int Shortest = 1, Longest = 600;

    /// <summary>Number of colours that can mark a frame.</summary>
    public const int Marks = 5;

    public KeptPose Pose { get; init; } = new();

    /// <summary>Whether the frame only moves some bones. The others continue from the frame before to the next frame that has them.</summary>
    public bool IsPart { get; init; }

    /// <summary>Tenths of a second from the previous frame. For the first frame: from the last frame, in an animation that repeats.</summary>
    public int Takes { get; init; } = 5;

    /// <summary>Number of the frame's colour in the list, starting with 0.</summary>
    public int Mark { get; init; }

    /// <summary>Whether the animation leaves out the frame. It stays in the list.</summary>
    public bool IsSkipped { get; init; }

    /// <summary>Axes around which the bones turn the long way to this frame, as in a spin.</summary>
    public OtherWay OtherWay { get; init; }

    /// <summary>The joints that can turn to this frame in two directions. In a complete pose this is the body itself.</summary>
    public IEnumerable<BodyJoint> WithTwoWays =>
        Pose.Known().Select(static k => k.Joint).Where(j => (IsPart || j.Bone == KeptPose.Body) && Enumerable.Range(0, 3).Any(j.HasTwoWays));

    public bool IsWhole => Pose.IsWhole && Takes is >= Shortest and <= Longest && Mark is >= 0 and < Marks;
}
