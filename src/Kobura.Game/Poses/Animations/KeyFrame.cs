using System.Text.Json.Serialization;
using Kobura.Stage.People;

namespace Kobura.Game.Poses;

public sealed record KeyFrame
{
    public const int LeastTenthsOfSecond = 1, MostTenthsOfSecond = 600;

    public const int MarkCount = 5;

    public KeptPose Pose { get; init; } = new();

    /// <summary>Whether the frame moves only some bones. The other bones follow the frames before and after it.</summary>
    public bool IsPart { get; init; }

    /// <summary>Tenths of a second from the previous frame. For the first frame: from the last frame, in an animation that repeats.</summary>
    public int Takes { get; init; } = 5;

    /// <summary>Number of the colour that marks the frame; 0 for none.</summary>
    public int Mark { get; init; }

    public bool IsSkipped { get; init; }

    public OtherWay OtherWay { get; init; }

    /// <summary>The joints that can turn to this frame in two directions. In a complete pose, only <see cref="KeptPose.Body"/> counts.</summary>
    [JsonIgnore]
    public IEnumerable<BodyJoint> WithTwoWays =>
        Pose.Known().Select(static k => k.Joint).Where(j => (IsPart || j.Bone == KeptPose.Body) && Enumerable.Range(0, 3).Any(j.HasTwoWays));

    [JsonIgnore]
    public bool IsWhole => Pose.IsWhole && Takes is >= LeastTenthsOfSecond and <= MostTenthsOfSecond && Mark is >= 0 and < MarkCount;
}
