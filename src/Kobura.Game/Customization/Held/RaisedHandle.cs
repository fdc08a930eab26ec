using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Customization;

/// <summary>Raises a blade or the like in front of the body while the avatar stands or walks.</summary>
public sealed class RaisedHandle : Component
{
    /// <summary>Rate of an exponential approach, per second.</summary>
    private const float PerSecond = 9f;

    // Along the handle, from the right hand.
    private const float OtherGrip = -0.105f;

    // Relative to the chest.
    private static readonly Vector3 Hold = new(0.06f, -0.12f, 0.18f), Up = Vector3.Normalize(new(0.68f, 0.72f, 0.2f)), Elbow = new(0.35f, -1f, -0.35f);

    private static readonly Vector3 LightHold = new(0.17f, -0.16f, 0.16f), Ahead = Vector3.Normalize(new(0.45f, 0.6f, 0.75f));

    private float _held, _both;

    public bool NeedsBoth { get; init; }

    protected override void OnLateFrame(float seconds)
    {
        if (Object.GetAbove<Skeleton>() is not { } bones || Object.GetAbove<Animator>() is not { } animator)
        {
            return;
        }

        bool isFree = animator.StateName(PersonController.Arms) is PersonController.Free or "";
        bool holds = isFree && animator.StateName(PersonController.Body) is PersonController.Moving or PersonController.Gap;
        bool swings = isFree && animator.StateName(PersonController.Body) is var does
            && (does == PersonController.Swinging || does.StartsWith(FencingMovements.Both, StringComparison.Ordinal));
        float speed = 1f - MathF.Exp(-seconds * PerSecond);
        _held += ((holds ? 1f : 0f) - _held) * speed;
        _both += ((holds || swings ? 1f : 0f) - _both) * speed;
        if (_both < 0.01f)
        {
            return;
        }

        var (hold, up) = NeedsBoth ? (Hold, Up) : (LightHold, Ahead);
        var chest = bones["Spine3"]!;
        var right = bones["RightHand"]!;
        Reach(bones, "Right", chest.Point(hold), Elbow, _held);
        right.Rotation = Quaternion.Slerp(right.Rotation, Angles.Between(Transform.Up, chest.Direction(up)) * right.Rotation, _held);
        if (!NeedsBoth)
        {
            return;
        }

        var left = bones["LeftHand"]!;
        var free = left.LocalRotation;
        for (int i = 0; i < 2; i++)
        {
            // Turning the hand moves its palm, so the arm is adjusted again.
            var palm = left.Point(Equipment.Palm("LeftHand")) - left.Position;
            Reach(bones, "Left", Transform.Point(new Vector3(0f, OtherGrip, 0f)) - palm, Elbow with { X = -Elbow.X }, _both);
            left.Rotation = Angles.Between(left.Direction(Equipment.Along("LeftHand")), Transform.Up) * left.Rotation;
        }

        left.LocalRotation = Quaternion.Slerp(free, left.LocalRotation, _both);
        if (_both > 0.5f)
        {
            Equipment.Grip(bones, "LeftHand");
        }
    }

    private static void Reach(Skeleton bones, string side, Vector3 place, Vector3 elbow, float much) =>
        LimbSolver.Reach(bones[side + "Arm"]!, bones[side + "ForeArm"]!, bones[side + "Hand"]!, place, bones["Spine3"]!.Direction(elbow), -Vector3.UnitZ, much);
}
