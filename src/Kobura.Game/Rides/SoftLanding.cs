/*
 * Slows an avatar's fall after it leaves a ride, and steers it to a shore if there is no walkable
 * ground below. OnStart measures the ground and decides whether a shore is needed; OnPhysicsStep
 * then adjusts the body's ExtraVelocity on each step. The component destroys itself once the body
 * stands, is missing or no longer uses gravity.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Rides;

/// <summary>Lets an avatar sink slowly to the ground, away from water. Removes itself after the landing.</summary>
public sealed class SoftLanding : Component
{
    private const float SinkMetresPerSecond = 2.6f, DriftMetresPerSecond = 7f;

    private const float ShoreSearchMetres = 90f, MostShoreRiseMetres = 3f;

    private const float ArrivalMetres = 0.15f;

    // When the descent begins, the body may still count as standing.
    private const float IgnoredGroundSeconds = 0.1f;

    private const float MostDescentSeconds = 8f;

    private float _fallSeconds, _groundHeight = float.PositiveInfinity;
    private Vector3? _shore;

    protected override void OnStart()
    {
        var ground = World.Get<Navigation>();
        // Dry means that the ray hits something and that walkable ground lies within 1.2 m of that
        // point.
        bool isDry = World.Get<PhysicsWorld>().Raycast(Transform.Position, -Vector3.UnitY, out var below, BackOnGround.GroundSearchMetres) && ground.NearestPoint(below.Point, out _, 1.2f);
        // Without a hit the height stays infinite. The height term in OnPhysicsStep is then
        // negative infinity, and the plain sinking speed applies.
        _groundHeight = below.Point == default ? _groundHeight : below.Point.Y;
        bool hasShore = ground.NearestPoint(below.Point == default ? Transform.Position : below.Point, out var shore, ShoreSearchMetres);
        if ((!hasShore || shore.Y > Transform.Position.Y + MostShoreRiseMetres) && !BackOnGround.HasGroundBelow(World, Transform.Position, Vector3.UnitY))
        {
            // The avatar is outside the world. BackOnGround brings players back.
            Destroy();
        }
        else if (!isDry && hasShore)
        {
            _shore = shore;
        }
    }

    protected override void OnPhysicsStep(float seconds)
    {
        _fallSeconds += seconds;
        if (Object.Get<CharacterBody>() is not { } body || (_fallSeconds > IgnoredGroundSeconds && (body.OnGround || !body.UsesGravity)))
        {
            Destroy();
            return;
        }

        if (_shore is { } shore)
        {
            var way = (shore - Transform.Position) with { Y = 0f };
            float far = way.Length();
            if (far < ArrivalMetres)
            {
                _shore = null;
                // Stops the drift but keeps the vertical speed; from the next step on, only the
                // fall is limited.
                body.ExtraVelocity = new Vector3(0f, body.ExtraVelocity.Y, 0f);
                return;
            }

            // The avatar sinks slowly enough to reach the shore instead of the water.
            float speed = MathF.Min(DriftMetresPerSecond, MathF.Max(1f, far * 2f));
            // Height shrinks in step with distance: 5 m above a shore 20 m away, drifting at 7
            // m/s, gives 5 * 7 / 20 = 1.75 m/s downwards. Less than 2.5 m above the shore the
            // avatar rises instead.
            body.ExtraVelocity = (way * (speed / far)) with { Y = Transform.Position.Y < shore.Y + 2.5f ? 1f : -MathF.Min(SinkMetresPerSecond, (Transform.Position.Y - shore.Y) * speed / far) };
        }
        else if (MathF.Max(SinkMetresPerSecond, (Transform.Position.Y - _groundHeight) / MostDescentSeconds) is var fastest && body.ExtraVelocity.Y < -fastest)
        {
            // Only limits a fall that is too fast. From 40 m the limit is 40 / 8 = 5 m/s; from 10
            // m it would be 1.25, so 2.6 applies. It is worked out again on each step and drops
            // with the height.
            body.ExtraVelocity = body.ExtraVelocity with { Y = -fastest };
        }
    }
}
