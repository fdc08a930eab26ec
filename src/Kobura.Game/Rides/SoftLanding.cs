using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Rides;

/// <summary>Lets somebody sink to the ground as slowly as a feather, and goes when they are there.</summary>
public sealed class SoftLanding : Component
{
    private const float Sinking = 2.6f;

    protected override void OnPhysicsStep(float seconds)
    {
        if (Object.Get<CharacterBody>() is not { } body || body.OnGround || !body.UsesGravity)
        {
            Destroy();
        }
        else if (body.Momentum.Y < -Sinking)
        {
            body.Momentum = body.Momentum with { Y = -Sinking };
        }
    }
}
