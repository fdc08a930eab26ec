using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Rides;

/// <summary>Lets an avatar sink slowly to the ground, away from water. Removes itself after the landing.</summary>
public sealed class SoftLanding : Component
{
    private const float Sinking = 2.6f, Drifting = 7f;

    private const float Farthest = 90f, Under = 3f;

    private const float Close = 0.15f;

    // Until then the body may still count as standing.
    private const float Leaving = 0.1f;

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

            // The avatar sinks no faster than it nears the shore, so that it doesn't come down before it.
            float speed = MathF.Min(Drifting, MathF.Max(1f, far * 2f));
            body.Momentum = (way * (speed / far)) with { Y = Transform.Position.Y < shore.Y + 2.5f ? 1f : -MathF.Min(Sinking, (Transform.Position.Y - shore.Y) * speed / far) };
        }
        else if (MathF.Max(Sinking, (Transform.Position.Y - _ground) / Longest) is var fastest && body.Momentum.Y < -fastest)
        {
            body.Momentum = body.Momentum with { Y = -fastest };
        }
    }
}
