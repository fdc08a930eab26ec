using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Rides;

/// <summary>Lets somebody sink to the ground as slowly as a feather, and goes when they are there.</summary>
public sealed class SoftLanding : Component
{
    private const float Sinking = 2.6f;

    // Seconds until its body knows that there is no ground any more.
    private const float Leaving = 0.1f;

    private float _since;

    protected override void OnPhysicsStep(float seconds)
    {
        _since += seconds;
        if (Object.Get<CharacterBody>() is not { } body || (_since > Leaving && (body.OnGround || !body.UsesGravity)))
        {
            Destroy();
        }
        else if (body.Momentum.Y < -Sinking)
        {
            body.Momentum = body.Momentum with { Y = -Sinking };
        }
    }
}
