/*
 * Checks who holds a seat, and where the sitter ends up, when benches are moved, replaced or
 * carried off. Ann lives in the World that the tests run, while Ben acts through BensGame: his
 * calls and Move change what Ann's world shows of him, and CallsToBen holds the calls that reached
 * him. Each test first awaits Meet, then lets Until check a condition over and over, because
 * placed things and Ben's messages arrive some time after the call that caused them.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.Things;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class PlacedSeatsTests(RoomsFixture rooms) : GameWithBen(rooms)
{
    [Fact]
    public async Task A_seat_on_a_placed_bench_is_taken_for_all()
    {
        await Meet(MeadowMap);
        var ground = World.First<BuildingGround>()!;
        var thing = ground.Place(ThingKind.Find("bench")!, ground.Transform.Position, Quaternion.Identity)!;
        await Until(() => ground.ObjectOf(thing.Id) is not null);

        // The ground's own record is fetched before the removal, since the same record, with the
        // same id, is what Bring puts back.
        thing = ground.Things[thing.Id]!;
        ground.TakeAway(thing.Id);
        World.Run(0.2f);
        ground.Bring([thing]);
        await Until(() => ground.ObjectOf(thing.Id) is not null);
        // Calls from before the bench came back must not satisfy the wait below.
        CallsToBen.Clear();
        await Until(() =>
        {
            // If the server reports the bench's removal only now, Ann has to sit down once more.
            if (ground.ObjectOf(thing.Id)?.AllBelow<Seat>().First() is { } seat && !Ann.Get<Sitter>()!.IsSeated)
            {
                Ann.Transform.Position = seat.Transform.Position + (seat.Transform.Forward * 0.6f);
                Ann.Get<Sitter>()!.SitDown(seat);
            }

            // An empty list is not enough: Ben has to be told of at least one thing that Ann
            // holds.
            return CallsToBen.Any(static c => c.Name == "have things" && ((string[])c.Arguments[0]!).Length > 0);
        });

        World.Run(3f);
        var before = Ann.Transform.Position;
        var hand = new EditedThing(ground, thing.Id);
        // The bench jumps 8 along X under Ann. She must be off it half a second later and within
        // 1.5 of her old place, so being dragged along would fail the test.
        hand.Form = hand.Form with { Place = hand.Form.Place + new Vector3(8f, 0f, 0f) };
        World.Run(0.5f);
        Assert.False(Ann.Get<Sitter>()!.IsSeated);
        Assert.InRange(Vector3.Distance(before, Ann.Transform.Position), 0f, 1.5f);
        Assert.True(Engagements.Of(Ann).Can(Bars.Walking));
    }

    [Fact]
    public async Task A_tiny_seated_player_is_not_under_somebody_who_stands_before_the_seat()
    {
        await Meet(MeadowMap);
        var ground = World.First<BuildingGround>()!;
        string bench = ground.Place(ThingKind.Find("bench")!, Ann.Transform.Position, Quaternion.Identity)!.Id;
        await Until(() => ground.ObjectOf(bench) is not null);
        var seat = ground.ObjectOf(bench)!.AllBelow<Seat>().First();
        // `with` binds tighter than `+`, so only the offset loses its Y; Ann stands at the seat's
        // own height.
        Ann.Transform.Position = seat.Transform.Position + (seat.Transform.Forward * 0.7f) with { Y = 0f };
        Move(Ann.Transform.Position);
        BensGame.Call(CallTarget.Others, "be of size", [25], buffered: true);
        // The string has to name the same seat that First() found above, as the next wait compares
        // Ben with that seat's sitter.
        BensGame.Call(CallTarget.All, "have things", [new[] { $"{bench} 0" }], buffered: true);
        await Until(() => seat.Sitter == Ben && Ben.Get<Growing>()!.Size == 25);
        int frames = 0;
        // Ben keeps reporting the very spot where Ann stands, for 201 checks. The lower bound of
        // 0.25 afterwards thus shows that his seat, not his reported position, decides where he is
        // drawn.
        await Until(() =>
        {
            Move(Ann.Transform.Position);
            return ++frames > 200;
        });
        Assert.InRange(Vector3.Distance(Ben.Transform.Position, Ann.Transform.Position), 0.25f, 0.5f);
    }

    [Fact]
    public async Task A_hidden_players_seat_stays_taken_until_they_leave()
    {
        await Meet(MeadowMap);
        var seat = World.All<Seat>().First(static s => s.IsFree && s.Object.Tag == AllStaticMemberVariable.Tag.SCHOOL_CHAIR);
        Move(seat.Transform.Position);
        await Until(() => Vector3.Distance(Ben.Transform.Position, seat.Transform.Position) < 1f);
        BensGame.Call(CallTarget.All, "have things", [new[] { MapThings.NameOf(seat.Object.Name, seat.Transform.Position) }], buffered: true);
        await Until(() => seat.Sitter == Ben);
        await Hide();
        await Until(() => World.All<Avatar>().Count == 1);
        // This leaves time for a seat that is wrongly given up after the avatar has gone.
        World.Run(1f);
        Assert.False(seat.IsFree);
        await Hide(false);
        await Until(() => World.All<Avatar>().Count == 2 && seat.Sitter == Ben);
        // Ben is hidden again before he leaves, so the seat must come free although no avatar of
        // his is there to get up.
        await Hide();
        BensGame.Leave();
        await Until(() => seat.IsFree);
    }

    [Fact]
    public async Task A_player_on_a_loose_bench_that_is_carried_off_gets_up_where_they_sat_down()
    {
        await Meet(MeadowMap, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.Loose] = true }));
        var ground = World.First<BuildingGround>()!;
        var thing = ground.Place(ThingKind.Find("bench")!, ground.Transform.Position, Quaternion.Identity)!;
        await Until(() => ground.ObjectOf(thing.Id) is not null);
        var bench = ground.ObjectOf(thing.Id)!;
        // The bench has to be knocked loose and come to rest before Ann sits, or `sat` would not
        // be a steady place to compare with.
        bench.Get<LooseBrick>()!.KnockOut(default);
        World.Run(2f);
        var (seat, ann) = (bench.AllBelow<Seat>().First(), Ann.Get<Sitter>()!);
        Ann.Transform.Position = seat.Transform.Position + (seat.Transform.Forward * 0.6f);
        Assert.True(ann.SitDown(seat));
        World.Run(2f);
        var sat = Ann.Transform.Position;
        Move(sat + Vector3.UnitX);
        await Until(() => Vector3.Distance(Ben.Transform.Position, sat) < 2f);
        // Ben's game creates an object for the same thing id 20 away. Ann has to travel with the
        // bench first (more than 10), as otherwise standing up within 2 of `sat` would prove
        // nothing.
        BensGame.CreateObject(MapThings.ThingTemplate, sat + new Vector3(20f, 0f, 0f), Quaternion.Identity, [thing.Id]);
        await Until(() => Vector3.Distance(Ann.Transform.Position, sat) > 10f);
        ann.StandUp();
        World.Run(2f);
        Assert.False(ann.IsSeated);
        Assert.InRange(Vector3.Distance(Ann.Transform.Position, sat), 0f, 2f);
    }
}
