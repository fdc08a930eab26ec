/*
 * Checks which ways Navigation finds over ground made of boxes, without anybody walking them. Way
 * asks for a path, asserts its state and returns the corners, which leave out the start and end at
 * the goal. The first question in a new room needs no run before it, but after a later change the
 * tests run the world for 1.2 seconds so that the new ground is known.
 */
using System.Diagnostics;
using System.Numerics;
using Kobura.Engine;
using Kobura.EngineTests.Physics;
using Xunit;

namespace Kobura.EngineTests.Navigation;

public class GroundTests
{
    [Fact]
    public void Goes_round_a_wall_and_through_its_door()
    {
        using var room = new Room();
        room.Box("wall left", new(-6f, 1f, 0f), new(11f, 2f, 0.1f));
        // The walls end at x = -0.5 and begin again at 0.9, which leaves a doorway 1.4 wide.
        room.Box("wall right", new(6.4f, 1f, 0f), new(11f, 2f, 0.1f));
        var way = Way(room, new(-5f, 0f, -3f), new(-5f, 0f, 3f), NavPathState.Complete);

        Assert.InRange(way.Count, 2, 3);
        // The first corner is the turn at the left post, a little inside the doorway to leave room
        // for the walker.
        Assert.InRange(way[0].X, -0.4f, 0.2f);
        Assert.Equal(new(-5f, 0f, 3f), way[^1]);

        // Fills the doorway exactly. The shortest way then leads round the left end of the wall at
        // -11.5, as the right end at 11.9 is much further from x = -5.
        var door = room.Box("door", new(0.2f, 1f, 0f), new(1.4f, 2f, 0.05f));
        room.World.Run(1.2f);
        Assert.True(Way(room, new(-5f, 0f, -3f), new(-5f, 0f, 3f), NavPathState.Complete)[0].X < -11.5f);
        door.Destroy();
        room.World.Run(1.2f);
        Assert.InRange(Way(room, new(-5f, 0f, -3f), new(-5f, 0f, 3f), NavPathState.Complete)[0].X, -0.4f, 0.2f);
    }

    [Fact]
    public void Finds_the_way_upstairs_but_not_onto_tables()
    {
        using var room = new Room();
        for (int i = 1; i <= 16; i++)
        {
            // The sixteenth step ends at a height of 2.88 and at z = 5.95, level with the upper
            // floor and touching it.
            room.Box("stair", new(0f, i * 0.09f, 1f + (i * 0.3f)), new(1.5f, i * 0.18f, 0.3f));
        }

        room.Box("upper floor", new(0f, 2.78f, 10f), new(12f, 0.2f, 8.1f));
        room.Box("table", new(8f, 0.7f, -8f), new(1.5f, 0.1f, 0.9f));
        var ramp = room.Box("ramp", new(-8f, 1f, -8f), new(2f, 0.2f, 8f), new(-30f, 0f, 0f));
        // Start and goal lie straight above each other, so a way found must first lead back to the
        // foot of the stairs near z = 1.15.
        var up = Way(room, new(3f, 0f, 10f), new(3f, 2.88f, 10f), NavPathState.Complete);
        Assert.Contains(up, p => p.Z < 1.5f && MathF.Abs(p.X) < 1f);
        Assert.Equal(2.88f, up[^1].Y, 0.01f);

        // The point lies just above the table top at 0.75, yet the nearest ground has to be the
        // floor. Navigation needs its full name here, because the short one means this namespace.
        Assert.True(room.World.Get<Kobura.Engine.Navigation>().NearestPoint(new(8f, 0.8f, -8f), out var beside));
        Assert.Equal(0f, beside.Y, 0.01f);
        // The point on the ramp's upper face lies at about 1 + 0.09 + 2 * sin 30° = 2.09, so a
        // height above 1.8 shows that the way really climbs.
        Assert.True(Way(room, new(-8f, 0f, -14f), ramp.Transform.Point(new(0f, 0.1f, 2f)), NavPathState.Complete)[^1].Y > 1.8f);
    }

