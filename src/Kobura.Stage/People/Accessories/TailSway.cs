using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>The sway of a tail. It lies round the hips of sitting people, because seats have backs.</summary>
internal sealed class TailSway() : Sway(new Spring(Pull: 70f, Damping: 7f), push: 0.9f, missed: 0.7f, most: 0.5f, wag: 0.13f)
{
    /// <summary>Radians by which a sitting person's tail lies to the side.</summary>
    private const float RoundTheHips = 1.55f;

    /// <summary>Rate of the move round the hips, per second.</summary>
    private const float Hurry = 4f;

    private Transform? _thigh;
    private float _lies;

    protected override float Lies(float seconds)
    {
        _thigh ??= Object.GetAbove<Skeleton>()?["RightUpLeg"];
        bool sits = _thigh is not null && Vector3.Transform(-Vector3.UnitY, _thigh.LocalRotation).Z > 0.6f;
        _lies += ((sits ? RoundTheHips : 0f) - _lies) * (1f - MathF.Exp(-seconds * Hurry));
        return _lies;
    }
}
