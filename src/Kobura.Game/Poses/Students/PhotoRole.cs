using Kobura.Stage.People;

namespace Kobura.Game.Poses;

/// <summary>A student's last movement or pose for a picture.</summary>
public sealed record PhotoRole
{
    /// <summary>The movement; empty for a pose.</summary>
    public string AnimationKey { get; init; } = "";

    /// <summary>The pose's number in the online library; 0 for other poses.</summary>
    public long CustomPoseId { get; init; }

    public KeptPose? Pose { get; init; }

    public bool IsWhole => Pose?.IsWhole ?? Movements.Names.Contains(AnimationKey);
}
