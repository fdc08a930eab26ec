/*
 * Remembers where food started and, when it is eaten, puts it back there at rest.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Places.Maps;

public sealed class PlantFood : Component
{
    private Vector3 _home;

    internal void BeEaten()
    {
        Transform.Position = _home;
        if (Object.Get<RigidBody>() is { } body)
        {
            (body.Velocity, body.Spin) = (default, default);
        }
    }

    protected override void OnStart() => _home = Transform.Position;
}
