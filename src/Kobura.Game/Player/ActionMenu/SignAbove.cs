/*
 * Ages the sign in each late frame and destroys its object when the time is up or the head is
 * gone.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>Keeps a sign above a head for some seconds, turned to the player's eyes.</summary>
public sealed class SignAbove : Component
{
    private const float Growing = 0.2f;
    private float _age;

    public Transform Head { get; set; } = null!;

    public float Height { get; set; }

    public float Seconds { get; set; }

    protected override void OnLateFrame(float seconds)
    {
        _age += seconds;
        if (_age >= Seconds || Head.Object.IsDestroyed)
        {
            Object.Destroy();
            return;
        }

        Transform.Position = Head.Position + new Vector3(0f, Height, 0f);
        // Grows at the start and shrinks at the end. With Seconds at 3, the scale is 0.5 at 0.1 s,
        // 1 from 0.2 s to 2.8 s, and 0.5 again at 2.9 s.
        Transform.LocalScale = new Vector3(Math.Clamp(MathF.Min(_age, Seconds - _age) / Growing, 0.01f, 1f));
        if (UIOptions.Instance.mainCamera1 is { } eye)
        {
            // Dropping the height difference keeps the sign upright.
            Transform.Rotation = Angles.Look((eye.Transform.Position - Transform.Position) with { Y = 0f });
        }
    }
}
