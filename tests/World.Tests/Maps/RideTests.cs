using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Places;
using Kobura.Stage.Models;
using Xunit;

namespace Kobura.GameTests.Maps;

public sealed class RideTests
{
    [Theory]
    [InlineData("props/big-wheel", 15f)]
    [InlineData("props/balloon", 20f)]
    public void Rides_take_people_up_and_let_them_off_only_where_they_got_on(string ride, float height)
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var world = game.World;
        world.Create("Ground").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(60f, 1f, 60f)));
        world.Spawn(ride);
        world.Run(1f);
        var seat = world.All<Seat>().MinBy(static s => s.Transform.Position.Y)!;
        var guest = world.Create("Guest");
        guest.Transform.Position = (seat.Transform.Position with { Y = 0f }) + (seat.Transform.Forward * 0.6f);
        var sitter = guest.Add<Sitter>();
        Assert.True(sitter.SitDown(seat));
        var start = sitter.Standing!.Value;
        Assert.True(world.RunUntil(() => guest.Transform.Position.Y > height, 90f));

        sitter.StandUp();
        world.Run(2f);
        Assert.True(sitter.IsSeated, "nobody jumps off up there");
        Assert.True(world.RunUntil(() => !sitter.IsSeated, 120f));
        Assert.InRange(Vector3.Distance(start, guest.Transform.Position), 0f, 0.5f);
    }
}
