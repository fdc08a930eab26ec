/*
 * Checks that rides which Ben's game moves can neither strand Ann nor hold her again and again.
 * Ben creates a horse or a dragon through BensGame and sends its state or its fire, while Ann's
 * World shows the ride and decides what happens to her. Both tests wait until the ride has
 * appeared in World before they rely on it.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Protocol.Rooms;
using Kobura.Stage.Interface;
using Kobura.Stage.Things;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class RideClaimsTests(RoomsFixture rooms) : GreedyGame(rooms)
{
    [Fact]
    public async Task Getting_off_a_ride_outside_the_world_brings_the_player_back()
    {
        await Meet(MeadowMap);
        World.Run(1.5f);
        var stood = Ann.Transform.Position;
        var bens = Call("HORSE");
        await Until(() => World.All<Ride>().Count > 0);
        var horse = World.All<Ride>()[0];
        var dragon = Call("DRAGON");
        // Two kinds of bad place: 900,000 units away, and 20 units straight below the spot where
        // Ann stood. Each round first calls the horse to that spot, since the round before left it
        // elsewhere.
        foreach (var nowhere in (Vector3[])[new(900_000f, 0f, 0f), stood - (Vector3.UnitY * 20f)])
        {
            BensGame.SetState(bens, stood + Vector3.UnitX, Quaternion.Identity);
            // GetOn is tried once the horse is near, and again at each check until Ann sits.
            await Until(() => Vector3.Distance(horse.Transform.Position, stood) < 2f && Ann.Get<Rider>()!.GetOn(horse.Saddles[1]));
            World.Run(1f);
            BensGame.SetState(bens, nowhere, Quaternion.Identity);
            // Ann may be put off the horse or go along with it; both outcomes count.
            await Until(() => Ann.Get<Rider>()!.Saddle is null || Vector3.Distance(Ann.Transform.Position, nowhere) < 3f);

            // The player doesn't land on a dragon that flies below.
            BensGame.SetState(dragon, nowhere - (Vector3.UnitY * 6f), Quaternion.Identity);
            World.Run(0.5f);
            Ann.Get<Rider>()!.GetOff();
            World.Run(6f);
            Assert.True(Vector3.Distance(Ann.Transform.Position, stood) < 4f, $"{Ann.Transform.Position}");
        }

        RoomObject Call(string ride) =>
            BensGame.CreateObject(RideKind.All.First(k => k.Key == ride).Coats.First().Template, stood + Vector3.UnitX, Quaternion.Identity)!;
    }

    [Fact]
    public async Task A_dragons_fire_cant_hold_a_player_again_at_once()
    {
        await Meet(MeadowMap);
        var dragon = BensGame.CreateObject("rides/DRAGON/DragonGreen", Ann.Transform.Position - new Vector3(0f, 0.6f, 3.2f), Quaternion.Identity)!;
        BensGame.Call(CallTarget.All, "have things", [new[] { $"ride {dragon.Id} 0" }], buffered: true);
        await Until(() => World.First<Dragon>() is { } there && Ben.Get<Rider>()!.Saddle == there.Saddles[0]);
        var read = new List<string>();
        MotionTextManager.Instance.Shown += read.Add;
        var notices = RecordNotices();
        await Until(() => Breathes() && !CanWalk());
        Assert.Contains("You got hit by Dragon Flame. It came from the dragon of \"Ben\"", read);

        Assert.Contains("\"Ben\" lets a dragon breathe fire", notices);
        World.Run(25f);
        Assert.True(CanWalk());
        double free = World.Time.Now;
        // Breathes returns true whatever happens and is there for its claim, so fire keeps coming
        // until more than 8 after Ann was free. She must still be able to walk then.
        await Until(() => Breathes() && World.Time.Now > free + 8);
        Assert.True(CanWalk());

        bool CanWalk() => Engagements.Of(Ann).Can(Bars.Walking);

        bool Breathes()
        {
            Claim("dragon does", dragon.Id, "fire");
            return true;
        }
    }
}
