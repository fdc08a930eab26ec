/*
 * Tilts the thighs of a sitting person downward and keeps the shins as they were, so that the feet
 * sink toward the ground. Each late frame derives the tilt from the seat's height and the body's
 * size, and _weight fades it in while the sitting state plays and out again afterwards. People who
 * are far away, and seats that need no tilt or too much of it, are left alone.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Places;

/// <summary>Lets a sitter's toes touch ground that is a bit too low for the legs. Must be added after all components that move the sitter.</summary>
internal sealed class SittingFeet : Component
{
    private const float VisibleMetres = 14f;

    private const float ApproachPerSecond = 6f;

    private const float SeatToToesMetres = 0.312f, HipToKneeMetres = 0.235f;

    private const float MostThighSlope = 0.4f;

    private float _weight;

    public required Seat Seat { get; init; }

    public required float SeatHeightMetres { get; init; }

    protected override void OnLateFrame(float seconds)
    {
        float size = Transform.WorldScale.Y;
        // The sine of the thigh's angle below level. At size 1 a seat of 0.36 m gives 0.048 /
        // 0.235 = 0.20, about 12 degrees.
        float slope = (SeatHeightMetres - (SeatToToesMetres * size)) / (HipToKneeMetres * size);
        if (slope is <= 0f or > MostThighSlope || Seat.IsDestroyed || Object.Get<Animator>() is not { Enabled: true } animator || Object.GetBelow<Skeleton>() is not { } bones
            || World.Get<AnimationSystem>().DistanceTo(Transform) > VisibleMetres)
        {
            return;
        }

        _weight += ((animator.StateName() == PersonController.SittingState ? 1f : 0f) - _weight) * (1f - MathF.Exp(-seconds * ApproachPerSecond));
        var down = Quaternion.CreateFromAxisAngle(Seat.Transform.Right, MathF.Asin(slope) * _weight);
        foreach (string side in (ReadOnlySpan<string>)["Left", "Right"])
        {
            var (thigh, shin) = (bones[side + "UpLeg"]!, bones[side + "Leg"]!);
            // The shin hangs from the thigh and would turn with it, so its rotation is put back
            // afterwards.
            var before = shin.Rotation;
            thigh.Rotation = down * thigh.Rotation;
            shin.Rotation = before;
        }
    }
}