    [Fact]
    public void Thousands_of_floors_over_each_other_are_surveyed_as_fast_in_any_order()
    {
        const int Floors = 10_000;
        var upwards = Survey(static i => i);
        var downwards = Survey(static i => Floors - i);
        // Only the order in which the floors are made differs. The factor of 10 leaves room for
        // the noise of a clock but not for a cost that grows with the square of the floors.
        Assert.True(downwards < upwards * 10, $"{downwards} instead of {upwards}");

        static TimeSpan Survey(Func<int, int> order)
        {
            using var room = new Room();
            for (int i = 0; i < Floors; i++)
            {
                room.Box("floor", new(0f, 2f + (order(i) * 0.001f), 0f), new(8f, 0.0005f, 8f));
            }

            // Started after the boxes are made, so it measures the first question, which includes
            // surveying the ground.
            var watch = Stopwatch.StartNew();
            Assert.NotEmpty(Way(room, new(-5f, 0f, -5f), new(5f, 0f, 5f), NavPathState.Complete));
            return watch.Elapsed;
        }
    }

    [Fact]
    public void A_tower_of_wide_floors_leaves_the_ground_below_known()
    {
        using var room = new Room();
        for (int i = 1; i < 25; i++)
        {
            room.Box("floor", new(0f, i * 2f, 0f), new(50f, 0.1f, 50f));
        }

        Assert.NotEmpty(Way(room, new(-5f, 0f, -5f), new(5f, 0f, 5f), NavPathState.Complete));
    }

    [Fact]
    public void Keeps_to_allowed_areas_and_uses_links()
    {
        using var room = new Room();
        room.Box("wall", new(0f, 1f, 0f), new(80f, 2f, 0.2f));
        var from = new Vector3(0f, 0f, -3f);
        var to = new Vector3(0f, 0f, 3f);
        // The wall can't be passed near here, so the path is only partial and ends on the near
        // side.
        Assert.True(Way(room, from, to, NavPathState.Partial)[^1].Z < 0f);

        var ladder = room.World.Create("ladder");
        ladder.Transform.Position = new(5f, 0f, 0f);
        // Start and End are relative to the ladder, so the link leads from (5, 0, -1) to (5, 0, 1)
        // across the wall.
        ladder.Add<NavLink>(l => (l.Start, l.End) = (new(0f, 0f, -1f), new(0f, 0f, 1f)));
        var grass = room.World.Create("grass");
        grass.Add<NavArea>(a => (a.Center, a.Size, a.Area) = (new(0f, 0f, 3f), new(3f, 1f, 2f), 4));
        var navigation = room.World.Get<Kobura.Engine.Navigation>();
        navigation.Rebuild();
        room.World.Run(1.2f);
        var corners = new List<NavCorner>();
        Assert.Equal(NavPathState.Complete, navigation.FindPath(from, to, corners));
        // Walk to the link, cross it, walk to the goal: only the corner in the middle is a jump.
        // Way drops this mark, so FindPath is called directly.
        Assert.Equal([false, true, false], corners.Select(c => c.IsJump));
        Assert.Equal(5f, corners[1].Position.X, 0.3f);
        Assert.True(navigation.NearestPoint(to, out var beside, areas: Layers.AllBut(4)));
        // The grass reaches from z = 2 to 4 around the goal, so without area 4 the nearest point
        // is about 1 away.
        Assert.True(Vector3.Distance(beside, to) > 0.9f);
        for (int i = 0; i < 50; i++)
        {
            Assert.True(navigation.RandomPoint(from, 4f, out var any));
            // A circle of 4 around z = -3 reaches beyond the wall to z = 1, but the points must
            // stay on the side of the start.
            Assert.True(any.Z < 0f && Vector3.Distance(any, from) <= 4.01f);
        }
    }

    private static List<Vector3> Way(Room room, Vector3 from, Vector3 to, NavPathState expected)
    {
        var corners = new List<NavCorner>();
        Assert.Equal(expected, room.World.Get<Kobura.Engine.Navigation>().FindPath(from, to, corners));
        return [.. corners.Select(c => c.Position)];
    }
}
