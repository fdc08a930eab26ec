using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Combat;

/// <summary>A loose piece that shrinks until it is gone.</summary>
public sealed class ShrinksAway : Component
{
    private const float Rolls = 5f;

    private const float Smallest = 0.05f;

    private float _age;

    public float Seconds { get; set; } = 20f;

    protected override void OnFrame(float seconds)
    {
        _age += seconds;
        float size = 1f - (_age / Seconds);
        if (size <= Smallest)
        {
            Object.Destroy();
            return;
        }

        if (_age > Rolls && Object.Get<RigidBody>() is { } body)
        {
            body.Destroy();
            Object.Get<Collider>()?.Destroy();
        }

        if (_age > Rolls)
        {
            Transform.LocalScale = new Vector3(size);
        }
    }
}
