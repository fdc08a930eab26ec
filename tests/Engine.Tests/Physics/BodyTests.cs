/*
 * Checks how rigid bodies fall, collide, go to sleep, report contacts and follow their transforms.
 * A test builds its own Room, puts boxes, meshes or balls into it, advances the world with Run or
 * Step and then compares positions, ray hits or the lines that a Diary wrote. The expected numbers
 * rest on sizes: a ball has a radius of 0.2 unless a test passes another, and the usual floor has
 * its top at height 0, so a ball at rest there has its centre at 0.2.
 */
using System.Numerics;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Physics;

public class BodyTests
{
    [Fact]
    public void Collisions_and_casts_work_in_a_small_place_after_a_very_large_one()
    {
        using var room = new Room(floor: false);
        var land = room.World.Create("land");
        land.Add<MeshCollider>(static c => c.Mesh = Shapes.Of(static d =>
        {
            for (int i = 0; i < 1000; i++)
            {
                d.Block(new(i, 0f, 0f), new(i + 0.5f, 1f, 1f));
            }
        }));
        // The world runs once with the mesh, which is about 1000 units long, and again after
        // Destroy, so that both its arrival and its removal are worked through before the small
        // scene is built.
        room.World.Run(0.1f);
        land.Destroy();
        room.World.Run(0.1f);

        room.Box("floor", new(0f, -0.5f, 0f), new(60f, 1f, 60f));
        var ball = room.Ball(new(0f, 1f, 0f));
        room.World.Run(2f);
        Assert.Equal(0.2f, ball.Transform.Position.Y, 0.05f);
        Assert.True(room.Physics.Raycast(new(3f, 1f, 3f), -Vector3.UnitY, out var hit) && hit.Object.Name == "floor");
    }

    [Fact]
    public void Falls_on_boxes_and_meshes_and_comes_to_rest()
    {
        using var room = new Room();
        var table = room.World.Create("table");
        table.Transform.Position = new(5f, 1f, 0f);
        table.Add<MeshCollider>(c => c.Mesh = Shapes.Box(new(2f, 0.1f, 2f)));
        var onFloor = room.Ball(new(0f, 2f, 0f));
        var onTable = room.Ball(new(5f, 2f, 0f));

        // The collider's centre lies 0.5 above the object's origin, so the box starts between
        // heights 0.5 and 1.5 and comes to rest with its origin at 0.
        var chair = room.Box("chair", new(-3f, 0.5f, 0f), new(0.4f, 1f, 0.4f), setUp: c => c.Center = new(0f, 0.5f, 0f));
        chair.Add<RigidBody>();
        room.World.Run(6f);

        Assert.Equal(0.2f, onFloor.Transform.Position.Y, 0.02f);
        // 1.25 is the table's height of 1, half its thickness of 0.1 and the ball's radius added
        // up.
        Assert.Equal(1.25f, onTable.Transform.Position.Y, 0.02f);
        Assert.Equal(0f, chair.Transform.Position.Y, 0.02f);
        Assert.True(chair.Transform.Up.Y > 0.999f);
        Assert.True(onFloor.IsAsleep && onTable.IsAsleep);
    }

    [Fact]
    public void Things_that_land_on_an_edge_do_not_fall_through_a_flat_mesh()
    {
        using var room = new Room(floor: false);
        Vector3[] corners = [new(-30f, 0f, -30f), new(-30f, 0f, 30f), new(30f, 0f, 30f), new(30f, 0f, -30f)];
        room.World.Create("ground").Add<MeshCollider>(c => c.Mesh = new Mesh(corners, [.. corners.Select(static _ => Vector3.UnitY)], [0, 1, 2, 0, 2, 3]));
        var random = new Random(7);
        // The ground's two triangles meet on the diagonal where X equals Z, and one box in each of
        // the six rows starts right over it, such as the one at (-10, -10). ToArray creates them
        // all before the world runs.
        var thrown = Enumerable.Range(0, 60).Select(i => room.Box("sword", new((i % 10 * 4f) - 18f, 1.4f, (i / 10 * 4f) - 10f), new(0.24f, 0.8f, 0.07f))
            .Add<RigidBody>(b => b.Spin = new(random.NextSingle() * 300f, random.NextSingle() * 300f, 0f))).ToArray();
        room.World.Run(4f);
        Assert.All(thrown, static b => Assert.InRange(b.Transform.Position.Y, 0f, 0.5f));
    }

