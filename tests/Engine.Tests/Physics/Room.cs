/*
 * Builds the scene for a physics test and collects what the world logs. Box and Ball place an
 * object before they add its collider, and run the caller's set-up while the component is being
 * added. Dispose fails the test if log lines are left, so a test that expects some must clear
 * them.
 */
using System.Numerics;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Physics;

/// <summary>A world, usually with a floor at height 0, and short ways to put things into it.</summary>
internal sealed class Room : IDisposable
{
    public Room(bool floor = true)
    {
        World = new World(log: new Log { Write = LogLines.Add });
        if (floor)
        {
            Box("floor", new(0f, -0.5f, 0f), new(60f, 1f, 60f));
        }
    }

    public List<string> LogLines { get; } = [];

    public World World { get; }

    public PhysicsWorld Physics => World.Get<PhysicsWorld>();

    public SceneObject Box(string name, Vector3 at, Vector3 size, Vector3 angles = default, Action<BoxCollider>? setUp = null)
    {
        var o = World.Create(name);
        o.Transform.Position = at;
        o.Transform.LocalAngles = angles;
        o.Add<BoxCollider>(c =>
        {
            c.Size = size;
            setUp?.Invoke(c);
        });
        return o;
    }

    public RigidBody Ball(Vector3 at, float radius = 0.2f, Action<RigidBody>? setUp = null)
    {
        var o = World.Create("ball");
        o.Transform.Position = at;
        o.Add<SphereCollider>(c => c.Radius = radius);
        return o.Add(setUp);
    }

    public void Dispose()
    {
        // The world goes first, so that whatever it logs while closing is checked too.
        World.Dispose();
        Assert.Empty(LogLines);
    }
}
