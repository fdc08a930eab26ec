using Kobura.Engine;
using Kobura.Game.Resources.Building;
using Kobura.Game.Resources.Places;
using Xunit;

namespace Kobura.GameTests.Resources;

public sealed class TownTests
{
    [Fact]
    public void The_school_town_builds_step_by_step_from_known_things()
    {
        var complaints = new List<string>();
        using var game = new GameFixture(new Catalogue(typeof(Model).Assembly));
        var world = game.World;
        world.Log.Write = complaints.Add;
        var load = world.LoadScene("Quessa_QZ");
        var steps = new List<float>();
        Assert.True(world.RunUntil(() =>
        {
            steps.Add(load.Progress);
            return load.IsDone || load.HasFailed;
        }));

        Assert.True(load.IsDone);
        Assert.Empty(complaints);
        Assert.True(steps.Distinct().Count() > 10, "the loading bar would jump");
        Assert.NotNull(world.Find("WaypointsManager"));
        Assert.All(world.All<MeshRenderer>(), r => Assert.InRange(r.Mesh!.Positions.Length, 3, ushort.MaxValue));
    }

    [Fact]
    public void A_door_opens_for_who_comes_near_and_closes_behind_them()
    {
        using var game = new GameFixture(new Catalogue(typeof(Model).Assembly));
        var world = game.World;
        var door = world.Spawn("places/door").Get<Door>()!;
        var visitor = world.Create("Visitor");
        visitor.Tag = "Player";
        visitor.Transform.Position = new(0f, 0f, 10f);
        world.Run(1f);
        Assert.False(door.IsOpen);

        visitor.Transform.Position = new(0f, 0f, 1f);
        world.Run(1f);
        Assert.True(door.IsOpen);

        visitor.Transform.Position = new(0f, 0f, 10f);
        world.Run(1f);
        Assert.False(door.IsOpen);
    }

    [Fact]
    public void A_seat_belongs_to_who_took_it_first()
    {
        using var game = new GameFixture(new Catalogue(typeof(Model).Assembly));
        var world = game.World;
        var seat = world.Spawn("props/chair").GetBelow<Seat>()!;
        var (first, second) = (world.Create("First"), world.Create("Second"));
        Assert.True(seat.Take(first));
        Assert.False(seat.Take(second));
        seat.Leave(second);
        Assert.False(seat.IsFree);
        seat.Leave(first);
        Assert.True(seat.Take(second));
    }
}
