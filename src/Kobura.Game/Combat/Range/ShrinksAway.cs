/*
 * Lets an object roll for five seconds, then takes away its body and collider and shrinks it
 * evenly until it is destroyed.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Combat;

public sealed class ShrinksAway : Component
{
    private const float RollSeconds = 5f;

    private const float LeastScale = 0.05f;

    private float _age;

    public float LifeSeconds { get; set; } = 20f;

    protected override void OnFrame(float seconds)
    {
        _age += seconds;
        // With 20 seconds of life this is 1 at 5 s, 0.5 at 12.5 s and 0.05 at 19.25 s, where the
        // object goes.
        float size = 1f - ((_age - RollSeconds) / (LifeSeconds - RollSeconds));
        if (size <= LeastScale)
        {
            Object.Destroy();
            return;
        }

        if (_age > RollSeconds && Object.Get<RigidBody>() is { } body)
        {
            body.Destroy();
            Object.Get<Collider>()?.Destroy();
        }

        if (_age > RollSeconds)
        {
            Transform.LocalScale = new Vector3(size);
        }
    }
}
