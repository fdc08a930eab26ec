/*
 * Pulls the player's body towards the nearest planet on each physics step. Every planet tests
 * itself: it sets the body's gravity only if the player isn't flying, is within Reach and is no
 * closer to another planet's ground.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Player;

public sealed class PlanetScript : Component
{
    /// <summary>Acceleration in metres a second, each second. Negative values attract.</summary>
    public float gravity { get; set; } = -9.81f;

    public float Radius { get; set; } = 10f;

    /// <summary>Metres above the ground within which the planet attracts bodies.</summary>
    public float Reach { get; set; } = 12f;

    /// <summary>
    /// The way points from the centre to the body, so a negative gravity turns it inwards. The
    /// strength is the same at any distance.
    /// </summary>
    public void Attract(CharacterBody player)
    {
        var way = player.Transform.Position - Transform.Position;
        // At the centre there is no direction, and normalizing zero would give NaN.
        if (way.LengthSquared() > 1e-6f)
        {
            player.Gravity = Vector3.Normalize(way) * gravity;
        }
    }

    protected override void OnPhysicsStep(float seconds)
    {
        if (UIOptions.Instance.thirdPersonCharacter is { m_Flying: false, m_Capsule: { } body } && Height(body) is var height && height < Reach && IsNearest(body, height))
        {
            Attract(body);
        }
    }

    private float Height(CharacterBody body) => Vector3.Distance(body.Transform.Position, Transform.Position) - Radius;

    /// <summary>
    /// Heights are compared, not distances to the centres: 103 m from a planet of radius 100 is
    /// nearer than 15 m from one of radius 10.
    /// </summary>
    private bool IsNearest(CharacterBody body, float height)
    {
        var all = World.Live<PlanetScript>();
        for (int i = 0; i < all.Count; i++)
        {
            if (all[i] != this && ((PlanetScript)all[i]).Height(body) < height)
            {
                return false;
            }
        }

        return true;
    }
}
