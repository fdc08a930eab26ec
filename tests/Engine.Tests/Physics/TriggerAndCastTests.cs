/*
 * Checks who is told about entering and leaving triggers, and what rays, sphere casts and overlap
 * queries find. The trigger tests let things move through a gate and compare the lines in a Diary.
 * The query tests place still boxes and ask the physics directly, for some without running the
 * world first. Two tests watch cost instead of results: one compares times, the other counts
 * allocated bytes.
 */
using System.Diagnostics;
using System.Numerics;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Physics;

public class TriggerAndCastTests
{
    [Fact]
    public void Tells_who_enters_and_leaves_a_trigger()
    {
        using var room = new Room();
        var gate = room.Box("gate", new(0f, 2f, 0f), new(1f), setUp: c => c.IsTrigger = true).Add<Diary>();
        var ball = room.Ball(new(0f, 4f, 0f));
        var ofBall = ball.Object.Add<Diary>();
        // The gate reaches from 1.5 to 2.5. The ball touches it after falling 1.3, at about 0.51
        // seconds, and is clear of it after 2.7, at about 0.74, so at 0.6 it is inside.
        room.World.Run(0.6f);
        Assert.Equal(["enters ball"], gate.Lines);
        Assert.Equal(["enters gate"], ofBall.Lines);
        room.World.Run(1f);
        Assert.Equal(["enters ball", "exits ball"], gate.Lines);

        gate.Transform.Position = ball.Transform.Position;
        room.World.Run(0.1f);
        // Switching the gate off while the ball lies in it must count as leaving.
        gate.Object.ActiveSelf = false;
        room.World.Run(0.1f);
        Assert.Equal(["enters gate", "exits gate", "hits floor", "enters gate", "exits gate"], ofBall.Lines);
    }

    [Fact]
    public void People_enter_triggers_and_so_does_what_they_wear()
    {
        using var room = new Room();
        var gate = room.Box("gate", new(0f, 1f, 2f), new(2f, 2f, 0.5f), setUp: c => c.IsTrigger = true).Add<Diary>();
        var person = room.World.Create("person");
        person.Add<CharacterBody>(b => b.WalkVelocity = new(0f, 0f, 1.5f));
        var hat = person.AddChild("hat", new(0f, 1.6f, 0f));
        hat.Add<SphereCollider>(c => c.Radius = 0.1f);
        room.World.Run(1.2f);
        // Sorted, because the hat and the person may be reported in either order.
        Assert.Equal(["enters hat", "enters person"], gate.Lines.Order());
        Assert.True(room.Physics.Raycast(new(5f, 1.6f, person.Transform.Position.Z), -Vector3.UnitX, out var hit) && hit.Object == hat);
        room.World.Run(2f);
        Assert.Equal(4, gate.Lines.Count);
        Assert.Equal(4.8f, person.Transform.Position.Z, 0.1f);
    }

    [Fact]
    public void A_crowded_place_is_recognised_about_as_fast_with_thousands_of_things()
    {
        using var room = new Room();
        // The 100 things are timed before the 8000 are added elsewhere. With 80 times as many in
        // one spot, the look may take less than ten times as long.
        double few = FastestLook(0f, 100), many = FastestLook(20f, 8000);
        Assert.True(many < few * 10, $"{few} {many}");

        double FastestLook(float x, int count)
        {
            for (int i = 0; i < count; i++)
            {
                room.Box("thing", new(x, 1f, 0f), Vector3.One);
            }

            room.World.Run(0.1f);
            // The fastest of 20 rounds counts, which keeps pauses from outside the test out of the
            // comparison.
            return Enumerable.Range(0, 20).Min(_ =>
            {
                long start = Stopwatch.GetTimestamp();
                for (int i = 0; i < 20; i++)
                {
                    Assert.True(room.Physics.IsCrowded(new Bounds(new(x, 1f, 0f), new(x + 0.2f, 1.2f, 0.2f)), 60));
                }

                return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            });
        }
    }

    [Fact]
    public void Casts_see_layers_and_triggers_as_asked()
    {
        using var room = new Room();
        room.Box("glass", new(0f, 1f, 2f), new(2f, 2f, 0.1f)).Layer = 4;
        room.Box("zone", new(0f, 1f, 1f), new(2f, 2f, 0.1f), setUp: c => c.IsTrigger = true);
        room.Box("wall", new(0f, 1f, 3f), new(2f, 2f, 0.2f), new(0f, 45f, 0f));
        var from = new Vector3(0f, 1f, 0f);
        (string Sees, int Layers, bool Triggers)[] cases =
            [("glass", Layers.All, false), ("zone", Layers.All, true), ("wall", Layers.AllBut(4), false), ("", Layers.Only(9), true)];
        foreach (var (sees, layers, triggers) in cases)
        {
            bool ray = room.Physics.Raycast(from, new(0f, 0f, 5f), out var hit, 10f, layers, triggers);
            Assert.Equal(sees, ray ? hit.Object.Name : "");
            bool ball = room.Physics.SphereCast(from, 0.2f, Vector3.UnitZ, out hit, 10f, layers, triggers);
            Assert.Equal(sees, ball ? hit.Object.Name : "");
        }

        room.Physics.Raycast(from, Vector3.UnitZ, out var glass);
        // The glass is 0.1 thick with its middle at 2, so its face is at 1.95. A sphere of radius
        // 0.2 stops that much earlier, at 1.75.
        Assert.Equal((1.95f, -1f), (glass.Distance, glass.Normal.Z));
        Assert.Equal(new(0f, 1f, 1.95f), glass.Point);
        room.Physics.SphereCast(from, 0.2f, Vector3.UnitZ, out var touched);
        Assert.Equal(1.75f, touched.Distance, 0.001f);
        Assert.False(room.Physics.Raycast(from, Vector3.UnitZ, 1.9f));

        List<Collider> near = [];
        Assert.Equal(2, room.Physics.OverlapSphere(new(0f, 1f, 2.5f), 0.5f, near));
        Assert.Equal(["glass", "wall"], near.Select(c => c.Object.Name).Order());
    }

    [Fact]
    public void Plain_casts_allocate_nothing()
    {
        using var room = new Room();
        room.World.Run(0.1f);
        // The first round takes the one-time allocations, so that only repeated casts are
        // measured.
        Cast();
        long before = GC.GetAllocatedBytesForCurrentThread();
        Cast();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void Cast()
        {
            for (int i = 0; i < 10; i++)
            {
                room.Physics.Raycast(Vector3.UnitY, -Vector3.UnitY, out _);
                room.Physics.SphereCast(Vector3.UnitY, 0.2f, -Vector3.UnitY, out _);
            }
        }
    }
}
