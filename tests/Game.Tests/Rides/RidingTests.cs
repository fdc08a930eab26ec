/*
 * Checks how rides are called, mounted, driven and left, by running a simulated world for some
 * seconds and measuring where things end up. The constructor builds the same hall for each test
 * case: a floor, a wall in the north and a pool in one corner. Most tests go through GetOn, which
 * calls a ride, turns it towards +Z and seats the player, and then steer by the "Pad" axes or the
 * action menu. An axis keeps its value until it is set again, so a test must put it back to 0
 * before the player should stand still. Expected values are ranges, since motion depends on
 * simulated steps.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Stage;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Rides;

public sealed class RidingTests : IDisposable
{
    /// <summary>Metres from the middle of the hall to its wall.</summary>
    private const float Wall = 34f;

    /// <summary>
    /// Field initializers run before the constructor's body, which already needs the world.
    /// </summary>
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public RidingTests()
    {
        // In edition QZ players first have to earn dragons.
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.VW;
        World.Catalogue.AddScene("hall", static scene =>
        {
            // The top of the floor is at height 0 and it reaches 45 m from the middle to each
            // side; tests rely on both numbers.
            scene.Add("Floor").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(90f, 1f, 90f)));
            // The box is 1 m thick, so its centre lies half a metre behind Wall and its near face
            // exactly at Wall.
            scene.Add("Wall").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, 15f, Wall + 0.5f), new Vector3(90f, 30f, 1f)));
            // Two opposite corners of the water: it spans x -42 to -16 and z -32 to -8, with its
            // top at 2.2.
            TriggerSwimming.AddTo(scene, new Vector3(-42f, -1f, -32f), new Vector3(-16f, 2.2f, -8f));
            MapEntry.AddTo(scene);
            return [];
        });
        World.EnterScene("hall");
        World.Run(0.5f);
    }

    private World World => _game.World;

    /// <summary>
    /// Looks the avatar up at each use instead of keeping a reference.
    /// </summary>
    private SceneObject Own => Avatar.Own(World)!.Object;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("HORSE", 2)]
    [InlineData("CENTIPEDE", 9)]
    [InlineData("DRAGON", 3)]
    [InlineData("CAR", 2)]
    public void Each_ride_goes_where_its_driver_wants_and_never_through_a_wall(string kind, int seats)
    {
        var ride = GetOn(kind);
        Assert.Equal(seats, ride.Saddles.Count);
        World.Input.SetAxis("Pad.Y", 1f);
        World.Run(3f);
        Assert.InRange(ride.Transform.Position.Z, 6f, Wall);
        // The driver must have travelled along with the first saddle and not been left behind.
        Assert.InRange(Vector3.Distance(Own.Transform.Position, ride.Saddles[0].Transform.Position), 0f, 0.6f);
        World.Run(12f);
        // After 15 seconds the ride must have reached the wall's neighbourhood, yet keep half its
        // HalfLength away: with a HalfLength of 2 it may be at z 33 at most.
        Assert.InRange(ride.Transform.Position.Z, 25f, Wall - (ride.HalfLength * 0.5f));

        World.Input.SetAxis("Pad.Y", 0f);
        Own.Get<Rider>()!.GetOff();
        // Two seconds let the ride roll out; after that it may move no more than 5 cm in a second,
        // and its animators must show hardly any pace.
        World.Run(2f);
        var place = ride.Transform.Position;
        World.Run(1f);
        Assert.InRange(Vector3.Distance(place, ride.Transform.Position), 0f, 0.05f);
        Assert.All(ride.Object.AllBelow<Animator>(), static a => Assert.InRange(a.GetFloat(PaceMeter.Pace), 0f, 0.1f));
        Assert.Equal(CameraView.Shoulder, UIOptions.Instance.mainCamera1!.Object.Get<FollowCamera>()!.View);
    }

    [Fact]
    public void A_car_can_be_driven_by_the_buttons_of_the_action_menu_alone()
    {
        var car = GetOn("CAR");
        Press("V4", "V4", "V4");
        World.Run(2f);
        Assert.InRange(car.Transform.Position.Z, 1f, Wall);
        // A signed angle from +Z, so that a turn to the left is negative and one to the right
        // positive.
        float Heading() => Angles.Difference(0f, car.Transform.WorldAngles.Y);
        Press("V1");
        World.Run(1f);
        Assert.InRange(Heading(), -60f, -3f);
        // The first V3 only takes back the turn to the left; the second one steers to the right.
        Press("V3");
        World.Run(1f);
        Press("V3");
        World.Run(1f);
        Assert.InRange(Heading(), 3f, 60f);
        // Three presses undo the three of V4 and leave the driver seated. Only the next V2, with
        // the car slowed down, means getting off.
        Press("V2", "V2", "V2");
        World.Run(3f);
        Assert.NotNull(Own.Get<Rider>()!.Saddle);
        Press("V2");
        World.Run(0.2f);
        Assert.Null(Own.Get<Rider>()!.Saddle);

        static void Press(params ReadOnlySpan<string> buttons)
        {
            foreach (string button in buttons)
            {
                ActionMenu.Instance.Press(button);
            }
        }
    }

    [Fact]
    public void A_horse_that_slips_through_the_ground_is_back_where_it_stood()
    {
        var horse = GetOn("HORSE");
        // The horse needs a moment on firm ground first, because that is the place it must return
        // to.
        World.Run(1f);
        var stood = horse.Transform.Position;
        // Puts the horse 45 m below the floor, where it could not come back by itself.
        horse.Transform.Position = stood - (Vector3.UnitY * 45f);
        World.Run(1f);
        Assert.InRange(Vector3.Distance(stood, horse.Transform.Position), 0f, 0.5f);
    }

    [Fact]
    public void A_rider_who_leaves_a_flying_dragon_sinks_softly_and_the_dragon_lands_too()
    {
        var dragon = (Dragon)GetOn("DRAGON");
        dragon.FlyUp();
        World.Input.Press(Key.Space);
        World.Run(2.5f);
        World.Input.Release(Key.Space);
        Assert.InRange(dragon.Transform.Position.Y, 5f, 20f);
        ActionMenu.Instance.Press("CANCEL");
        World.Run(0.2f);
        Assert.Null(Own.Get<Rider>()!.Saddle);
        // Holds the lowest vertical speed, which is negative while falling. The range below proves
        // both that the rider did sink and that it was soft: a free fall from 5 m would end at
        // about -10 m/s.
        float fastest = 0f;
        Assert.True(World.RunUntil(() =>
        {
            fastest = MathF.Min(fastest, Own.Get<CharacterBody>()!.Velocity.Y);
            return Own.Get<CharacterBody>()!.OnGround;
        }));
        Assert.InRange(fastest, -3.5f, -1f);
        // The dragon has no rider now and must come down on its own.
        Assert.True(World.RunUntil(() => !dragon.IsFlying));
        Assert.InRange(dragon.Transform.Position.Y, -0.1f, 0.4f);
    }

    [Fact]
    public void A_dragon_told_to_hold_still_stays_in_the_air_until_its_rider_gets_off()
    {
        var dragon = (Dragon)GetOn("DRAGON");
        dragon.FlyUp();
        World.Input.SetAxis("Pad.Y", 1f);
        World.Run(1f);
        // The axis stays at 1 on purpose: the dragon must hold its place against a driver who
        // still pushes forward.
        dragon.IsStill = true;
        World.Run(0.1f);
        var place = dragon.Transform.Position;
        World.Run(2f);
        Assert.InRange(Vector3.Distance(place, dragon.Transform.Position), 0f, 0.05f);
        World.Input.SetAxis("Pad.Y", 0f);
        ActionMenu.Instance.Press("CANCEL");
        Assert.True(World.RunUntil(() => !dragon.IsFlying));
        // Leaves time before mounting again, since a rider who has just got off is refused.
        World.Run(5f);
        // Mounting again must find the order to hold still cleared, or the dragon would not obey
        // its next rider.
        GetOn(dragon);
        Assert.False(dragon.IsStill);
    }

    [Fact]
    public void A_centipede_that_somebody_leaves_on_top_of_a_post_comes_down()
    {
        var centipede = (Centipede)GetOn("CENTIPEDE");
        var post = World.Create("Lamp post");
        post.Add<BoxCollider>(static c => c.Size = new Vector3(0.3f, 4f, 0.3f));
        // The post is 4 m high and centred at height 2, so its top is at 4 and the centipede is
        // set down just above it.
        post.Transform.Position = new Vector3(10f, 2f, 0f);
        centipede.Transform.Position = new Vector3(10f, 4.1f, 0f);
        World.Run(1f);
        // With a rider the centipede may stay up there; it must come down only after it has been
        // left.
        Assert.InRange(centipede.Transform.Position.Y, 3.8f, 4.2f);
        Own.Get<Rider>()!.GetOff();
        World.Run(8f);
        Assert.InRange(centipede.Transform.Position.Y, -0.1f, 0.2f);
    }

    [Fact]
    public void Nobody_gets_off_onto_a_bush_beside_their_ride()
    {
        var horse = GetOn("HORSE");
        horse.Transform.SetPositionAndRotation(Vector3.Zero, Quaternion.Identity);
        var bush = World.Create("Bush");
        bush.Add<BoxCollider>(static c => c.Size = new Vector3(1f, 0.6f, 1f));
        // The bush stands on the floor, right beside the horse, and its top is at 0.6. A rider put
        // on top of it would miss the range below, which ends at 0.1.
        bush.Transform.Position = new Vector3(-1f, 0.3f, 0f);
        World.Run(0.1f);
        Own.Get<Rider>()!.GetOff();
        World.Run(0.5f);
        Assert.InRange(Own.Transform.Position.Y, -0.1f, 0.1f);
    }

    [Fact]
    public void Nobody_gets_off_into_somebody_who_stands_beside_their_ride()
    {
        var horse = GetOn("HORSE");
        var rider = Own.Get<Rider>()!;
        // This first dismount only finds out where the rider comes down. The friend is then put on
        // that very spot, so that the second dismount has to choose another.
        rider.GetOff();
        World.Run(0.1f);
        var friend = World.Create("Friend");
        friend.Add<Person>();
        friend.Transform.Position = Own.Transform.Position;
        // Waits until the rider may mount again.
        World.Run(6f);
        Assert.True(rider.GetOn(horse.Saddles[0]));
        World.Run(1f);
        rider.GetOff();
        World.Run(0.1f);
        Assert.InRange(Vector3.Distance(Own.Transform.Position, friend.Transform.Position), 0.5f, 3f);
    }

    [Fact]
    public void A_horse_finds_through_a_doorway_and_lets_its_rider_through_there()
    {
        // The walls are 10 m wide and centred at x -6 and 6, so they leave a doorway from x -1 to
        // 1 at z 4.
        foreach (float side in (float[])[-1f, 1f])
        {
            var wall = World.Create("Wall");
            wall.Add<BoxCollider>(static c => c.Size = new Vector3(10f, 3f, 0.2f));
            wall.Transform.Position = new Vector3(side * 6f, 1.5f, 4f);
        }

        var horse = GetOn("HORSE");
        // Starts 0.8 m off the middle, too close to the doorpost for a horse that only went
        // straight ahead.
        horse.Transform.SetPositionAndRotation(new Vector3(0.8f, 0f, 0f), Quaternion.Identity);
        World.Input.SetAxis("Pad.Y", 1f);
        Assert.True(World.RunUntil(() => horse.Transform.Position.Z > 7f));

        World.Input.SetAxis("Pad.Y", 0f);
        Own.Get<Rider>()!.GetOff();
        // Now the horse stands in the doorway itself, and its former rider must still get past it
        // on foot.
        horse.Transform.SetPositionAndRotation(new Vector3(0f, 0f, 4f), Quaternion.Identity);
        Own.Transform.Position = new Vector3(0f, 0.1f, 1.5f);
        World.Run(0.5f);
        World.Input.SetAxis("Pad.Y", 1f);
        Assert.True(World.RunUntil(() => Own.Transform.Position.Z > 5f));
    }

    [Fact]
    public void A_rider_who_gets_off_over_the_sea_comes_down_on_the_shore()
    {
        var dragon = (Dragon)GetOn("DRAGON");
        dragon.FlyUp();
        World.Run(1.5f);
        // At x 70 there is no floor below, as it ends at x 45. The rider must therefore be brought
        // back sideways while sinking.
        dragon.Transform.Position = new Vector3(70f, 9f, 0f);
        World.Run(0.1f);
        Own.Get<Rider>()!.GetOff();
        // The SoftLanding component is gone once the descent is over, so its absence marks the
        // moment to measure.
        Assert.True(World.RunUntil(() => Own.Get<SoftLanding>() is null));
        Assert.InRange(Own.Transform.Position.X, 35f, 45f);
        Assert.InRange(Own.Transform.Position.Y, -0.1f, 0.3f);
    }

    [Fact]
    public void A_rider_who_gets_off_among_the_clouds_is_soon_on_the_ground()
    {
        var dragon = (Dragon)GetOn("DRAGON");
        dragon.FlyUp();
        World.Run(1.5f);
        dragon.Transform.Position = new Vector3(0f, 350f, 0f);
        World.Run(0.1f);
        Own.Get<Rider>()!.GetOff();
        // At the 3.5 m/s allowed elsewhere, 350 m would take 100 seconds. The rider must thus fall
        // faster high up and still be slow near the ground.
        World.Run(32f);
        Assert.InRange(Own.Transform.Position.Y, -0.1f, 15f);
        Assert.InRange(Own.Get<CharacterBody>()!.Velocity.Y, -3f, 0.1f);
    }

    [Fact]
    public void A_centipede_bends_where_it_has_turned_and_climbs_what_stands_before_it()
    {
        var centipede = (Centipede)GetOn("CENTIPEDE");
        World.Input.SetAxis("Pad.Y", 1f);
        World.Run(2f);
        World.Input.SetAxis("Pad.X", 1f);
        World.Input.SetAxis("Pad.Y", 0f);
        World.Run(1.2f);
        Vector3 Way(int link) => centipede.Saddles[link].Transform.Forward;
        // Saddles 0 and 8 are the first and last of nine. A dot product of at most 0.9 means that
        // they point at least some 26 degrees apart, so the body is bent.
        Assert.InRange(Vector3.Dot(Way(0), Way(8)), -0.5f, 0.9f);
        World.Input.SetAxis("Pad.X", 0f);

        World.Create("Block").Add<BoxCollider>(c => c.Size = new Vector3(6f, 4f, 6f));
        var block = World.Find("Block")!;
        // The block is 6 m deep and its centre lies 4.5 m ahead, so its face is 1.5 m from the
        // centipede's position. Raised by half its height, it stands on the ground with its top at
        // about 4.
        block.Transform.Position = centipede.Transform.Position + (centipede.Transform.Forward * 4.5f) + new Vector3(0f, 2f, 0f);
        block.Transform.Rotation = centipede.Transform.Rotation;
        World.Input.SetAxis("Pad.Y", 0f);
        // Climbing may take more than one command: up to three are given, with 3 seconds each,
        // until the top is reached.
        for (int i = 0; i < 3 && centipede.Transform.Position.Y < 3.8f; i++)
        {
            centipede.ClimbUp();
            World.Run(3f);
        }

        Assert.InRange(centipede.Transform.Position.Y, 3.8f, 4.5f);

        centipede.ClimbDown();
        float fastest = 0f;
        Assert.True(World.RunUntil(() =>
        {
            fastest = MathF.Min(fastest, centipede.Body.Velocity.Y);
            return centipede.Transform.Position.Y < 0.2f;
        }));
        // Climbing down must be as gentle as a rider's descent, and the rider must stay in the
        // saddle.
        Assert.InRange(fastest, -3.5f, -1f);
        Assert.NotNull(Own.Get<Rider>()!.Saddle);
    }

    [Fact]
    public void A_new_ride_sends_the_old_one_home_and_a_car_rolls_back_from_a_wall()
    {
        var horse = GetOn("HORSE");
        Own.Get<Rider>()!.GetOff();
        // Mounting is refused right after getting off, which is why tests wait some seconds before
        // they mount again.
        Assert.False(Own.Get<Rider>()!.GetOn(horse.Saddles[0]));
        World.Run(5f);
        var car = GetOn("CAR");
        World.Run(0.1f);
        Assert.True(horse.IsDestroyed);

        Own.Get<Rider>()!.GetOff();
        World.Run(0.5f);
        var parcel = World.Spawn("loose/parcel");
        Assert.True(CallThing("SHOPPING_CART").Get<ShoppingCartItself>()!.addObject(parcel));
        World.Run(0.5f);
        // A second cart replaces the first one, but the parcel that lay in it must survive and end
        // up near the floor.
        CallThing("SHOPPING_CART");
        World.Run(2f);
        Assert.False(parcel.IsDestroyed);
        Assert.InRange(parcel.Transform.Position.Y, 0f, 1f);
        World.Run(5f);
        // The car is used again after both carts, so calling a cart must not have sent it home as
        // the car did with the horse.
        GetOn(car);
        // Sets the car 2.5 m from the wall and facing it. Driving backwards must take it away
        // without turning it round, so its forward direction has to stay near +Z.
        car.Transform.SetPositionAndRotation(new Vector3(0f, 0f, Wall - 2.5f), Quaternion.Identity);
        World.Input.SetAxis("Pad.Y", -1f);
        World.Run(3f);
        Assert.InRange(car.Transform.Position.Z, Wall - 20f, Wall - 6f);
        Assert.InRange(Vector3.Dot(car.Transform.Forward, Vector3.UnitZ), 0.95f, 1f);
    }

    [Theory]
    [InlineData("CAR")]
    [InlineData("HORSE")]
    [InlineData("DRAGON")]
    public void Nobody_walks_through_a_long_ride(string kind)
    {
        // Only calls the ride without mounting it, because the player is to walk into it from
        // behind.
        var ride = Call(kind);
        ride.Transform.SetPositionAndRotation(Vector3.Zero, Quaternion.Identity);
        Own.Transform.SetPositionAndRotation(new Vector3(0f, 0f, -4f), Quaternion.Identity);
        World.Input.SetAxis("Pad.Y", 1f);
        World.Run(2f);
        // The walker must get as far as the end of the ride and stop within half a metre of it.
        Assert.InRange(Own.Transform.Position.Z, -ride.HalfLength - 0.5f, -ride.HalfLength);
    }

    [Theory]
    [InlineData("HORSE", -29f, -9f, 1.1f)]
    [InlineData("CENTIPEDE", -39f, -31f, 0f)]
    [InlineData("CAR", -39f, -31f, 0f)]
    [InlineData("DRAGON", -39f, -31f, 0f)]
    public void A_horse_swims_where_others_stop_at_the_shore(string kind, float from, float to, float height)
    {
        var ride = GetOn(kind);
        // Starts on dry floor, 8 m before the shore at z -32 and in line with the middle of the
        // pool. The horse must get beyond z -29 and float at 1.1, while the others stay near the
        // shore at height 0.
        ride.Transform.SetPositionAndRotation(new Vector3(-29f, 0f, -40f), Quaternion.Identity);
        World.Input.SetAxis("Pad.Y", 1f);
        World.Run(6f);
        Assert.InRange(ride.Transform.Position.Z, from, to);
        Assert.InRange(ride.Transform.Position.Y, height - 0.2f, height + 0.2f);
    }

    [Fact]
    public void A_dragon_that_comes_down_over_deep_water_stays_on_top()
    {
        var dragon = (Dragon)GetOn("DRAGON");
        dragon.FlyUp();
        World.Run(1.5f);
        // This is above the middle of the pool, whose surface is at 2.2; a dragon that sank to the
        // floor would be near 0.
        dragon.Transform.Position = new Vector3(-29f, 6f, -20f);
        dragon.Land();
        World.Run(5f);
        Assert.InRange(dragon.Transform.Position.Y, 1.4f, 2.2f);
    }

    [Fact]
    public void The_players_own_horse_turns_round_on_command_and_goes_on_from_there()
    {
        var horse = (Horse)Call("HORSE");
        // Set before mounting, so that the menu's V4 turns the horse round here, whereas it speeds
        // up a car.
        horse.IsPlayersHorse = true;
        GetOn(horse);
        ActionMenu.Instance.Press("V4");
        World.Run(1f);
        Assert.InRange(horse.Transform.Forward.Z, -1f, -0.95f);
        float before = horse.Transform.Position.Z;
        World.Input.SetAxis("Pad.Y", 1f);
        World.Run(2f);
        // Pushing forward must now lead towards -Z, so the horse goes on in its new direction and
        // doesn't swing back.
        Assert.InRange(horse.Transform.Position.Z - before, -30f, -4f);
    }

    [Fact]
    public void The_chosen_gait_is_marked_and_a_jump_leaves_it_so()
    {
        var horse = (Horse)Call("HORSE");
        horse.IsPlayersHorse = true;
        GetOn(horse);
        Assert.Equal("V3", Gait());
        // Gait has itself pressed V1, so these presses act on the page which that leaves showing.
        // The mark must move to V4 and stay there through the last two presses.
        ActionMenu.Instance.Press("V4");
        ActionMenu.Instance.Press("V1");
        ActionMenu.Instance.Press("V3");
        World.Run(1f);
        Assert.Equal("V4", Gait());

        string Gait()
        {
            ActionMenu.Instance.Press("V1");
            World.Run(0.1f);
            // Single fails if no button or more than one is marked, so exactly one gait is always
            // shown as chosen.
            return Assert.Single(ActionMenu.PageButtons, b => World.Interface.Find<Button>(b)!.Selected);
        }
    }

    [Fact]
    public void A_ride_called_at_a_stable_is_mounted_there_with_the_same_key()
    {
        var stable = World.Spawn("", Own.Transform.Position + (Vector3.UnitZ * -1f));
        var prompt = Doors.All<Prompt>().First(static p => p.Key == "Stable");
        var reader = UIOptions.Instance.mainCamera1!.Object.Get<DialogueReader>()!;
        Assert.Equal("Call a ride", prompt.Label(reader, stable));
        var ride = Call("CENTIPEDE");
        // The same prompt changes with the state: it offers to call a ride, then to mount the one
        // that has come, and shows nothing once the player is seated.
        Assert.Equal("Ride", prompt.Label(reader, stable));
        prompt.Act(reader, stable);
        Assert.Equal(Own, ride.Driver);
        Assert.Empty(prompt.Label(reader, stable));
    }

    [Fact]
    public void Leaving_a_stable_closes_only_its_own_list()
    {
        var away = Own.Transform.Position;
        var stable = World.Create("Stable");
        stable.Transform.Position = away + new Vector3(0f, 0f, 6f);
        stable.Add<Stable>();
        var menu = ActionMenu.Instance;
        // First throws if the stable's list isn't open, so this also checks that the visit has
        // opened it.
        Visit(() => menu.Bar.List.Entries.First(static r => r.Text == "Horse").Use());
        Assert.False(menu.IsListOpen);
        // This time another list takes the place of the stable's own, and walking away must leave
        // it open.
        Visit(() => menu.ShowList("Another", static () => [new("Row", static () => { })]));
        Assert.True(menu.IsListOpen);

        // Stays long enough at the stable for its list to open, makes the choice there, and then
        // walks away so that the stable can close what is its own.
        void Visit(Action choose)
        {
            Own.Transform.Position = stable.Transform.Position;
            World.Run(1.5f);
            choose();
            Own.Transform.Position = away;
            World.Run(0.5f);
        }
    }

    private Ride GetOn(string kind) => GetOn(Call(kind));

    private Ride Call(string kind) => CallThing(kind).Get<Ride>()!;

    /// <summary>
    /// Calls the kind in its usual coat. The result is null if the call is refused, so this suits
    /// only kinds that the player may have in the current edition.
    /// </summary>
    private SceneObject CallThing(string kind)
    {
        var it = RideKind.All.First(k => k.Key == kind);
        return Own.Get<RideCaller>()!.Call(it, it.Coats.First(c => c.Key == it.UsualCoatKey))!;
    }

    /// <summary>
    /// Seats the player in the first saddle, the driver's, and fails the test if that is refused.
    /// It resets the rotation, so a test that needs another heading or place must set it
    /// afterwards. The pause at the end gives the camera time to turn.
    /// </summary>
    private Ride GetOn(Ride ride)
    {
        World.Run(0.2f);

        // The camera turns to the ride's direction, so that "Pad.Y" leads towards +Z.
        ride.Transform.Rotation = Quaternion.Identity;
        Assert.True(Own.Get<Rider>()!.GetOn(ride.Saddles[0]));
        World.Run(0.6f);
        return ride;
    }
}
