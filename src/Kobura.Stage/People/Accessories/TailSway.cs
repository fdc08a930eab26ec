using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>A sitting person's tail lies to the side, because seats have backs.</summary>
internal sealed class TailSway() : Sway(new Spring(Pull: 70f, Damping: 7f), push: 0.9f, missed: 0.7f, most: 0.5f, wag: 0.13f)
{
    private const float RoundTheHips = 1.55f;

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
