/*
 * Checks rides shared by two players: Ann's game is a full world, while Ben's is a client that
 * creates objects, sets their states and makes calls by hand. A seat is claimed with a "have
 * things" call holding the ride's room name and the seat number, such as "ride 7 1", and an empty
 * list gives it up. CallsToBen records what arrives at Ben's end. Each test first brings both
 * together with Meet, then waits with Until for things that cross the network and uses World.Run
 * for plain game time.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.GameTests.Multiplayer;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Xunit;

namespace Kobura.GameTests.Rides;

public sealed class RidingTogetherTests(RoomsFixture rooms) : GameWithBen(rooms)
{
    private const string Horse = "rides/HORSE/Brown", Cart = "rides/SHOPPING_CART/Cart";

    [Fact]
    public async Task Nobody_is_shut_in_by_a_cart_in_a_doorway()
    {
        await Meet(MeadowMap);
        var (start, way) = (Ann.Transform.Position, Ann.Transform.Forward);
        // Walls 4 m wide, centred 2.5 m to either side, leave a gap of 1 m in front of Ann, and
        // the cart is put across it.
        foreach (float side in new[] { -2.5f, 2.5f })
        {
            var wall = World.Create("Wall");
            wall.Transform.SetPositionAndRotation(start + (way * 1.5f) + (Ann.Transform.Right * side), Ann.Transform.Rotation);
            wall.Add<BoxCollider>(static c => c.Size = new Vector3(4f, 5f, 0.2f));
        }

        BensGame.CreateObject(Cart, start + (way * 1.5f), Angles.Look(Ann.Transform.Right));
        await Until(() => World.All<Carrier>().Any(static r => r.Caller is not null));
        World.Input.Press(Key.W);
        World.Run(1.5f);
        // The cart must first hold her up before the wall line at 1.5 m; walking on for 4 s more
        // must then bring her past it.
        Assert.InRange(Vector3.Dot(Ann.Transform.Position - start, way), 0.5f, 1.5f);
        World.Run(4f);
        World.Input.Release(Key.W);
        Assert.InRange(Vector3.Dot(Ann.Transform.Position - start, way), 2.5f, 20f);
    }

    [Fact]
    public async Task Nobody_is_lifted_by_a_cart_from_below()
    {
        await Meet(MeadowMap);
        var start = Ann.Transform.Position;
        var cart = BensGame.CreateObject(Cart, start - (Vector3.UnitY * 1.3f), Quaternion.Identity)!;
        await Until(() => World.All<Carrier>().Any(static r => r.Caller is not null));
        float gone = 0f, highest = 0f;
        // Until repeats its condition, so it serves as a loop here: the cart rises 0.02 m each
        // time, from 1.3 m below Ann's start to about 2.7 m above it, passing right through her
        // place.
        await Until(() =>
        {
            BensGame.SetState(cart, start + (Vector3.UnitY * ((gone += 0.02f) - 1.3f)), Quaternion.Identity);
            // The highest point is kept, because Ann could be lifted and have dropped again by the
            // end.
            highest = MathF.Max(highest, Ann.Transform.Position.Y - start.Y);
            return gone > 4f;
        });
        Assert.InRange(highest, 0f, 0.1f);
    }

    [Fact]
    public async Task A_ride_parked_at_a_stable_keeps_nobody_from_calling_one()
    {
        await Meet(MeadowMap);
        // Horse and stable share this one spot, so both compete to be what Ann is facing; the
        // stable has to win.
        var place = Ann.Transform.Position + (Ann.Transform.Forward * 1.5f);
        BensGame.CreateObject(Horse, place, Quaternion.Identity);
        await Until(() => World.First<Horse>() is not null);
        var stable = World.Spawn("rides/stable", place, Angles.Look(-Ann.Transform.Forward));
        World.First<FollowCamera>()!.GoBehind(Ann.Transform);
        World.Run(2f);
        Assert.Same(stable, World.First<DialogueReader>()!.Target);
        Assert.True(ActionMenu.Instance.Shows("Call a ride"));
    }

    [Fact]
    public async Task A_tiny_player_on_a_sunken_cart_is_not_under_others()
    {
        await Meet(MeadowMap);
        BensGame.Call(CallTarget.Others, "be of size", [25], buffered: true);
        var cart = BensGame.CreateObject(Cart, Ben.Transform.Position, Quaternion.Identity)!;
        // Both the size and the cart must have arrived before Ben claims the seat, or the claim
        // would name a ride Ann's game does not know yet.
        await Until(() => Ben.Get<Growing>()!.Size == 25 && World.All<Carrier>().Any(static c => c.Caller is not null));
        BensGame.Call(CallTarget.All, "have things", [new[] { $"ride {cart.Id} 0" }], buffered: true);
        await Until(() => Ben.Get<Rider>()!.Saddle is not null);
        World.Run(1f);
        // The offset from cart to seated Ben. Taking it from Ann's position below puts Ben exactly
        // where she stands; this holds as long as the cart keeps the same rotation.
        var seat = Ben.Transform.Position - cart.LatestState.Position;
        int frames = 0;
        await Until(() =>
        {
            BensGame.SetState(cart, Ann.Transform.Position - seat, Quaternion.Identity);
            // The state is repeated for about 200 checks, so that a late dismount or push would
            // show.
            return ++frames > 200;
        });
        Assert.NotNull(Ben.Get<Rider>()!.Saddle);
        // Ben must stay seated, yet end up a little apart from Ann instead of inside her.
        Assert.InRange(Vector3.Distance(Ben.Transform.Position, Ann.Transform.Position), 0.25f, 0.5f);
    }

    [Fact]
    public async Task A_player_who_hides_the_rider_before_them_gets_off()
    {
        await Meet(MeadowMap);
        var horse = BensGame.CreateObject(Horse, Ann.Transform.Position + new Vector3(2f, 0f, 1f), Quaternion.Identity)!;
        BensGame.Call(CallTarget.All, "have things", [new[] { $"ride {horse.Id} 0" }], buffered: true);
        await Until(() => World.First<Horse>() is { } h && Ben.Get<Rider>()!.Saddle == h.Saddles[0]);
        Assert.True(Ann.Get<Rider>()!.GetOn(World.First<Horse>()!.Saddles[1]));
        World.Run(1f);
        // Nothing here tells Ann to get off. Hiding the rider in front has to empty her saddle by
        // itself.
        await Hide();
        World.Run(1f);
        Assert.Null(Ann.Get<Rider>()!.Saddle);
    }

    [Fact]
    public async Task A_player_steers_the_horse_they_called_and_others_may_sit_behind()
    {
        await Meet(MeadowMap);
        var (ride, rider) = (Call("HORSE"), Ann.Get<Rider>()!);
        // Turned to match Ann before she mounts.
        ride.Transform.Rotation = Ann.Transform.Rotation;
        Assert.True(rider.GetOn(ride.Saddles[0]));
        World.Run(1f);
        var start = ride.Transform.Position;
        World.Input.Press(Key.W);
        await Until(() => Vector3.Distance(start, ride.Transform.Position) > 6f);
        Assert.InRange(Vector3.Distance(Ann.Transform.Position, ride.Saddles[0].Transform.Position), 0f, 0.3f);

        // Looks at the copy in Ben's client, which shows that the movement was sent and did not
        // just happen in Ann's world.
        await Until(() => BensGame.Objects.Values.Any(o => o.Template == Horse && Vector3.Distance(start, o.LatestState.Position) > 5f));
        await Until(() => CallsToBen.Exists(c => c.Name == "have things" && ((string[])c.Arguments[0]!).Any(static n => n.StartsWith("ride ", StringComparison.Ordinal))));
        World.Input.Release(Key.W);

        // Ann's claim on the front seat, taken from the last call so that the ride's number need
        // not be known. Single also proves that she holds nothing else.
        string name = ((string[])CallsToBen.Last(static c => c.Name == "have things").Arguments[0]!).Single();
        // Ben claims the seat Ann sits in; she must still have it at the end.
        BensGame.Call(CallTarget.All, "have things", [new[] { name }], buffered: true);
        // The same claim is made twice. In the first round no seat has been offered and Ben must
        // stay off; the offer at the end of that round makes the second claim succeed.
        for (int offers = 0; offers < 2; offers++)
        {
            int heard = CallsToBen.Count;
            // Swaps the last digit for the seat behind: "ride 7 0" becomes "ride 7 1". This works
            // for seat numbers of one digit.
            BensGame.Call(CallTarget.All, "have things", [new[] { name[..^1] + "1" }], buffered: true);
            // A call to everybody also comes back to Ben, so a grown list shows that the claim has
            // passed through the room.
            await Until(() => CallsToBen.Count > heard);
            World.Run(2f);
            Assert.Equal(offers == 0 ? null : ride.Saddles[1], Ben.Get<Rider>()!.Saddle);
            World.Do(new OfferSeat(Ben.Get<NetView>()!.Id, 1));
        }

        World.Run(1f);
        Assert.Equal(ride.Saddles[0], rider.Saddle);
        Assert.Equal(ride, rider.SteeredRide);
        Assert.InRange(Vector3.Distance(Ben.Transform.Position, ride.Saddles[1].Transform.Position), 0f, 0.5f);

        // Putting things down also ends a ride. Afterwards Ann must stand on the ground beside the
        // horse with her body switched on again.
        Ann.Get<Hands>()!.PutDown();
        World.Run(0.5f);
        Assert.Null(rider.Saddle);
        Assert.InRange(Ann.Transform.Position.Y, -0.2f, 0.2f);
        Assert.InRange(Vector3.Distance(Ann.Transform.Position, ride.Transform.Position), 0.5f, 2f);
        Assert.True(Ann.Get<CharacterBody>()!.Enabled);
    }

    [Fact]
    public async Task Nobody_steers_anothers_horse_and_its_passenger_stands_when_it_disappears()
    {
        await Meet(MeadowMap);
        List<string> read = [];
        World.Interface.Noticed += read.Add;
        var horse = BensGame.CreateObject(Horse, Ann.Transform.Position + new Vector3(2f, 0f, 1f), Quaternion.Identity)!;
        BensGame.Call(CallTarget.All, "have things", [new[] { $"ride {horse.Id} 0" }], buffered: true);
        await Until(() => World.First<Horse>() is { } h && Ben.Get<Rider>()!.Saddle == h.Saddles[0]);
        var bens = World.First<Horse>()!;
        Assert.False(bens.IsOwn);
        // Refused because the horse is Ben's and he sits there; the seat behind is open to her
        // further down.
        Assert.False(Ann.Get<Rider>()!.GetOn(bens.Saddles[0]));

        BensGame.Call(CallTarget.All, "have things", [Array.Empty<string>()], buffered: true);
        await Until(() => Ben.Get<Rider>()!.Saddle is null);
        // The whole list is compared, so a doubled notice or a wrong order fails as well.
        Assert.Equal(["\"Ben\" rides a horse", "\"Ben\" gets off the horse"], read);

        Assert.True(Ann.Get<Rider>()!.GetOn(bens.Saddles[1]));
        World.Run(1f);

        var at = horse.LatestState.Position;
        // Moves the horse a little at each check until it has real speed in Ann's world, so that
        // the jump below hits a moving ride.
        await Until(() =>
        {
            at.Z += 0.1f;
            BensGame.SetState(horse, at, Quaternion.Identity, horse.LatestState.Extra);
            return bens.Body.Velocity.Z > 1f;
        });

        var place = Ann.Transform.Position;
        // A jump of a million metres must throw the passenger off near where she was, not carry
        // her along.
        BensGame.SetState(horse, at + new Vector3(0f, 0f, 1_000_000f), Quaternion.Identity, horse.LatestState.Extra);
        await Until(() => Ann.Get<Rider>()!.Saddle is null);
        Assert.InRange(Vector3.Distance(place, Ann.Transform.Position), 0f, 4f);
        // The horse is brought back so that Ann can mount again for the second half, where it
        // vanishes.
        BensGame.SetState(horse, at, Quaternion.Identity, horse.LatestState.Extra);
        await Until(() => Vector3.Distance(bens.Transform.Position, Ann.Transform.Position) < 5f);
        World.Run(5f);
        Assert.True(Ann.Get<Rider>()!.GetOn(bens.Saddles[1]));
        World.Run(1f);
        // Ben's horse goes with him when he leaves the room. Ann must then lose her saddle and
        // come to stand on the ground.
        BensGame.Leave();
        await Until(() => World.First<Horse>() is null);
        World.Run(1.5f);
        Assert.Null(Ann.Get<Rider>()!.Saddle);
        Assert.True(Ann.Get<CharacterBody>()!.OnGround);
    }

    [Fact]
    public async Task A_horse_of_the_map_is_moved_by_whoever_sits_in_front()
    {
        await Meet(MeadowMap);
        // Spawned in Ann's world alone; no client has called it.
        var horse = World.Spawn("Car Items/HORSE_PLUS_AI", Ann.Transform.Position + new Vector3(1.5f, 0f, 0f)).Get<Horse>()!;
        World.Run(0.3f);
        var start = horse.Transform.Position;
        Assert.True(Ann.Get<Rider>()!.GetOn(horse.Saddles[0]));
        World.Run(0.6f);
        World.Input.Press(Key.W);
        // The map's horse reaches Ben as a "room/thing" object once Ann rides it, and that object
        // has to move more than 4 m.
        await Until(() => BensGame.Objects.Values.Any(o => o.Template == "room/thing" && Vector3.Distance(start, o.LatestState.Position) > 4f));
        World.Input.Release(Key.W);
    }

    [Fact]
    public async Task Nobody_takes_the_front_seat_of_a_ride_that_others_have_called()
    {
        await Meet(MeadowMap);
        var horse = Call("HORSE");
        // The room name lacks the seat number, which is why " 0" is added for the claim.
        string name = horse.Object.Get<RoomName>()!.Name;
        BensGame.Call(CallTarget.All, "have things", [new[] { name + " 0" }], buffered: true);
        // Waits for Ben's own call to come back, so that his claim is really in before Ann tries
        // the seat.
        await Until(() => CallsToBen.Exists(static c => c.Name == "have things" && c.Sender.Name == "Ben"));
        World.Run(1f);
        Assert.True(Ann.Get<Rider>()!.GetOn(horse.Saddles[0]));
        World.Run(1f);
        Assert.Equal(horse, Ann.Get<Rider>()!.SteeredRide);
    }

    [Fact]
    public async Task A_friend_gets_the_seat_offered_to_them_even_if_the_ride_has_set_off()
    {
        await Meet(MeadowMap);
        var horse = Call("HORSE");
        World.Do(new OfferSeat(Ben.Get<NetView>()!.Id, 1));
        await Until(() => CallsToBen.Exists(static c => c.Name == "offer seat"));
        // Ben is moved instead of the horse; the 12 m gap is the same as if the ride had set off
        // without him.
        Move(horse.Transform.Position + new Vector3(0f, 0f, 12f));
        await Until(() => Vector3.Distance(Ben.Transform.Position, horse.Transform.Position) > 11f);
        // The earlier offer must outweigh the distance when he claims the seat.
        BensGame.Call(CallTarget.All, "have things", [new[] { horse.Object.Get<RoomName>()!.Name + " 1" }], buffered: true);
        await Until(() => Ben.Get<Rider>()!.Saddle == horse.Saddles[1]);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Another_game_cannot_move_a_ride_under_its_rider(bool isCalled)
    {
        await Meet(MeadowMap);
        // Covers a ride that Ann called and one that belongs to the map, as they reach the room in
        // different ways.
        var horse = isCalled ? (Kobura.Game.Rides.Horse)Call("HORSE") : World.Spawn("Car Items/HORSE_PLUS_AI", Ann.Transform.Position + new Vector3(1.5f, 0f, 0f)).Get<Horse>()!;
        World.Run(0.3f);
        Assert.True(Ann.Get<Rider>()!.GetOn(horse.Saddles[0]));
        // The claim must have reached Ben first, so that his object below comes after Ann is known
        // as the rider.
        await Until(() => CallsToBen.Exists(static c => c.Name == "have things" && ((string[])c.Arguments[0]!).Length > 0));
        World.Run(1f);
        var place = horse.Transform.Position;
        // Ben's object carries the name of Ann's horse and a place 9 m aside and 30 m up. If her
        // game obeyed it, the horse would leave the 2 m allowed below.
        var bens = BensGame.CreateObject("room/thing", place + new Vector3(9f, 30f, 0f), Quaternion.Identity, [horse.Object.Get<RoomName>()!.Name])!;
        // Without this wait the check could pass merely because the object had not arrived.
        await Until(() => World.Room!.Objects.ContainsKey(bens.Id));
        World.Run(1f);
        Assert.InRange(Vector3.Distance(horse.Transform.Position, place), 0f, 2f);

        // Ann's player must own something besides her avatar in Ben's client, so her side still
        // speaks for the ride.
        await Until(() => BensGame.Objects.Values.Any(o => o.OwnerNumber == Avatar.Own(World)!.PlayerNumber && o.Template != AvatarTemplate.Name));
    }

    [Fact]
    public async Task The_owner_of_a_ride_chooses_the_seat_of_a_friend_who_has_agreed()
    {
        await Meet(MeadowMap);
        // "MINE" needs a ride that Ann has called and "YOURS" one of Ben's, so the answers change
        // as the rides appear.
        Assert.False(CanAsk("MINE"));
        Call("CENTIPEDE");
        Assert.True(CanAsk("MINE"));
        Assert.False(CanAsk("YOURS"));
        Agree("MINE");
        var rows = ActionMenu.Instance.Bar.List.Entries;
        Assert.Equal(8, rows.Count);
        // The row's index is one below the seat: row 4 offers seat 5. Using it also closes the
        // list.
        rows[4].Use();
        Assert.False(ActionMenu.Instance.IsListOpen);
        await Until(() => CallsToBen.Exists(static c => c.Name == "offer seat" && (int)c.Arguments[1]! == 5));

        // Cleared so that the offer made above cannot satisfy the wait below.
        CallsToBen.Clear();
        Agree("MINE");
        // Nobody picks a row here. After 11 s the list must have closed and an offer must have
        // gone out on its own.
        World.Run(11f);
        Assert.False(ActionMenu.Instance.IsListOpen);
        await Until(() => CallsToBen.Exists(static c => c.Name == "offer seat"));

        var bens = BensGame.CreateObject("rides/CENTIPEDE/CentipedeGreen", Ann.Transform.Position + new Vector3(2f, 0f, 1f), Quaternion.Identity)!;
        await Until(() => World.All<Centipede>().Count == 2 && CanAsk("YOURS"));
        void Offer() => BensGame.Call(CallTarget.All, "offer seat", [Ann.Get<NetView>()!.Id, 4]);
        // Offered before Ann has agreed, so it must not seat her. The same offer after Agree does.
        Offer();
        World.Run(1f);
        Assert.Null(Ann.Get<Rider>()!.Saddle);
        Agree("YOURS");
        Offer();
        await Until(() => Ann.Get<Rider>()!.Saddle is { Number: 4 });
        Assert.Equal($"ride {bens.Id}", Ann.Get<Rider>()!.Carrier!.Object.Get<RoomName>()!.Name);
    }

    [Fact]
    public async Task Latecomers_hear_of_each_seat_that_was_offered()
    {
        await Meet(MeadowMap);
        string room = BensGame.Room!.Name;
        // A third player is needed, since the two offers go to different people and both must be
        // kept.
        var cleo = await Another("Cleo");
        cleo.Join(room);
        await Until(() => cleo.Room is not null);
        int cleos = cleo.CreateObject(AvatarTemplate.Name, Vector3.Zero, Quaternion.Identity)!.Id;
        await Until(() => World.All<Avatar>().Count == 3);
        Call("CENTIPEDE");
        World.Do(new OfferSeat(Ben.Get<NetView>()!.Id, 1));
        World.Do(new OfferSeat(cleos, 2));
        // Ben hearing both shows that they have passed through the room before Dan joins.
        await Until(() => CallsToBen.Count(static c => c.Name == "offer seat") == 2);

        var dan = await Another("Dan");
        List<int> seats = [];
        // Attached before joining, because the kept calls may arrive as soon as Dan is in.
        dan.Called += c => seats.AddRange(c.Name == "offer seat" ? [(int)c.Arguments[1]!] : []);
        dan.Join(room);
        await Until(() => seats.Count == 2);
        Assert.Equal([1, 2], seats);
    }

    [Fact]
    public async Task The_riders_game_tells_whom_a_dragon_bites()
    {
        await Meet(MeadowMap);
        List<string> read = [];
        World.Interface.Noticed += read.Add;
        var dragon = BensGame.CreateObject("rides/DRAGON/DragonGreen", Ann.Transform.Position + new Vector3(2f, 0f, 1f), Quaternion.Identity)!;
        BensGame.Call(CallTarget.All, "have things", [new[] { $"ride {dragon.Id} 0" }], buffered: true);
        await Until(() => World.First<Dragon>() is { } d && Ben.Get<Rider>()!.Saddle == d.Saddles[0]);
        // Eating alone must not produce the notice, even with Ann close by. It takes the bite call
        // that names her player number.
        BensGame.Call(CallTarget.All, "dragon does", [dragon.Id, "eat"]);
        World.Run(2f);
        Assert.DoesNotContain(read, static r => r.Contains("nibbled"));
        BensGame.Call(CallTarget.All, "dragon bites", [dragon.Id, Avatar.Own(World)!.PlayerNumber]);
        await Until(() => read.Contains("The dragon of \"Ben\" has nibbled at you"));
    }

    [Fact]
    public async Task A_passenger_stays_on_after_the_connection_was_stuck()
    {
        await Meet(MeadowMap);
        var horse = BensGame.CreateObject(Horse, Ann.Transform.Position + new Vector3(2f, 0f, 1f), Quaternion.Identity)!;
        await Until(() => World.First<Horse>() is not null);
        Assert.True(Ann.Get<Rider>()!.GetOn(World.First<Horse>()!.Saddles[1]));
        World.Run(1f);
        // The start time is also the last time used by Go, which moves the horse by speed times
        // the seconds passed since then.
        var (at, start) = (horse.LatestState.Position, World.Room!.ServerSeconds);
        double last = start;

        // Ann's game stands still for a moment, while the horse goes on.
        for (int i = 0; i < 25; i++)
        {
            Go(20f);
            // Ben's client is polled and the clock moved on while Ann's world is not stepped, so
            // states pile up for her. At 20 m a second, a turn of 0.1 s makes about 2 m.
            BensGame.Poll();
            await Task.Delay(20, TestContext.Current.CancellationToken);
            Rooms.Time.Pass(0.1f);
        }

        World.Run(0.2f);
        // After 0.2 s the horse may trail the newest state by up to 20 m, but this large catch-up
        // must not be taken for a jump that throws Ann off.
        Assert.InRange(World.First<Horse>()!.Transform.Position.Z, at.Z - 20f, at.Z);
        Assert.NotNull(Ann.Get<Rider>()!.Saddle);

        bool Go(float speed)
        {
            double now = World.Room!.ServerSeconds;
            at.Z += speed * (float)(now - last);
            last = now;
            BensGame.SetState(horse, at, Quaternion.Identity, horse.LatestState.Extra);
            return true;
        }
    }

    /// <param name="ride">Template of Ann's ride; empty if Ben carries her.</param>
    /// <param name="ahead">Where the ride or Ben stands at first: metres from the middle of the closed room; null for beside Ann.</param>
    [Theory]
    [InlineData(Horse, 1, null)]
    [InlineData("", 0, null)]
    [InlineData(Horse, 1, 0f)]
    [InlineData("", 0, 0f)]
    [InlineData("rides/CENTIPEDE/CentipedeGreen", 6, 4.6f)]
    public async Task A_player_taken_through_a_wall_by_another_game_is_not_shut_in(string ride, int seat, float? ahead)
    {
        await Meet(MeadowMap);
        var start = Ann.Transform.Position;
        var middle = start + new Vector3(0f, 0f, 12f);
        // Four walls and a roof around a point 12 m from Ann. The walls stand 3 m from the middle
        // and are 0.4 m thick, so they overlap at the corners and leave no way out.
        foreach (var (at, size) in (ReadOnlySpan<(Vector3, Vector3)>)[
            (new(3f, 2f, 0f), new(0.4f, 4f, 6.4f)), (new(-3f, 2f, 0f), new(0.4f, 4f, 6.4f)),
            (new(0f, 2f, 3f), new(6.4f, 4f, 0.4f)), (new(0f, 2f, -3f), new(6.4f, 4f, 0.4f)), (new(0f, 4f, 0f), new(6.4f, 0.4f, 6.4f))])
        {
            var wall = World.Create("Wall");
            wall.Transform.Position = middle + at;
            wall.Add<BoxCollider>(c => c.Size = size);
        }

        World.Run(5f);
        // Proves that the room is really closed; with an open path the test would show nothing.
        Assert.NotEqual(NavPathState.Complete, World.Get<Navigation>().FindPath(middle, start, []));
        // Whatever Ben's client moves: his own avatar when he carries Ann, otherwise the ride.
        var (led, carry) = (BensAvatar, Doors.All<Invitation>().First(static i => i.Key == "CARRY"));
        var accord = new Accord(carry, Ann.Get<Avatar>()!, Ben.Get<Avatar>()!, IsMine: false, "BACK", 1);
        // The centipede stands 4.6 m past the middle, because Ann sits far back on seat 6 and it
        // is she who has to be in the room.
        var to = middle + new Vector3(0f, 0f, ahead ?? 0f);
        if (ride.Length > 0)
        {
            // With no distance given, the ride starts beside Ann and takes her through the wall;
            // otherwise it is already at its goal and she is taken in by mounting.
            led = BensGame.CreateObject(ride, ahead is null ? start + new Vector3(1.5f, 0f, 1f) : to, Quaternion.Identity)!;
            await Until(() => World.All<Ride>().Count > 0);
            Assert.True(Ann.Get<Rider>()!.GetOn(World.All<Ride>()[0].Saddles[seat]));
        }
        else
        {
            if (ahead is not null)
            {
                // Ben has to be inside before the carrying begins, so that its start alone brings
                // Ann through the wall.
                Move(middle);
                await Until(() => Vector3.Distance(Ben.Transform.Position, middle) < 0.1f);
            }

            carry.Begins(accord);
        }

        World.Run(1f);
        var (now, from) = (World.Room!.ServerSeconds, led.LatestState.Position);
        await Until(() =>
        {
            // Spreads the way over 2 s: after 0.5 s a quarter is done, and from 2 s on it stays at
            // 1. If start and goal are the same, nothing moves.
            float part = Math.Min(1f, (float)(World.Room!.ServerSeconds - now) / 2f);
            BensGame.SetState(led, Vector3.Lerp(from, to, part), Quaternion.Identity, led.LatestState.Extra);
            // Height is left out because Ann sits on a saddle or a back, above the floor.
            return Vector3.Distance(Ann.Transform.Position with { Y = 0f }, middle with { Y = 0f }) < 0.6f;
        });
        if (ride.Length > 0)
        {
            Ann.Get<Hands>()!.PutDown();
        }
        else
        {
            carry.Ends!(accord);
        }

        World.Run(1f);
        // Once let go she must be back near where she started, outside the walls.
        Assert.InRange(Vector3.Distance(Ann.Transform.Position, start), 0f, 1f);
    }

    private static Invitation RideInvitation => Doors.All<Invitation>().First(static i => i.Key == "RIDE");

    /// <summary>
    /// WhyNot gives a reason against asking, so null means that the option is open.
    /// </summary>
    private bool CanAsk(string option) => RideInvitation.WhyNot(Ann.Get<Avatar>()!, Ben.Get<Avatar>()!, option) is null;

    /// <summary>As if Ann had asked and Ben had said yes.</summary>
    private void Agree(string option)
    {
        var ride = RideInvitation;
        ride.Begins(new Accord(ride, Ann.Get<Avatar>()!, Ben.Get<Avatar>()!, IsMine: true, option, 1));
    }

    private Ride Call(string kind)
    {
        // Takes the kind's usual coat. An unknown kind, or a call that yields no ride, ends the
        // test with an exception.
        var it = RideKind.All.First(k => k.Key == kind);
        return Ann.Get<RideCaller>()!.Call(it, it.Coats.First(c => c.Key == it.UsualCoatKey))!.Get<Ride>()!;
    }
}
