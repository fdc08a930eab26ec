using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.Motions;
using Kobura.Game.Player;

namespace Kobura.Game.Poses;

/// <summary>
/// Holds a person still and turns the bones one by one. Who walks on moves normally again.
/// </summary>
public sealed class PoseEditor : Component
{
    private static readonly Engagement Kind = new("holds still", Bars.None, Bars.Posture | Bars.Hands);

    private const float Going = 0.3f;

    private readonly Dictionary<Transform, Quaternion> _before = [];

    /// <summary>True while the person keeps its pose.</summary>
    public bool IsStill => Object.Get<Animator>() is { Enabled: false };

    /// <summary>Until the person begins something else, or goes on.</summary>
    public void Freeze()
    {
        if (!IsStill && Engagements.Of(Object).Begin(Kind with { Ends = Move }))
        {
            Object.Get<Animator>()?.Enabled = false;
        }
    }

    public void Release() => Engagements.Of(Object).End(Kind);

    /// <summary>The angles of a joint, as players read them.</summary>
    public Vector3 TurnOf(BodyJoint joint) => Object.Get<Skeleton>()?[joint.Bone] is { } bone ? joint.Angles(bone.LocalRotation) : Vector3.Zero;

    /// <summary>Turns a joint as far as it naturally goes.</summary>
    public void Turn(BodyJoint joint, Vector3 angles)
    {
        if (Object.Get<Skeleton>()?[joint.Bone] is { } bone)
        {
            Freeze();
            _before.TryAdd(bone, bone.LocalRotation);
            bone.LocalRotation = joint.Rotation(angles);
        }
    }

    /// <summary>Turns a joint back to how it was when the person stopped.</summary>
    public void Undo(BodyJoint joint)
    {
        if (Object.Get<Skeleton>()?[joint.Bone] is { } bone && _before.Remove(bone, out var before))
        {
            bone.LocalRotation = before;
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (IsStill && Object.Get<CharacterBody>()?.Walk.Length() > Going)
        {
            Release();
        }
    }

    private void Move()
    {
        _before.Clear();
        Object.Get<Animator>()?.Enabled = true;
    }
}
