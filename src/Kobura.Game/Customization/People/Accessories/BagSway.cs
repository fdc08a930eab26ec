using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.Motions;

namespace Kobura.Game.Customization.People;

/// <summary>Lets a bag follow the back that carries it a little late: it bounces with the steps and swings out in turns.</summary>
internal sealed class BagSway : Component
{
    // How strongly a push moves the bag, and the radians that its straps allow.
    private const float Push = 1.5f;
    private const float Most = 0.07f;

    // The part of a turn that the bag misses at first.
    private const float Missed = 0.35f;

    private static readonly Spring Straps = new(Pull: 200f, Damping: 9f);

    private readonly Inertia _inertia = new();
    private Vector2 _swing;
    private Vector2 _swinging;

    protected override void OnLateFrame(float seconds)
    {
        if (seconds <= 0f || Transform.Parent is not { } back)
        {
            return;
        }

        var (gained, turned) = _inertia.Feel(back, seconds);
        _swinging += new Vector2(-gained.Y, gained.X) * Push;
        _swing -= new Vector2(turned.X, turned.Y) * (2f * Missed * MathF.Sign(turned.W));
        Straps.Swing(ref _swing, ref _swinging, seconds);
        _swing = Vector2.Clamp(_swing, new Vector2(-Most), new Vector2(Most));
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, _swing.X) * Quaternion.CreateFromAxisAngle(Vector3.UnitY, _swing.Y);
    }
}
