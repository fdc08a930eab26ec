using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Places;

/// <summary>
/// Lets a sitter's toes touch ground that is a little too low for the legs: the thighs slope down. On higher seats feet hang.
/// This component must run after all others that move the sitter, so it is added late.
/// </summary>
internal sealed class SittingFeet : Component
{
    // Metres from the viewer beyond which feet aren't moved.
    private const float SeenWithin = 14f;

    /// <summary>Rate at which the feet approach the ground, per second.</summary>
    private const float PerSecond = 6f;

    // Metres from a seat down to the toes, and from hip to knee, at the usual size.
    private const float Legs = 0.312f, Thigh = 0.235f;

    // The largest slope of the thighs, in metres down for each metre of their length, at which they still touch the seat.
    private const float Steepest = 0.4f;

    private float _weight;

    public required Seat Seat { get; init; }

    /// <summary>Height of the seat above the ground, in metres.</summary>
    public required float Height { get; init; }

    protected override void OnLateFrame(float seconds)
    {
        float size = Transform.WorldScale.Y;
        float slope = (Height - (Legs * size)) / (Thigh * size);
        if (slope is <= 0f or > Steepest || Seat.IsDestroyed || Object.Get<Animator>() is not { Enabled: true } animator || Object.GetBelow<Skeleton>() is not { } bones
            || World.Get<AnimationSystem>().DistanceTo(Transform) > SeenWithin)
        {
            return;
        }

        _weight += ((animator.StateName() == PersonController.Sitting ? 1f : 0f) - _weight) * (1f - MathF.Exp(-seconds * PerSecond));
        var down = Quaternion.CreateFromAxisAngle(Seat.Transform.Right, MathF.Asin(slope) * _weight);
        foreach (string side in (ReadOnlySpan<string>)["Left", "Right"])
        {
            var (thigh, shin) = (bones[side + "UpLeg"]!, bones[side + "Leg"]!);
            var before = shin.Rotation;
            thigh.Rotation = down * thigh.Rotation;
            shin.Rotation = before;
        }
    }
}
