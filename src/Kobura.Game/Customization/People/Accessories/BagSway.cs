using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>Lets a bag follow the back that carries it a little late: it bounces with the steps and swings out in turns.</summary>
internal sealed class BagSway : Component
{
    // How strongly a push moves the bag, how its straps pull it back, and the radians that they allow.
    private const float Push = 1.5f;
    private const float Pull = 200f;
    private const float Damping = 9f;
    private const float Most = 0.07f;

    // The part of a turn that the bag misses at first.
    private const float Missed = 0.35f;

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
        _swinging -= ((_swing * Pull) + (_swinging * Damping)) * seconds;
        _swing -= new Vector2(turned.X, turned.Y) * (2f * Missed * MathF.Sign(turned.W));
        _swing = Vector2.Clamp(_swing + (_swinging * seconds), new Vector2(-Most), new Vector2(Most));
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, _swing.X) * Quaternion.CreateFromAxisAngle(Vector3.UnitY, _swing.Y);
    }
}
