/*
 * Checks the town and the other places as a visitor would find them: scenes load in steps, places
 * and seats can be walked to, rooms have roofs, and doors, seats and the way back after a fall
 * work. Each test builds its own world and drives time by hand with Step and Run. Scene tests
 * search the loaded world for Place, Seat or MeshRenderer and ask Navigation or PhysicsWorld about
 * them. The last three tests build a tiny scene of their own instead.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Resources;

public sealed class TownTests
{
    [Theory]
    [InlineData("Quessa_QZ", 10)]
    [InlineData("!_Scene_Map_Two", 6)]
    [InlineData("Quessa_QZ_PARTY", 6)]
    [InlineData("!_Scene_Map_Three", 5)]
    [InlineData("MiyaneKoburaIntro", 3)]
    [InlineData("gallery-places", 10)]
    public void Scenes_build_step_by_step_from_known_things(string scene, int fewestSteps)
    {
        var complaints = new List<string>();
        using var game = new GameFixture(GameComposition.Catalogue());
        var world = game.World;
        // Collects what the engine logs, so a thing that a scene names but nobody knows fails the
        // test below.
        world.Log.Write = complaints.Add;
        var load = world.LoadScene(scene);
        var steps = new List<float>();
        // The condition also notes the progress each time it is asked. It ends on failure too, so
        // a broken scene is reported at once and not after a long wait.
        Assert.True(world.RunUntil(() =>
        {
            steps.Add(load.Progress);
            return load.IsDone || load.HasFailed;
        }));

        Assert.True(load.IsDone);
        Assert.Empty(complaints);
        // Counts different values of the progress: a load that goes from 0 straight to 1 gives two
        // and fails in each case.
        Assert.True(steps.Distinct().Count() >= fewestSteps, "the loading bar would jump");

        // People and animals are left out, because they have no bodies in this test.
        Assert.All(
            world.All<MeshRenderer>()
                .Where(static r => r is not SkinnedMeshRenderer && r.Object.Get<WornPiece>() is null && r.Object.Parent?.Get<WornPiece>() is null),
            r => Assert.InRange(r.Mesh!.Positions.Length, 3, ushort.MaxValue));
    }

    [Theory]
    [InlineData("Quessa_QZ")]
    [InlineData("!_Scene_Map_Two")]
    [InlineData("Quessa_QZ_PARTY")]
    [InlineData("!_Scene_Map_Three")]
    [InlineData("Quessa_QZ_ZOMBIE")]
    [InlineData("Quessa_QZ_VOXEL")]
    [InlineData("Quessa_QZ_EMPTY")]
    [InlineData("!_Scene_Map_PoseRoom")]
    public void Every_named_place_can_be_reached_from_the_start_and_has_ground_to_stand_on(string scene)
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var world = game.World;
        world.EnterScene(scene);
        world.Step(0.02f);
        var gate = world.Find("SPAWNING_POINT_PLAYER")!.Transform.Position;
        // Problems are gathered, not asserted one by one, so a failure names all bad places of the
        // scene together.
        var problems = new List<string>();
        var visitors = new List<(string Place, Vector3 At, SceneObject Who)>();
        foreach (var place in world.All<Place>())
        {
            var (name, at) = (place.Object.Name, place.Transform.Position);
            var way = new List<NavCorner>();
            var state = world.Get<Navigation>().FindPath(gate, at, way);
            // Measures from the last corner of the way to the place, or from the gate if there are
            // no corners. A complete way that ends 0.7 m short is still a problem.
            float miss = way.Count == 0 ? Vector3.Distance(gate, at) : Vector3.Distance(way[^1].Position, at);
            if (state != NavPathState.Complete || miss > 0.6f)
            {
                problems.Add($"{name}: {state}, ends {miss:0.0} m away");
            }

            var visitor = world.Create(name);
            // Dropped from 0.2 m, a visitor on good ground ends close to the place. One who falls
            // through or is pushed aside by a wall is more than 0.3 m off after two seconds.
            visitor.Transform.Position = at + new Vector3(0f, 0.2f, 0f);
            visitor.Add<CharacterBody>();
            visitors.Add((name, at, visitor));
        }

        world.Run(2f);
        problems.AddRange(visitors
            .Where(v => Vector3.Distance(v.Who.Transform.Position, v.At) > 0.3f)
            .Select(v => $"{v.Place}: who stands there ends up at {v.Who.Transform.Position}"));
        Assert.Empty(problems);
    }

    [Fact]
    public void Every_seat_of_the_town_can_be_walked_to_and_no_way_leads_out_of_it()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var world = game.World;
        world.EnterScene("Quessa_QZ");
        world.Step(0.02f);
        var ways = world.Get<Navigation>();
        var gate = world.Find("SPAWNING_POINT_PLAYER")!.Transform.Position;
        // Three things must hold: there is walkable ground in reach, it is less than 0.8 m from
        // the place, and a complete way leads there from the gate. The second keeps ground farther
        // off from standing in for the place.
        bool LeadsTo(Vector3 place) =>
            ways.NearestPoint(place, out var ground, 1f) && Vector3.Distance(ground, place) < 0.8f && ways.FindPath(gate, ground, []) == NavPathState.Complete;

        // Saddles are left out, because rides come to their riders.
        Assert.All(world.All<Seat>().Where(static s => s.Object.Name != "Saddle"), s => Assert.True(
            LeadsTo(s.Transform.Position + (s.Transform.Forward * 0.42f) - new Vector3(0f, 0.4f, 0f)), $"nobody gets to the seat at {s.Transform.Position}"));
        // Points beyond the edges of the town on several sides. The answer is no as well if there
        // is no walkable ground near them.
        Vector3[] outside = [new(67f, 0f, 8f), new(-42f, 0f, 72f), new(0f, 0f, 74f), new(-55f, -2f, -40f), new(-55f, -2f, 80f)];
        Assert.All(outside, p => Assert.False(LeadsTo(p), $"a way leads out to {p}"));
    }

    [Fact]
    public void Every_room_of_the_town_keeps_the_rain_out()
    {
        string[] open = ["Gate", "OldCherryTree", "SportsField", "Roof", "Bridge", "Fountain", "Playground", "Pavilion", "SwimmingPlace"];
        using var game = new GameFixture(GameComposition.Catalogue());
        var world = game.World;
        world.EnterScene("Quessa_QZ");
        world.Step(0.02f);
        Assert.All(
            world.All<Place>().Where(p => !open.Contains(p.Object.Name["Place_".Length..])),
            p => Assert.True(world.Get<PhysicsWorld>().Raycast(p.Transform.Position + Vector3.UnitY, Vector3.UnitY, 20f), $"it rains into {p.Object.Name}"));
    }

    [Fact]
    public void An_avatar_that_falls_out_of_the_world_comes_back_to_where_it_stood()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var world = game.World;
        // The floor reaches 3 to each side with its top at 0, so the point at 20 used below lies
        // over the void.
        world.Create("Floor").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(6f, 1f, 6f)));
        var avatar = world.Create("Avatar");
        avatar.Add<CharacterBody>();
        avatar.Add<BackOnGround>();
        world.Run(2f);
        avatar.Transform.Position = new Vector3(20f, 0f, 0f);
        world.Run(5f);
        // The avatar stood at the middle, so less than 1 from there means that it came back.
        Assert.InRange(avatar.Transform.Position.Length(), 0f, 1f);

        // An avatar that others have led over the void and left there comes back, too.
        avatar.Get<CharacterBody>()!.Enabled = false;
        world.Run(2f);
        avatar.Transform.Position = new Vector3(20f, 0f, 0f);
        avatar.Get<CharacterBody>()!.Enabled = true;
        // One very short step lets the body wake up over the void before time goes on, so this
        // spot could be mistaken for the last good one.
        world.Step(0.001f);
        world.Run(5f);
        Assert.InRange(avatar.Transform.Position.Length(), 0f, 1f);

        var raft = world.Create("Raft");
        raft.Transform.Position = new Vector3(20f, 0f, 0f);
        raft.Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(6f, 1f, 6f)));
        avatar.Transform.Position = raft.Transform.Position;
        // Two seconds are enough to stand on the raft. Once it is gone, the latest footing is void
        // too, and the avatar has to return to the floor before it.
        world.Run(2f);
        raft.Destroy();
        world.Run(8f);
        Assert.InRange(avatar.Transform.Position.Length(), 0f, 1f);
    }

    [Fact]
    public void A_door_opens_for_a_visitor_and_closes_behind_them()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var world = game.World;
        var door = world.Spawn("places/door").Get<Door>()!;
        var visitor = world.Create("Visitor");
        visitor.Tag = "Player";
        visitor.Transform.Position = new(0f, 0f, 10f);
        world.Run(1f);
        Assert.False(door.IsOpen);

        // The visitor is set down at a distance of 1 and later back at 10, each time with a second
        // for the door to notice.
        visitor.Transform.Position = new(0f, 0f, 1f);
        world.Run(1f);
        Assert.True(door.IsOpen);

        visitor.Transform.Position = new(0f, 0f, 10f);
        world.Run(1f);
        Assert.False(door.IsOpen);
    }

    [Fact]
    public void A_seat_belongs_to_the_first_who_takes_it()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var world = game.World;
        var seat = world.Spawn("props/chair").GetBelow<Seat>()!;
        var (first, second) = (world.Create("First"), world.Create("Second"));
        Assert.True(seat.Take(first));
        Assert.False(seat.Take(second));
        // The second never got the seat, so leaving it mustn't free it for others. The seat
        // becomes free when the first leaves.
        seat.Leave(second);
        Assert.False(seat.IsFree);
        seat.Leave(first);
        Assert.True(seat.Take(second));
    }
}
