using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Places;

/// <summary>
/// Leads a sitter's hands to ropes, to keys, or onto the table before the seat. Other movements of the arms come first.
/// This component must run after all others that move the sitter, so it is added late.
/// </summary>
internal sealed class SittingHands : Component
{
    // Metres from the viewer beyond which hands aren't moved.
    private const float SeenWithin = 14f;

    /// <summary>Rate at which the hands approach their goal, per second.</summary>
    private const float PerSecond = 6f;

    // Metres: lowest and highest table top above the seat, furthest table edge ahead, and distance between two search rays.
    private const float LowestTable = 0.12f, HighestTable = 0.36f, FurthestTable = 0.34f, Step = 0.05f;

    // Metres from the table's edge to the wrists, from the middle to each wrist, and from the table top to the middle of a hand.
    private const float OnTable = -0.01f, Aside = 0.09f, Thickness = 0.024f;

    private static readonly Vector3 Elbow = new(0.7f, -1f, -0.4f);

    // Rotation of a flat hand with the palm down, and of a hand around a rope with the thumb up.
    private static readonly Quaternion Flat = Angles.ToRotation(0f, -112f, 0f), Around = Angles.Look(Vector3.UnitY, Vector3.UnitX);

    private SeatHands? _hands;
    private float _weight;

    public required Seat Seat { get; init; }

    protected override void OnStart() => _hands = Seat.Hands ?? OnTheTable();

    protected override void OnLateFrame(float seconds)
    {
        if (_hands is null || Seat.IsDestroyed || Object.Get<Animator>() is not { Enabled: true } animator || Object.GetBelow<Skeleton>() is not { } bones
            || World.Get<AnimationSystem>().DistanceTo(Transform) > SeenWithin)
        {
            return;
        }

        // A chin in a hand or arms behind the back stay as they are at a table.
        bool isFree = animator.StateName() == PersonController.Sitting && animator.StateName(PersonController.Arms) is PersonController.Free or "";
        isFree &= _hands.Work != HandWork.Lie || animator.GetFloat(PersonController.Seated) is < 0.05f or > 0.85f;
        _weight += ((isFree ? 1f : 0f) - _weight) * (1f - MathF.Exp(-seconds * PerSecond));
        if (_weight > 0.01f)
        {
            Lead(bones, "Right", 1f);
            Lead(bones, "Left", -1f);
        }
    }

    private void Lead(Skeleton bones, string side, float aside)
    {
        var (hand, mirror) = (bones[side + "Hand"]!, new Vector3(aside, 1f, 1f));
        var turn = _hands!.Work == HandWork.Hold ? Around : Flat;
        turn = Seat.Transform.Rotation * (aside > 0f ? turn : new Quaternion(turn.X, -turn.Y, -turn.Z, turn.W));
        var place = Seat.Transform.Point((_hands.Right + (_hands.Work == HandWork.Play ? Playing(aside) : Vector3.Zero)) * mirror);
        if (_hands.Work == HandWork.Hold)
        {
            place -= Vector3.Transform(Equipment.Palm(side + "Hand"), turn);
        }

        LimbSolver.Reach(bones[side + "Arm"]!, bones[side + "ForeArm"]!, hand, place, bones["Spine3"]!.Direction(Elbow * mirror), -Vector3.UnitZ, _weight);
        hand.Rotation = Quaternion.Slerp(hand.Rotation, turn, _weight);
        if (_hands.Work == HandWork.Hold && _weight > 0.5f)
        {
            Equipment.Grip(bones, side + "Hand");
        }
    }

    private Vector3 Playing(float aside)
    {
        float time = (float)World.Time.Now + aside;
        return new Vector3(0.05f * MathF.Sin(time * 0.9f * (1.3f + (0.3f * aside))), 0.022f * MathF.Abs(MathF.Sin(time * (aside > 0f ? 7.2f : 3.6f))), 0f);
    }

    private SeatHands? OnTheTable()
    {
        var (seat, physics) = (Seat.Transform, World.Get<PhysicsWorld>());
        for (float ahead = 0.12f; ahead < FurthestTable; ahead += Step)
        {
            var from = seat.Position + (seat.Up * HighestTable) + (seat.Forward * ahead);
            if (physics.Raycast(from, -seat.Up, out var hit, HighestTable - LowestTable) && hit.Collider is not CharacterBody)
            {
                return new SeatHands(HandWork.Lie, new(Aside, HighestTable - hit.Distance + Thickness, ahead + OnTable));
            }
        }

        return null;
    }
}
