/*
 * Each late frame this bends the right arm so that the hand sits in front of the chest with the
 * handle tilted up, and, where both hands are needed, sets the left palm on the same handle. Two
 * shares, eased between 0 and 1 and kept from frame to frame, say how far that pose replaces the
 * animator's. The right arm comes first, because the left hand's target is read from this
 * component's own transform, which should have reached its place by then.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Customization;

/// <summary>Raises a blade or the like in front of the body while the avatar stands or walks.</summary>
public sealed class RaisedHandle : Component
{
    /// <summary>Rate of an exponential approach, per second.</summary>
    private const float ArmFollowRate = 9f;

    // Along the handle, from the right hand.
    private const float LeftHandMetres = -0.105f;

    /// <summary>
    /// Position and directions are in the space of the Spine3 bone, so the hold follows the chest
    /// as it moves.
    /// </summary>
    private static readonly Vector3 HandPosition = new(0.06f, -0.12f, 0.18f), ThingDirection = Vector3.Normalize(new(0.68f, 0.72f, 0.2f)), ElbowDirection = new(0.35f, -1f, -0.35f);

    private static readonly Vector3 LightHandPosition = new(0.17f, -0.16f, 0.16f), LightThingDirection = Vector3.Normalize(new(0.45f, 0.6f, 0.75f));

    private float _raisedShare, _bothHandsShare;

    public bool NeedsBothHands { get; init; }

    protected override void OnLateFrame(float seconds)
    {
        if (Object.GetAbove<Skeleton>() is not { } bones || Object.GetAbove<Animator>() is not { } animator)
        {
            return;
        }

        // An empty state name on the arms layer counts as free too.
        bool isFree = animator.StateName(PersonController.ArmsLayer) is PersonController.FreeArmsState or "";
        bool holds = isFree && animator.StateName(PersonController.Body) is PersonController.MovingState or PersonController.GapState;
        bool swings = isFree && animator.StateName(PersonController.Body) is var does
            && (does == PersonController.SwingState || does.StartsWith(FencingMovements.TwoHandedPrefix, StringComparison.Ordinal));
        // The exponential keeps the pace equal at all frame rates: a frame of 1/60 s covers about
        // 14% of what is left.
        float speed = 1f - MathF.Exp(-seconds * ArmFollowRate);
        _raisedShare += ((holds ? 1f : 0f) - _raisedShare) * speed;
        // A swing lowers only the raised share, so the right arm returns to the animation while
        // the left hand stays on the handle. This share is therefore never below the other, and
        // testing it alone is enough for leaving early.
        _bothHandsShare += ((holds || swings ? 1f : 0f) - _bothHandsShare) * speed;
        if (_bothHandsShare < 0.01f)
        {
            return;
        }

        var (hold, up) = NeedsBothHands ? (HandPosition, ThingDirection) : (LightHandPosition, LightThingDirection);
        var chest = bones["Spine3"]!;
        var right = bones["RightHand"]!;
        Reach(bones, "Right", chest.Point(hold), ElbowDirection, _raisedShare);
        right.Rotation = Quaternion.Slerp(right.Rotation, Angles.Between(Transform.Up, chest.Direction(up)) * right.Rotation, _raisedShare);
        if (!NeedsBothHands)
        {
            return;
        }

        var left = bones["LeftHand"]!;
        // Kept before the arm is solved, so that the blend at the end starts from the animated
        // wrist.
        var free = left.LocalRotation;
        for (int i = 0; i < 2; i++)
        {
            // Turning the hand moves its palm, so the arm is adjusted again.
            var palm = left.Point(Equipment.Palm("LeftHand")) - left.Position;
            // The solver places the wrist, so the offset from wrist to palm is taken off the point
            // on the handle.
            Reach(bones, "Left", Transform.Point(new Vector3(0f, LeftHandMetres, 0f)) - palm, ElbowDirection with { X = -ElbowDirection.X }, _bothHandsShare);
            left.Rotation = Angles.Between(left.Direction(Equipment.HandleDirection("LeftHand")), Transform.Up) * left.Rotation;
        }

        left.LocalRotation = Quaternion.Slerp(free, left.LocalRotation, _bothHandsShare);
        if (_bothHandsShare > 0.5f)
        {
            Equipment.Grip(bones, "LeftHand");
        }
    }

    private static void Reach(Skeleton bones, string side, Vector3 place, Vector3 elbow, float much) =>
        LimbSolver.Reach(bones[side + "Arm"]!, bones[side + "ForeArm"]!, bones[side + "Hand"]!, place, bones["Spine3"]!.Direction(elbow), -Vector3.UnitZ, much);
}