    [Fact]
    public void Tells_both_sides_of_a_contact_once()
    {
        using var room = new Room(floor: false);
        var mat = room.World.Create("mat");
        mat.Add<MeshCollider>(c => c.Mesh = Shapes.Box(new(4f, 0.1f, 4f)));
        var ofMat = mat.Add<Diary>();
        var ball = room.Ball(new(0f, 1f, 0f));
        var ofBall = ball.Object.Add<Diary>();
        room.World.Run(1f);
        Assert.Equal(["hits mat"], ofBall.Lines);
        Assert.Equal(["hits ball"], ofMat.Lines);
        Assert.True(ofBall.LastContact.Normal.Y > 0.99f && ofMat.LastContact.Normal.Y < -0.99f);
        // The ball touches the mat at height 0.25, after a fall of 0.75, which at 9.81 gives a
        // speed of about 3.8.
        Assert.InRange(ofBall.LastContact.Speed, 3.5f, 4.5f);

        ball.AddImpulse(new(0f, 5f, 0f));
        room.World.Run(0.3f);
        Assert.Equal(["hits mat", "leaves mat"], ofBall.Lines);

        room.World.Run(2f);
        ball.Object.Destroy();
        room.World.Run(0.3f);
        Assert.Equal(["hits ball", "leaves ball", "hits ball", "leaves ball"], ofMat.Lines);
    }

    [Fact]
    public void A_hard_throw_doesnt_go_through_a_thin_wall()
    {
        using var room = new Room();
        room.Box("board", new(0f, 1f, 5f), new(4f, 2f, 0.03f));
        var ball = room.Ball(new(0f, 1f, 0f), 0.05f);
        ball.AddImpulse(new(0f, 1f, 40f));
        room.World.Run(1f);
        Assert.True(ball.Transform.Position.Z < 5f);
    }

    [Fact]
    public void Refuses_what_isnt_a_number()
    {
        using var room = new Room();
        var ball = room.Ball(new(0f, 0.2f, 0f));
        var person = room.World.Create("person").Add<CharacterBody>();
        room.World.Run(1f);
        ball.AddImpulse(new(float.NaN, 0f, 0f));
        ball.Transform.Position = new(0f, float.NaN, 0f);
        person.WalkVelocity = new(0f, 0f, float.PositiveInfinity);
        room.World.Run(1f);
        // This also catches a NaN that got through, because a comparison with NaN is false.
        Assert.True(ball.Transform.Position.Length() + person.Transform.Position.Length() < 1f);
        Assert.Single(room.LogLines);
        // Room.Dispose demands an empty log, so the expected line has to be removed here.
        room.LogLines.Clear();
    }

    [Fact]
    public void Things_on_layers_that_dont_touch_pass()
    {
        using var room = new Room();
        room.Physics.SetLayersTouch(0, 7, false);
        var ball = room.Ball(new(0f, 1f, 0f));
        ball.Object.Layer = 7;
        room.World.Run(1f);
        // A free fall of one second from height 1 ends near -3.9, while a ball held by the floor
        // would stay at 0.2.
        Assert.True(ball.Transform.Position.Y < -1f);
    }

    [Fact]
    public void A_moved_wall_pushes_and_a_body_follows_its_transform()
    {
        using var room = new Room();
        var wall = room.Box("wall", new(-1f, 0.5f, 0f), new(0.2f, 1f, 4f));
        var ball = room.Ball(new(0f, 0.2f, 0f));
        room.World.Run(0.5f);
        for (int i = 0; i < 30; i++)
        {
            wall.Transform.Position += new Vector3(0.05f, 0f, 0f);
            room.World.Step(0.02f);
        }

        // After 30 moves of 0.05 the wall's leading face is at 0.6, so the ball's centre should be
        // near 0.8.
        Assert.True(ball.Transform.Position.X > 0.75f, $"{ball.Transform.Position}");
        ball.Transform.Position = new(0f, 8f, 9f);
        room.World.Step(0.02f);
        Assert.Equal(9f, ball.Transform.Position.Z, 0.01f);
        Assert.True(room.Physics.Raycast(new(0f, 9f, 9f), -Vector3.UnitY, out var hit) && hit.Object == ball.Object);
    }

    [Fact]
    public void A_wall_that_is_lifted_to_another_place_pushes_nobody_on_its_way()
    {
        using var room = new Room();
        var wall = room.Box("wall", new(-0.6f, 0.5f, 0f), new(0.2f, 1f, 4f));
        var ball = room.Ball(new(0f, 0.2f, 0f));
        room.World.Run(0.5f);
        // Called before the move. The wall jumps across the ball's place and ends between 0.2 and
        // 0.4, just touching it, so a sweep along the way would carry the ball off.
        room.Physics.PrepareTeleport(wall);
        wall.Transform.Position += new Vector3(0.9f, 0f, 0f);
        room.World.Run(0.5f);
        Assert.Equal(0f, ball.Transform.Position.X, 0.05f);
        Assert.True(room.Physics.Raycast(new(0.3f, 9f, 0f), -Vector3.UnitY, out var hit) && hit.Object == wall);
    }

    [Fact]
    public void The_same_steps_give_the_same_result()
    {
        Assert.Equal(Tumble(), Tumble());

        static string Tumble()
        {
            using var room = new Room();
            // Many neighbours start closer than their diameter of 0.4, the first two about 0.33
            // apart, so the balls push each other from the start and a small difference between
            // two runs would spread.
            var balls = Enumerable.Range(0, 40).Select(i => room.Ball(new(i % 3 * 0.11f, 1f + (i * 0.3f), i % 5 * 0.07f))).ToList();
            room.World.Run(5f);
            return string.Join(' ', balls.Select(b => b.Transform.Position));
        }
    }
}
