using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Places.Maps;

/// <summary>A ball of food for a <see cref="SnappingFlower"/>.</summary>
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
