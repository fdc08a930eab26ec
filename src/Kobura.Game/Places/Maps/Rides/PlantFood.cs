using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Places.Maps;

/// <summary>A ball of what <see cref="SnappingFlower"/>s like. When one is eaten, the next one lies where it came from.</summary>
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
