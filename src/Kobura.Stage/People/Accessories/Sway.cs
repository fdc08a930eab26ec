using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <param name="push">Factor for the effect of the wearer's changes of speed.</param>
/// <param name="missed">Share of the wearer's turns that the worn thing is slow to follow.</param>
/// <param name="most">Radians that the worn thing may swing at most.</param>
/// <param name="wag">Radians that the worn thing wags by itself.</param>
internal abstract class Sway(Spring spring, float push, float missed, float most, float wag = 0f) : Component
{
    private readonly Inertia _inertia = new();
    private Vector2 _swing;
    private Vector2 _swingSpeed;
    private float _time;

    protected virtual float SideRadians(float seconds) => 0f;

    protected override void OnLateFrame(float seconds)
    {
        if (seconds <= 0f || Transform.Parent is not { } wearer)
        {
            return;
        }

        var (gained, turned) = _inertia.Measure(wearer, seconds);
        _swingSpeed += new Vector2(-gained.Y, gained.X) * push;
        _swing -= new Vector2(turned.X, turned.Y) * (2f * missed * MathF.Sign(turned.W));
        spring.Swing(ref _swing, ref _swingSpeed, seconds);
        _swing = Vector2.Clamp(_swing, new Vector2(-most), new Vector2(most));
        _time += seconds;

        float aside = MathF.Sin(_time * 4.2f) * wag * MathF.Max(0.15f, MathF.Sin(_time * 0.55f));
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, _swing.Y + aside + SideRadians(seconds)) * Quaternion.CreateFromAxisAngle(Vector3.UnitX, _swing.X);
    }
}
