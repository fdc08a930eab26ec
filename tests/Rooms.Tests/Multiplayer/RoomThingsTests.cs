/*
 * Lets several small worlds share one room and checks that they agree on who holds a seat or ball
 * and where the ball lies. Enter builds each world with a floor, a ball, named seats and the
 * player's avatar, and ties it to a client. Tests act in one world through Claims, Engagements or
 * raw network objects, then await the effect in the others with Until, which steps all the worlds
 * together. Holders are compared by player number, with 0 for nobody.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Protocol.Rooms;
using Kobura.Stage.Models;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class RoomThingsTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>, IDisposable
{
    /// <summary>
    /// Serves as the pattern for sitting. SitDown copies it with the seat and an ending filled in,
    /// and tests ask Does with the bare pattern to see whether a player sits at all.
    /// </summary>
    private static readonly Engagement Sits = new("sits", Bars.Posture, Bars.Posture);

    private readonly List<World> _worlds = [];

    public void Dispose() => _worlds.ForEach(static w => w.Dispose());

    [Fact]
    public async Task One_of_two_who_take_a_seat_at_once_keeps_it_and_latecomers_know()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = await rooms.Meet(version);
        // The seats are made in opposite orders, so the games can agree only if they tell seats
        // apart by something other than the order of creation.
        var worlds = new[] { Enter(ann, "left", "right"), Enter(ben, "right", "left") };
        await Until(() => worlds.All(static w => w.All<Avatar>().Count == 2));
        // No world is stepped between the two attempts, so each game grants the seat to its own
        // player before it hears of the other. The waits below let one of them lose it.
        Assert.All(worlds, static w => Assert.True(SitDown(w, "left")));
        await Until(() => worlds.Any(static w => !Own(w).Does(Sits)));
        await Until(() => worlds.All(w => HolderOf(w, "left") == HolderOf(worlds[0], "left")));
        var (first, second) = Own(worlds[0]).Does(Sits) ? (ann, ben) : (ben, ann);
        // The world of the player who lost the seat. That player must be free to take the other
        // seat, while the lost one stays refused.
        var late = worlds[second == ann ? 0 : 1];
        Assert.True(SitDown(late, "right"));
        Assert.False(SitDown(late, "left"));

        var cleo = await rooms.Enter("Cleo", version);
        World? cleos = null;
        // Cleo's world is made only when she has joined, so she learns of both holders from the
        // room and not from having watched them.
        cleo.Joined += () => cleos = Enter(cleo, "left", "right");
        cleo.Join("Room");
        await Until(() => cleos is not null && HolderOf(cleos, "right") == second.Me!.Number);
        Assert.Equal(first.Me!.Number, HolderOf(cleos!, "left"));

        first.Leave();
        await Until(() => HolderOf(late, "left") == 0 && HolderOf(cleos!, "left") == 0);
        Assert.True(SitDown(cleos!, "left"));
        await Until(() => HolderOf(late, "left") == cleo.Me!.Number);
    }

    [Fact]
    public async Task A_seat_taken_offline_is_the_players_after_reconnecting()
    {
        using var cable = new Cable(rooms.Address);
        var (ann, ben) = await rooms.Meet(Guid.NewGuid().ToString(), cable.Address);
        var (anns, bens) = (Enter(ann, "left"), Enter(ben, "left"));
        await Until(() => anns.All<Avatar>().Count == 2);
        cable.IsCut = true;
        await Until(() => ben.State == ConnectionState.Reconnecting);
        Assert.True(SitDown(bens, "left"));
        // Gives Ben's claim time to leak out. Ann must still see the seat empty, because he took
        // it while cut off.
        await Task.Delay(100);
        await Until(() => HolderOf(anns, "left") == 0);
        cable.IsCut = false;
        await Until(() => HolderOf(anns, "left") == ben.Me!.Number);
        // A return that made Ben's avatar anew without removing the old one would show three here.
        Assert.Equal(2, anns.All<Avatar>().Count);
        Assert.True(Own(bens).Does(Sits));
    }

    [Fact]
    public async Task A_ball_is_where_its_last_player_left_it_for_latecomers_too()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = await rooms.Meet(version);
        var (anns, bens) = (Enter(ann), Enter(ben));
        await Until(() => anns.All<Avatar>().Count == 2 && bens.All<Avatar>().Count == 2);
        var (ball, own) = (anns.Find("ball")!, Avatar.Own(anns)!.Object);
        Assert.True(Claims.TryTake(ball, own));
        await Until(() => Claims.HolderOf(bens.Find("ball")!) is not null);
        // The ball is moved while Ann holds it and let go afterwards, so the place she leaves it
        // at is the one that others and latecomers must see.
        ball.Transform.Position = new Vector3(4f, 0.1f, 0f);
        Claims.Leave(ball, own);
        await Until(() => Lies(bens, 4f));

        var cleo = await rooms.Enter("Cleo", version);
        World? cleos = null;
        cleo.Joined += () => cleos = Enter(cleo);
        cleo.Join("Room");
        await Until(() => cleos is not null && Lies(cleos, 4f));

        // Ben stands half a unit from the ball, which lies at 4, and gives it a push without
        // claiming it. The others must follow to wherever it comes to rest in his world.
        Avatar.Own(bens)!.Transform.Position = new Vector3(3.5f, 0f, 0f);
        bens.Find("ball")!.Get<RigidBody>()!.Velocity = new Vector3(3f, 0f, 0f);
        await Until(() => bens.Find("ball")!.Transform.Position.X > 4.5f && bens.Find("ball")!.Get<RigidBody>()!.Velocity.Length() < 0.1f);
        await Until(() => Lies(anns, bens.Find("ball")!.Transform.Position.X) && Lies(cleos!, bens.Find("ball")!.Transform.Position.X));

        // Compares only along X, with a tolerance of 0.1.
        static bool Lies(World world, float x) => MathF.Abs(world.Find("ball")!.Transform.Position.X - x) < 0.1f;
    }

    [Fact]
    public async Task A_game_that_claims_every_seat_gets_only_one()
    {
        string version = Guid.NewGuid().ToString();
        var (ann, ben) = await rooms.Meet(version);
        var (anns, bens) = (Enter(ann, "left", "right"), Enter(ben, "left", "right"));
        await Until(() => anns.All<Avatar>().Count == 2 && bens.All<Avatar>().Count == 2);
        // Claims both seats and the ball in one go, past the checks of SitDown. The first seat
        // named, "right", and the ball are granted, and "left" stays free.
        Assert.True(bens.Do(new HaveThings(["right 0.0 0.0 0.0", "left 0.0 0.0 0.0", "ball 0.0 0.1 0.0"])));
        await Until(() => HolderOf(anns, "ball") == ben.Me!.Number);
        Assert.Equal((0, ben.Me!.Number), (HolderOf(anns, "left"), HolderOf(anns, "right")));

        var cleo = await rooms.Enter("Cleo", version);
        World? cleos = null;
        // Cleo makes her seats in the other order, yet must come to the same result as Ann from
        // what the room tells her.
        cleo.Joined += () => cleos = Enter(cleo, "right", "left");
        cleo.Join("Room");
        await Until(() => cleos is not null && HolderOf(cleos, "ball") == ben.Me!.Number);
        Assert.Equal((0, ben.Me!.Number), (HolderOf(cleos!, "left"), HolderOf(cleos!, "right")));
        Assert.True(SitDown(anns, "left"));
        await Until(() => HolderOf(cleos!, "left") == ann.Me!.Number);
    }

    [Fact]
    public async Task A_game_can_move_a_ball_for_all_but_no_seat()
    {
        var (ann, ben) = await rooms.Meet(Guid.NewGuid().ToString());
        var (anns, _) = (Enter(ann, "left"), Enter(ben, "left"));
        await Until(() => anns.All<Avatar>().Count == 2);
        // Each text holds a name and the three numbers of the place where Enter puts that object.
        // The seat is sent before the ball, so once the ball has moved, the seat's turn has come
        // as well.
        foreach (string name in (string[])["left 0.0 0.0 0.0", "ball 0.0 0.1 0.0"])
        {
            ben.CreateObject(ThingTemplate.Name, new Vector3(4f, 0.1f, 0f), Quaternion.Identity, [name]);
        }

        await Until(() => anns.Find("ball")!.Transform.Position.X > 3.9f);
        Assert.Equal(Vector3.Zero, anns.Find("left")!.Transform.Position);
    }

    [Fact]
    public async Task A_distant_player_cannot_move_things()
    {
        var (ann, ben) = await rooms.Meet(Guid.NewGuid().ToString());
        var (anns, bens) = (Enter(ann), Enter(ben));
        await Until(() => anns.All<Avatar>().Count == 2);
        var (his, seen) = (Avatar.Own(bens)!.Transform, Avatar.Of(anns, ben.Me!.Number)!.Transform);
        his.Position = new Vector3(50f, 0f, 0f);
        // Ann has to see Ben far away before he tries, or the request might still be judged by his
        // old place near the ball.
        await Until(() => seen.Position.X > 49f);
        var refused = RoomRefusal.None;
        ben.Refused += (_, why) => refused = why;
        ben.CreateObject(ThingTemplate.Name, his.Position, Quaternion.Identity, ["ball 0.0 0.1 0.0"]);
        await Until(() => refused == RoomRefusal.NotYours);
        Assert.Equal(0f, anns.Find("ball")!.Transform.Position.X);
    }

    private static Engagements Own(World world) => Engagements.Of(Avatar.Own(world)!.Object);

    /// <summary>
    /// The claim comes first, and without it the player does not begin to sit. Ending the
    /// engagement gives the claim back, so a seat is freed when its player gets up.
    /// </summary>
    private static bool SitDown(World world, string seat)
    {
        var (thing, who) = (world.Find(seat)!, Avatar.Own(world)!.Object);
        return Claims.TryTake(thing, who) && Engagements.Of(who).Begin(Sits with { With = thing, Ends = () => Claims.Leave(thing, who) });
    }

    private static int HolderOf(World world, string seat) => Claims.HolderOf(world.Find(seat)!)?.Get<Avatar>()!.PlayerNumber ?? 0;

    /// <summary>
    /// The floor is 1 high with its centre at -0.5, so its top is at 0 and the ball of radius 0.1
    /// rests on it at 0.1. The damping lets a pushed ball come to rest. The avatar is made last,
    /// after the client is shared and RoomThings is in place.
    /// </summary>
    private World Enter(RoomsClient client, params string[] seats)
    {
        var catalogue = new Catalogue();
        catalogue.AddTemplate(AvatarTemplate.Name, static it =>
        {
            var view = it.Get<NetView>()!;
            it.Add<Avatar>(a => (a.IsOwn, a.PlayerNumber) = (view.IsMovedHere, view.NetObject.OwnerNumber));
        }, isShared: true);
        catalogue.AddTemplate(ThingTemplate.Name, ThingTemplate.Build, isShared: true);
        var world = new World(catalogue);
        world.Create("Floor").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(40f, 1f, 40f)));
        var ball = world.Create("ball");
        ball.Transform.Position = new Vector3(0f, 0.1f, 0f);
        ball.Add<SphereCollider>(static c => c.Radius = 0.1f);
        ball.Add<RigidBody>(static b => (b.SpinDampingPerSecond, b.DampingPerSecond) = (2f, 1f));
        foreach (string seat in seats)
        {
            world.Create(seat).Add<Seat>();
        }

        world.Get<RoomDeeds>().Share(client);
        world.Create("Things").Add<RoomThings>();
        world.Create("Room").Add<RoomWorld>(r => r.Client = client).Make(AvatarTemplate.Name, Vector3.Zero, Quaternion.Identity);
        _worlds.Add(world);
        return world;
    }

    private Task Until(Func<bool> holds) => rooms.Until(() =>
    {
        _worlds.ForEach(static w => w.Step(0.02f));
        return holds();
    });
}
