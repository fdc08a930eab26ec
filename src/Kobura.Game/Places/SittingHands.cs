/*
 * Moves a sitter's wrists to a target given in the seat's own space. The target comes from the
 * seat itself or, if it names none, from a search for a table top when the component starts. Each
 * late frame then checks whether the sitter's pose leaves the hands free, moves _weight toward 1
 * or 0, and solves both arms with that weight. Targets are written for the right hand and mirrored
 * for the left.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Places;

/// <summary>Leads a sitter's hands to ropes, to piano keys or onto a table. Must be added after all components that move the sitter.</summary>
internal sealed class SittingHands : Component
{
    private const float VisibleMetres = 14f;

    private const float ApproachPerSecond = 6f;

    private const float LeastTableAboveSeatMetres = 0.12f, MostTableAboveSeatMetres = 0.36f, MostTableDistanceMetres = 0.34f, TableSearchStepMetres = 0.05f;

    private const float EdgeToWristsMetres = -0.01f, MiddleToWristMetres = 0.09f, HandHeightMetres = 0.024f;

    private static readonly Vector3 ElbowDirection = new(0.7f, -1f, -0.4f);

    private static readonly Quaternion FlatHand = Angles.ToRotation(0f, -112f, 0f), RopeHand = Angles.Look(Vector3.UnitY, Vector3.UnitX);

    /// <summary>
    /// Null after the start means that the seat has no use for hands and no table was found; the
    /// late frame then returns at once.
    /// </summary>
    private SeatHands? _hands;
    private float _weight;

    public required Seat Seat { get; init; }

    protected override void OnStart() => _hands = Seat.Hands ?? FindTable();

    protected override void OnLateFrame(float seconds)
    {
        if (_hands is null || Seat.IsDestroyed || Object.Get<Animator>() is not { Enabled: true } animator || Object.GetBelow<Skeleton>() is not { } bones
            || World.Get<AnimationSystem>().DistanceTo(Transform) > VisibleMetres)
        {
            return;
        }

        // Only people who sit upright or kneel lay their hands on a table. The other poses need the hands.
        bool isFree = animator.StateName() == PersonController.SittingState && animator.StateName(PersonController.ArmsLayer) is PersonController.FreeArmsState or "";
        isFree &= _hands.Work != HandWork.LieFlat || animator.GetFloat(PersonController.SittingStyleParameter) is < 0.05f or > 0.85f;
        // The exponential makes the blend take the same time at any frame rate: after one second
        // about 0.25 % of the gap is left.
        _weight += ((isFree ? 1f : 0f) - _weight) * (1f - MathF.Exp(-seconds * ApproachPerSecond));
        if (_weight > 0.01f)
        {
            LeadHand(bones, "Right", 1f);
            LeadHand(bones, "Left", -1f);
        }
    }

    private void LeadHand(Skeleton bones, string side, float aside)
    {
        var (hand, mirror) = (bones[side + "Hand"]!, new Vector3(aside, 1f, 1f));
        var turn = _hands!.Work == HandWork.HoldRopes ? RopeHand : FlatHand;
        // Flipping the signs of Y and Z mirrors a rotation across the plane between left and
        // right, so one constant serves both hands. The seat's rotation comes last and brings the
        // result into the world.
        turn = Seat.Transform.Rotation * (aside > 0f ? turn : new Quaternion(turn.X, -turn.Y, -turn.Z, turn.W));
        var place = Seat.Transform.Point((_hands.Right + (_hands.Work == HandWork.PlayKeys ? PlayingOffset(aside) : Vector3.Zero)) * mirror);
        if (_hands.Work == HandWork.HoldRopes)
        {
            // The solver places the wrist, but the rope must run through the palm, so the target
            // moves back by the turned offset of the palm.
            place -= Vector3.Transform(Equipment.Palm(side + "Hand"), turn);
        }

        LimbSolver.Reach(bones[side + "Arm"]!, bones[side + "ForeArm"]!, hand, place, bones["Spine3"]!.Direction(ElbowDirection * mirror), -Vector3.UnitZ, _weight);
        hand.Rotation = Quaternion.Slerp(hand.Rotation, turn, _weight);
        // The fingers close only in the second half of the blend, when the hand is nearer to the
        // rope than to its old pose.
        if (_hands.Work == HandWork.HoldRopes && _weight > 0.5f)
        {
            Equipment.Grip(bones, side + "Hand");
        }
    }

    private Vector3 PlayingOffset(float aside)
    {
        float time = (float)World.Time.Now + aside;
        // The right hand drifts sideways at 1.44 radians a second and the left at 0.9, each by up
        // to 5 cm. Abs keeps the taps above the keys, from 0 to 2.2 cm.
        return new Vector3(0.05f * MathF.Sin(time * 0.9f * (1.3f + (0.3f * aside))), 0.022f * MathF.Abs(MathF.Sin(time * (aside > 0f ? 7.2f : 3.6f))), 0f);
    }

    private SeatHands? FindTable()
    {
        var (seat, physics) = (Seat.Transform, World.Get<PhysicsWorld>());
        // Tries 0.12, 0.17, 0.22, 0.27 and 0.32 m ahead and takes the first hit, so the hands rest
        // near the closest edge.
        for (float ahead = 0.12f; ahead < MostTableDistanceMetres; ahead += TableSearchStepMetres)
        {
            var from = seat.Position + (seat.Up * MostTableAboveSeatMetres) + (seat.Forward * ahead);
            // The ray starts 0.36 m above the seat and is 0.24 m long, so it finds tops between
            // 0.12 and 0.36 m. Characters are no tables.
            if (physics.Raycast(from, -seat.Up, out var hit, MostTableAboveSeatMetres - LeastTableAboveSeatMetres) && hit.Collider is not CharacterBody)
            {
                // A hit after 0.10 m means a top at 0.26 m above the seat; with the hand's height
                // the wrists go to 0.284 m.
                return new SeatHands(HandWork.LieFlat, new(MiddleToWristMetres, MostTableAboveSeatMetres - hit.Distance + HandHeightMetres, ahead + EdgeToWristsMetres));
            }
        }

        return null;
    }
}
