using Kobura.Stage.People;

namespace Kobura.Game.Poses;

/// <summary>What a student did last for a picture: a movement or a pose.</summary>
public sealed record PhotoRole
{
    /// <summary>The movement; empty for a held pose.</summary>
    public string AnimationKey { get; init; } = "";

    /// <summary>The pose's number in the online library; 0 for one that isn't there.</summary>
    public long CustomPoseId { get; init; }

    public KeptPose? Pose { get; init; }

    public bool IsWhole => Pose?.IsWhole ?? Movements.Names.Contains(AnimationKey);
}
