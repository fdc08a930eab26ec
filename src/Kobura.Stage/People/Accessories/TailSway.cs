/*
 * Adds a sideways turn to the swing from Sway, which asks for it in each late frame that it
 * handles.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>A sitting person's tail lies to the side, because seats have backs.</summary>
internal sealed class TailSway() : Sway(new Spring(Pull: 70f, Damping: 7f), push: 0.9f, missed: 0.7f, most: 0.5f, wag: 0.13f)
{
    private const float SittingRadians = 1.55f;

    private const float ApproachPerSecond = 4f;

    private Transform? _thigh;
    private float _sideRadians;

    protected override float SideRadians(float seconds)
    {
        _thigh ??= Object.GetAbove<Skeleton>()?["RightUpLeg"];
        // A thigh counts as sitting once it points forward by more than about 37 degrees, whose
        // sine is 0.6.
        bool sits = _thigh is not null && Vector3.Transform(-Vector3.UnitY, _thigh.LocalRotation).Z > 0.6f;
        // The exponential makes the easing independent of frame rate: 63 percent of the gap closes
        // in 0.25 seconds.
        _sideRadians += ((sits ? SittingRadians : 0f) - _sideRadians) * (1f - MathF.Exp(-seconds * ApproachPerSecond));
        return _sideRadians;
    }
}
