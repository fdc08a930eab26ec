using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Rides;

/// <summary>Lets an avatar sink slowly to the ground, away from water. Removes itself after the landing.</summary>
public sealed class SoftLanding : Component
{
    // Speeds in metres a second: down and to the side.
    private const float Sinking = 2.6f, Drifting = 7f;

    // Metres within which a shore is searched, and most metres that it may lie above the avatar.
    private const float Farthest = 90f, Under = 3f;

    /// <summary>Metres to the shore within which the avatar has reached it.</summary>
    private const float Close = 0.15f;

    // Seconds until the body notices that it has no ground under it.
    private const float Leaving = 0.1f;

    // Longest descent in seconds. From very high up, avatars fall faster.
    private const float Longest = 8f;

    private float _since, _ground = float.PositiveInfinity;
    private Vector3? _shore;

    protected override void OnStart()
    {
        var ground = World.Get<Navigation>();
        bool isDry = World.Get<PhysicsWorld>().Raycast(Transform.Position, -Vector3.UnitY, out var below, BackOnGround.Deep) && ground.NearestPoint(below.Point, out _, 1.2f);
        _ground = below.Point == default ? _ground : below.Point.Y;
        bool hasShore = ground.NearestPoint(below.Point == default ? Transform.Position : below.Point, out var shore, Farthest);
        if ((!hasShore || shore.Y > Transform.Position.Y + Under) && !BackOnGround.Exists(World, Transform.Position, Vector3.UnitY))
        {
            // Another game has moved the ride out of the world. BackOnGround brings its riders back.
            Destroy();
        }
        else if (!isDry && hasShore)
        {
            _shore = shore;
        }
    }

    protected override void OnPhysicsStep(float seconds)
    {
        _since += seconds;
        if (Object.Get<CharacterBody>() is not { } body || (_since > Leaving && (body.OnGround || !body.UsesGravity)))
        {
            Destroy();
            return;
        }

        if (_shore is { } shore)
        {
            var way = (shore - Transform.Position) with { Y = 0f };
            float far = way.Length();
            if (far < Close)
            {
                _shore = null;
                body.Momentum = new Vector3(0f, body.Momentum.Y, 0f);
                return;
            }

            // On a long way the avatar stays up until it is above its goal.
            float speed = MathF.Min(Drifting, MathF.Max(1f, far * 2f));
            body.Momentum = (way * (speed / far)) with { Y = Transform.Position.Y < shore.Y + 2.5f ? 1f : -MathF.Min(Sinking, (Transform.Position.Y - shore.Y) * speed / far) };
        }
        else if (MathF.Max(Sinking, (Transform.Position.Y - _ground) / Longest) is var fastest && body.Momentum.Y < -fastest)
        {
            body.Momentum = body.Momentum with { Y = -fastest };
        }
    }
}
