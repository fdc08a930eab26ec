using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.Motions;

namespace Kobura.Game.Customization.People;

/// <summary>Lets a tail wag a little, and follow late where its wearer goes.</summary>
internal sealed class TailWag : Component
{
    // How strongly a push moves it, the part of a turn that it misses at first, and how far it may swing.
    private const float Push = 0.9f;
    private const float Missed = 0.7f;
    private const float Most = 0.5f;

    private static readonly Spring Bone = new(Pull: 70f, Damping: 7f);

    private readonly Inertia _inertia = new();
    private Vector2 _swing;
    private Vector2 _swinging;
    private float _time;

    protected override void OnLateFrame(float seconds)
    {
        if (seconds <= 0f || Transform.Parent is not { } hips)
        {
            return;
        }

        var (gained, turned) = _inertia.Feel(hips, seconds);
        _swinging += new Vector2(-gained.Y, gained.X) * Push;
        _swing -= new Vector2(0f, turned.Y * 2f * Missed * MathF.Sign(turned.W));
        Bone.Swing(ref _swing, ref _swinging, seconds);
        _swing = Vector2.Clamp(_swing, new Vector2(-Most), new Vector2(Most));
        _time += seconds;

        // It wags for a while, then rests.
        float wag = MathF.Sin(_time * 4.2f) * 0.13f * MathF.Max(0.15f, MathF.Sin(_time * 0.55f));
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, _swing.Y + wag) * Quaternion.CreateFromAxisAngle(Vector3.UnitX, _swing.X);
    }
}
