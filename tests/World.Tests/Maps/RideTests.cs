/*
 * Runs the big wheel and the balloon on a bare ground to check when they carry people and when
 * they let them off. Each test builds its own game, spawns or places the ride, and then advances
 * the world by hand while it watches the height of a seat or guest. The balloon tests also move a
 * player near and away, because the ride reacts to who is close.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Builder;
using Kobura.Game.Places;
using Kobura.Game.Player;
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
        // A ride can have several seats at different heights, so the lowest one is taken, which a
        // guest on the ground can reach.
        var seat = world.All<Seat>().MinBy(static s => s.Transform.Position.Y)!;
        var guest = world.Create("Guest");
        guest.Transform.Position = (seat.Transform.Position with { Y = 0f }) + (seat.Transform.Forward * 0.6f);
        var sitter = guest.Add<Sitter>();
        Assert.True(sitter.SitDown(seat));
        // The place is kept now, because the guest has to be back within 0.5 of it at the end.
        var start = sitter.StandingPlace!.Value;
        Assert.True(world.RunUntil(() => guest.Transform.Position.Y > height, 90f));

        sitter.StandUp();
        world.Run(2f);
        Assert.True(sitter.IsSeated, "nobody jumps off up there");
        // StandUp isn't called again: the one request made in the air has to take effect when the
        // ride is down.
        Assert.True(world.RunUntil(() => !sitter.IsSeated, 120f));
        Assert.InRange(Vector3.Distance(start, guest.Transform.Position), 0f, 0.5f);
    }

    [Fact]
    public void The_balloon_stays_for_a_player_who_comes_and_says_when_it_is_back()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var world = game.World;
        world.Create("Ground").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(60f, 1f, 60f)));
        world.Spawn("props/balloon");
        var player = world.Spawn(AvatarTemplate.Name, new Vector3(0f, 0f, 19f)).Transform;
        var read = new List<string>();
        world.Interface.Noticed += read.Add;
        world.Run(14f);
        var seat = world.All<Seat>()[0].Transform;
        // The player approaches at 0.1 per 0.05 seconds, which is 2 per second, so the way from 19
        // to 3 takes about 8 seconds.
        for (; player.Position.Z > 3f; player.Position -= Vector3.UnitZ * 0.1f)
        {
            world.Run(0.05f);
        }

        world.Run(8f);
        Assert.InRange(seat.Position.Y, 0f, 1f);
        Assert.Empty(read);

        // The balloon has to leave while the player is far off, so that the return to its place
        // finds it in the air and brings the notice.
        player.Position = new Vector3(0f, 0f, 25f);
        Assert.True(world.RunUntil(() => seat.Position.Y > 5f, 30f));
        player.Position = new Vector3(0f, 0f, 3f);
        world.Run(0.5f);
        // Split at the spaces, "The balloon is back in 42 ..." has the number at index 5. The
        // promise is then tested with one second to spare.
        int seconds = int.Parse(Assert.Single(read, static t => t.StartsWith("The balloon is back in", StringComparison.Ordinal)).Split(' ')[5]);
        Assert.True(world.RunUntil(() => seat.Position.Y < 1f, seconds + 1f));
        Assert.True(seat.Position.Y < 1f && seconds > 20);
    }

    [Fact]
    public void A_balloon_that_somebody_has_built_waits_for_its_first_guest()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var world = game.World;
        world.Spawn(AvatarTemplate.Name);
        var ground = world.Create("Ground").Add<BuildingGround>();
        world.Run(0.1f);
        ground.Place(ThingKind.All.Single(static k => k.Template == "props/balloon"), new Vector3(9f, 0f, 0f), Quaternion.Identity);
        // Nobody takes the seat for 40 seconds, so a balloon that left by a timetable would be
        // noticed here.
        world.Run(40f);
        var seat = world.All<Seat>()[0];
        Assert.InRange(seat.Transform.Position.Y, 0f, 1f);
        Assert.True(seat.Take(world.Create("Guest")));
        Assert.True(world.RunUntil(() => seat.Transform.Position.Y > 5f, 30f));
    }
}
