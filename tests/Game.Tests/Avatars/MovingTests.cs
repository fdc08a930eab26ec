/*
 * Checks how an avatar and its camera move under held keys: walking, running, crawling, swimming,
 * flying, going round a small planet, and regaining control after an interruption. Two scenes made
 * of plain boxes and a sphere give known distances, and the expected numbers in the tests follow
 * from the sizes in BuildYard and BuildPlanet. The constructor registers both scenes before it
 * makes the fixture and then enters the yard. Tests place the body with Put, hold keys through
 * Hold or Tap, which run the world meanwhile, and compare positions afterwards.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Avatars;

public sealed class MovingTests : IDisposable
{
    /// <summary>
    /// One step is 0.02 s. Speeds and distances are measured with this step, except where a test
    /// compares frame rates.
    /// </summary>
    private const float FrameSeconds = 1f / 50f;

    private readonly GameFixture _game;

    public MovingTests()
    {
        var catalogue = GameComposition.Catalogue();
        catalogue.AddScene("yard", BuildYard);
        catalogue.AddScene("planet", BuildPlanet);
        _game = new GameFixture(catalogue);
        Enter();
    }

    private World World => _game.World;

    private Input Input => _game.World.Input;

    private static Transform Body => Avatar.Own(GameState.World)!.Transform;

    private static ThirdPersonCharacter Person => UIOptions.Instance.thirdPersonCharacter!;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The diagonal case expects the same 1.5 m/s as straight ahead: two keys must not add up to
    /// 1.5 times the root of 2, about 2.1 m/s.
    /// </summary>
    [Theory]
    [InlineData(1.5f, Key.W)]
    [InlineData(1.5f, Key.W, Key.D)]
    [InlineData(4.9f, Key.W, Key.LeftShift)]
    public void The_avatar_sets_off_in_the_same_frame_and_comes_up_to_speed(float speed, params Key[] keys)
    {
        var from = Body.Position;
        Press(keys);
        World.Step(FrameSeconds);
        World.Step(FrameSeconds);
        Assert.True(Vector3.Distance(from, Body.Position) > 0.001f);
        World.Run(1f, FrameSeconds);
        Assert.Equal(speed, Person.m_Capsule!.Velocity.Length(), 0.15f);

        Release(keys);
        from = Body.Position;
        World.Run(1f, FrameSeconds);
        // The velocity has to be exactly zero in the end, while the distance covered since the
        // release shows a short run-out: neither a dead stop nor a long slide.
        Assert.Equal(Vector3.Zero, Person.m_Capsule.Velocity);
        Assert.InRange(Vector3.Distance(from, Body.Position), 0.02f, 0.9f);
    }

    [Fact]
    public void Avatar_and_view_take_the_same_way_at_12_and_at_120_pictures_a_second()
    {
        // Walk enters the yard anew for both runs, so they begin alike and differ only in the
        // length of a step: 2.5 s are about 30 steps in one and 300 in the other.
        var (few, many) = (Walk(1f / 12f), Walk(1f / 120f));
        Assert.InRange(Vector3.Distance(few.Body, many.Body), 0f, 0.3f);
        Assert.InRange(Vector3.Distance(few.Eye, many.Eye), 0f, 0.3f);

        (Vector3 Body, Vector3 Eye) Walk(float frame)
        {
            Enter();
            Press(Key.W, Key.D);
            World.Run(1f, frame);
            // Letting go of D changes the direction in mid-walk, which brings the turning of body
            // and camera into the comparison too.
            Release(Key.D);
            World.Run(1f, frame);
            Release(Key.W);
            World.Run(0.5f, frame);
            return (Body.Position, UIOptions.Instance.mainCamera1!.Transform.Position);
        }
    }

    [Fact]
    public void A_crawling_avatar_gets_through_a_tunnel_and_stands_up_only_behind_it()
    {
        // The tunnel is the box from z 6 to 9 whose underside is 0.8 m above the ground, so a
        // standing body does not fit below it.
        Put(new Vector3(0f, 0f, 4f), 0f);
        Tap(Key.C);
        Hold(4f, Key.W);
        Assert.InRange(Body.Position.Z, 6f, 8.5f);
        // Still under the box, the key for standing up must have no effect. Without this rule the
        // body would be pushed into the ceiling.
        Tap(Key.C);
        Assert.True(Person.m_Crawling);

        Hold(4f, Key.W);
        Tap(Key.C);
        World.Run(1f, FrameSeconds);
        Assert.False(Person.m_Crawling);
        Assert.True(Person.canStandUp());
    }

    [Fact]
    public void An_avatar_slips_past_a_door_post_but_not_through_a_wall()
    {
        // The wall ends at x -10.1. The body's middle is 0.05 m beyond that, so its side still
        // catches the edge and has to be led round it.
        Put(new Vector3(-10.05f, 0f, 4f), 0f);
        Hold(4f, Key.W);
        Assert.True(Body.Position.Z > 7f);

        Put(new Vector3(-11.5f, 0f, 4f), 0f);
        Hold(4f, Key.W);
        // Here the wall is straight ahead. Its face is at z 5, and the body's middle stops about
        // 0.2 m before it.
        Assert.Equal(4.8f, Body.Position.Z, 0.1f);
    }

    [Fact]
    public void An_avatar_in_the_water_swims_and_climbs_out_over_the_bank()
    {
        Put(new Vector3(20f, 0.3f, 0f), 0f);
        World.Run(2f, FrameSeconds);
        Assert.True(Person.m_Swimming);
        // The water's surface is at -1, the upper side of the trigger box, and the position of a
        // swimmer is 0.58 m below it. The bed at -3 is too deep to stand on.
        Assert.Equal(-1f - 0.58f, Body.Position.Y, 0.1f);

        // The bank begins at z 5 with its top at 0, so the swimmer has to get up a full metre from
        // the surface and end on firm ground.
        Hold(6f, Key.W);
        Assert.False(Person.m_Swimming);
        Assert.True(Person.m_Capsule!.OnGround);
        Assert.Equal(0f, Body.Position.Y, 0.05f);
    }

    [Fact]
    public void Flying_goes_where_the_keys_say_and_ends_on_the_ground()
    {
        Person.Object.Get<Flying>()!.Rise();
        Hold(2f, Key.Space);
        float high = Body.Position.Y;
        Assert.True(high > 5f);
        // No key is held now, so the height has to stay nearly as it was instead of sinking.
        World.Run(2f, FrameSeconds);
        Assert.Equal(high, Body.Position.Y, 1f);

        Hold(6f, Key.C);
        Assert.False(Person.m_Flying);
        Assert.Equal(0f, Body.Position.Y, 0.05f);
    }

    [Fact]
    public void A_small_planet_can_be_walked_around_with_the_feet_always_on_its_ground()
    {
        World.EnterScene("planet");
        World.Run(0.5f, FrameSeconds);
        // Keeps the up direction with the lowest Y seen so far, in other words the point farthest
        // round the planet.
        var far = Vector3.UnitY;
        Press(Key.W, Key.LeftShift);
        // Counts the way that a runner at 4.9 m/s should have covered, not the measured one. The
        // circumference is about 37.7 m and a step 0.098 m, which makes about 385 steps.
        for (float way = 0f; way < MathF.Tau * 6f; way += 4.9f * FrameSeconds)
        {
            World.Step(FrameSeconds);
            far = Body.Up.Y < far.Y ? Body.Up : far;
            // The sphere's middle is at (0, -6, 0) and its radius 6, so a distance of 6 means feet
            // on the ground, also on the underside.
            Assert.Equal(6f, Vector3.Distance(Body.Position, new(0f, -6f, 0f)), 0.1f);
        }

        // An up direction with Y below -0.95 was reached on the far side, within about 18 degrees
        // of the lowest point. Together with the return to the start this shows a whole round.
        Assert.True(far.Y < -0.95f);
        Assert.InRange(Vector3.Distance(Body.Position, Vector3.Zero), 0f, 2.5f);
    }

    [Theory]
    [InlineData("seat")]
    [InlineData("crawl")]
    [InlineData("water")]
    [InlineData("air")]
    [InlineData("energy")]
    public void The_controls_come_back_after_an_interrupted_movement(string where)
    {
        var chair = World.Find("chair")!;
        switch (where)
        {
            // Covers two interruptions: first the chair vanishes under the sitter, then the scene
            // is entered anew while sitting. The second round has to find the chair again, as the
            // first one is destroyed.
            case "seat":
                SittingColliderLogic.Instance.activateSittingLogic(chair.Transform);
                World.Run(2f, FrameSeconds);
                Assert.True(Person.isSitting());
                chair.Destroy();
                World.Run(2f, FrameSeconds);
                AssertWalks();
                Enter();
                SittingColliderLogic.Instance.activateSittingLogic(World.Find("chair")!.Transform);
                break;
            case "crawl":
                Tap(Key.C);
                break;
            case "water":
                Put(new Vector3(20f, 0.3f, 0f), 0f);
                break;
            case "energy":
                Person.getEnergyHit(1f);
                World.Run(1f, FrameSeconds);
                Assert.True(Body.Position.Y > 0.2f);
                break;
            default:
                Person.Object.Get<Flying>()!.Rise();
                break;
        }

        // Whatever was begun is under way for a second before the scene is entered anew, and
        // afterwards plain walking must work.
        World.Run(1f, FrameSeconds);
        Enter();
        AssertWalks();
    }

    [Fact]
    public void A_low_camera_near_people_does_not_look_up()
    {
        Enter();
        var view = UIOptions.Instance.mainCamera1!.Object.Get<FollowCamera>()!;
        // Pushes the look axis fully up for two seconds and returns the Y of the forward
        // direction, the sine of the angle: 0.7 is about 44 degrees upwards, 0 is level.
        float Steepest()
        {
            Input.SetAxis("PadLook.Y", 1f);
            Hold(2f);
            Input.SetAxis("PadLook.Y", 0f);
            return view.Transform.Forward.Y;
        }

        // Called for its effect alone: it brings the camera as low as it goes behind the body.
        Steepest();
        Assert.InRange(view.Transform.Position.Y - Body.Position.Y, 0.6f, 1.4f);
        view.View = CameraView.Eyes;
        Assert.InRange(Steepest(), 0.7f, 1f);

        Person.Object.Get<Crawling>()!.Toggle();
        var other = PersonBuilder.Build(World.Create("other"), new Look()).Transform;
        other.Position = Body.Position + new Vector3(1.5f, 0f, 0f);
        // With somebody 1.5 m away, the low eyes of a crawler get no higher than level. At 10.5 m
        // the limit is gone again.
        Assert.InRange(Steepest(), -0.2f, 0.01f);
        other.Position += new Vector3(9f, 0f, 0f);
        Assert.InRange(Steepest(), 0.7f, 1f);
    }

    private static IEnumerable<float> BuildYard(Scene scene)
    {
        // Takes two opposite corners and turns them into the middle and size that a collider
        // wants: heights -1 and 0 give a middle of -0.5 and a size of 1.
        void Box(Vector3 min, Vector3 max) => scene.Add("solid").Add<BoxCollider>(c => (c.Center, c.Size) = ((min + max) / 2f, max - min));
        Box(new(-30f, -1f, -30f), new(15f, 0f, 30f));
        Box(new(25f, -1f, -30f), new(50f, 0f, 30f));
        // The bank and the bed fill the gap between x 15 and 25 that the two ground boxes leave
        // open, and the swimming trigger covers the basin up to z 5.
        Box(new(15f, -4f, 5f), new(25f, 0f, 30f));
        Box(new(15f, -4f, -30f), new(25f, -3f, 5f));
        Box(new(-3f, 0.8f, 6f), new(3f, 1.5f, 9f));
        Box(new(-13f, 0f, 5f), new(-10.1f, 2f, 5.2f));
        TriggerSwimming.AddTo(scene, new(15f, -4f, -30f), new(25f, -1f, 5f));
        scene.Add("chair", new Vector3(2f, 0.45f, 0f)).Add<Seat>();
        MapEntry.AddTo(scene);
        yield return 1f;
    }

    private static IEnumerable<float> BuildPlanet(Scene scene)
    {
        var planet = scene.Add("planet", new Vector3(0f, -6f, 0f));
        planet.Add<SphereCollider>(static c => c.Radius = 6f);
        planet.Add<PlanetScript>(static p => p.Radius = 6f);
        MapEntry.AddTo(scene);
        yield return 1f;
    }

    private void Enter()
    {
        World.EnterScene("yard");
        World.Run(0.5f, FrameSeconds);
    }

    private void AssertWalks()
    {
        var from = Body.Position;
        Hold(1.5f, Key.W);
        // 1.5 s at walking speed is a little over 2 m, so 1 m leaves room for setting off but not
        // for a blocked body.
        Assert.True(Vector3.Distance(from, Body.Position) > 1f, $"the avatar hardly moved from {from}");
    }

    private void Put(Vector3 at, float yaw)
    {
        Body.SetPositionAndRotation(at, Angles.ToRotation(0f, yaw, 0f));
        // Gives the body time to settle on the ground or begin swimming before a test goes on.
        World.Run(0.2f, FrameSeconds);
    }

    private void Press(params Key[] keys) => Array.ForEach(keys, Input.Press);

    private void Release(params Key[] keys) => Array.ForEach(keys, Input.Release);

    /// <summary>
    /// Without keys this just lets time pass, which Steepest makes use of.
    /// </summary>
    private void Hold(float seconds, params Key[] keys)
    {
        Press(keys);
        World.Run(seconds, FrameSeconds);
        Release(keys);
    }

    private void Tap(Key key) => Hold(FrameSeconds, key);
}
