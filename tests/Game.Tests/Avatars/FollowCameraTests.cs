/*
 * Checks where the follow camera stands, what it shows and what it fades out, near walls, stairs,
 * doors, trees and people. The constructor builds a scene with a closed stair well around the
 * origin and open ground beside it; tests that need other obstacles add them some metres away,
 * mostly around x = 15 or 20. A test puts the avatar in place, turns the view, runs the world
 * until the camera has settled and then measures. Many measure to a point 1.3 m above the avatar's
 * feet.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Avatars;

/// <summary>The camera behind an avatar in a closed stair well and on the open ground around it.</summary>
public sealed class FollowCameraTests : IDisposable
{
    private const float FrameSeconds = 1f / 50f;

    /// <summary>
    /// Serves as the distance that the camera must keep from walls and as the upper limit for its
    /// near plane. A nearer wall or a farther plane could let the picture begin inside the wall.
    /// </summary>
    private const float WallGapMetres = 0.1f;

    /// <summary>
    /// Inner faces of the stair well, which is 4 m wide, 3.3 m high and 6 m long. BuildWell puts
    /// its walls outside these limits, so both must be changed together.
    /// </summary>
    private static readonly Vector3 WellMin = new(-2f, 0f, -3f);
    private static readonly Vector3 WellMax = new(2f, 3.3f, 3f);

    private readonly GameFixture _game;

    /// <summary>
    /// The scene is added before the fixture takes the catalogue and enters it. The half second
    /// lets the avatar and its camera appear, as the tests use both at once.
    /// </summary>
    public FollowCameraTests()
    {
        var catalogue = GameComposition.Catalogue();
        catalogue.AddScene("well", BuildWell);
        _game = new GameFixture(catalogue);
        _game.World.EnterScene("well");
        _game.World.Run(0.5f, FrameSeconds);
    }

    private static Transform Body => Avatar.Own(GameState.World)!.Transform;

    private static FollowCamera View => UIOptions.Instance.mainCamera1!.Object.Get<FollowCamera>()!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(0f, 0f, -2.7f)]
    [InlineData(-1.7f, 0f, -2.7f)]
    [InlineData(1.7f, 0f, -2.7f)]
    [InlineData(1.7f, 0.8f, 1f)]
    [InlineData(0.7f, 1.2f, 2f)]
    public void It_stays_on_the_avatars_side_of_walls_floors_and_stairs(float x, float y, float z)
    {
        Body.Position = new(x, y, z);
        // 36 turns of 10 degrees make a full circle. 36 leaps of 130 degrees reach the same 36
        // directions, but from far away each time.
        for (int turn = 0; turn < 72; turn++)
        {
            // After the small turns come leaps, as from a quickly moved mouse.
            View.Turn(turn < 36 ? 10f : 130f);
            _game.World.Run(0.8f, FrameSeconds);
            var eye = View.Transform.Position;
            // Clamp returns a point unchanged if it lies within the limits. With the gap taken
            // off, the eye may be between -1.9 and 1.9 in x, for example.
            Assert.True(Vector3.Clamp(eye, WellMin + new Vector3(WallGapMetres), WellMax - new Vector3(WallGapMetres)) == eye, $"outside at {eye}, turn {turn}");
            Assert.True(eye.Y > Step(eye) + WallGapMetres, $"under the stairs at {eye}, turn {turn}");
            var camera = View.Object.Get<Camera>()!;
            Assert.InRange(camera.NearMetres, 0f, WallGapMetres);

            // Camera.Eye may lie behind a wall, but the picture must begin inside the stair well.
            foreach (float side in (ReadOnlySpan<float>)[0.1f, 0.5f, 0.9f])
            {
                // Tests the start of the picture at its left, middle and right. Here the bare
                // inner faces are the limit, without the gap.
                var first = camera.Ray(new Vector2(side, 0.5f), 16f / 9f).Origin;
                Assert.True(Vector3.Clamp(first, WellMin, WellMax) == first, $"sees {first} from {camera.Eye}, turn {turn}");
            }
        }
    }

    [Theory]
    [InlineData(0.3f)]
    [InlineData(0.9f)]
    public void It_stays_out_of_the_leaf_of_a_closed_door(float aside)
    {
        var door = _game.World.Spawn("places/sliding-door", new(15f, 0f, 0f)).Transform;
        // The avatar stands 2 m in front of the door, once before the leaf and once, at 0.9,
        // beyond the leaf's edge at 0.7.
        Body.Position = new(15f + aside, 0f, -2f);
        for (int turn = 0; turn < 24; turn++)
        {
            View.Turn(15f);
            _game.World.Run(0.8f, FrameSeconds);
            // Expressed in the door's own space, so the limits of the leaf don't depend on where
            // the door was placed.
            var eye = door.InversePoint(View.Transform.Position);
            Assert.False(MathF.Abs(eye.X) < 0.7f && eye.Y < 2.1f && eye.Z is > -0.25f and < 0f, $"in the leaf at {eye}, turn {turn}");
        }
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(45f)]
    [InlineData(90f)]
    public void An_avatar_with_a_wall_behind_it_stays_in_sight(float turn)
    {
        // The wall's near face is at z = -0.25, a quarter of a metre behind the avatar. There is
        // no room for the camera at its usual distance.
        _game.World.Create("wall").Add<BoxCollider>(static c => (c.Center, c.Size) = (new(15f, 1.5f, -0.35f), new(20f, 3f, 0.2f)));
        // The hat is there to be measured: its opacity tells whether the avatar has been faded out
        // because the camera is too near.
        var hat = Body.Object.AddChild("hat").Add<MeshRenderer>();
        Body.Position = new(15f, 0f, 0f);
        // Turn adds to the present angle. The difference brings the view to the wanted heading
        // wherever it started.
        View.Turn(Angles.Difference(View.Transform.WorldAngles.Y, turn));
        _game.World.Run(2f, FrameSeconds);
        // x and y from 0 to 1 lie within the picture, and z is the distance ahead. So the middle
        // of the body must be in the picture and more than 0.8 m away.
        var seen = View.Object.Get<Camera>()!.ToView(Body.Position + Vector3.UnitY, 16f / 9f);
        Assert.True(hat.Opacity > 0.5f && seen is { X: > 0f and < 1f, Y: > 0f and < 1f, Z: > 0.8f }, $"seen at {seen}");
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(30f)]
    [InlineData(45f)]
    [InlineData(90f)]
    public void An_avatar_in_a_corner_stays_in_sight(float turn)
    {
        // Four walls make a room from 4.75 to 12.9 in x and from -0.25 to 7.7 in z. The avatar at
        // x = 5 is a quarter of a metre from two of them at once.
        foreach (var (middle, size) in (ReadOnlySpan<(Vector3, Vector3)>)[
            (new(9f, 1.5f, -0.35f), new(9f, 3f, 0.2f)), (new(9f, 1.5f, 7.8f), new(9f, 3f, 0.2f)),
            (new(4.65f, 1.5f, 3.7f), new(0.2f, 3f, 8.3f)), (new(13f, 1.5f, 3.7f), new(0.2f, 3f, 8.3f))])
        {
            _game.World.Create("wall").Add<BoxCollider>(c => (c.Center, c.Size) = (middle, size));
        }

        var hat = Body.Object.AddChild("hat").Add<MeshRenderer>();
        Body.Position = new(5f, 0f, 0f);
        View.Turn(Angles.Difference(View.Transform.WorldAngles.Y, turn));
        _game.World.Run(2f, FrameSeconds);
        var seen = View.Object.Get<Camera>()!.ToView(Body.Position + Vector3.UnitY, 16f / 9f);
        Assert.True(hat.Opacity > 0.5f && seen is { X: > 0f and < 1f, Y: > 0f and < 1f, Z: > 0.8f }, $"seen at {seen}");
    }

    [Theory]
    [InlineData(Key.A)]
    [InlineData(Key.D)]
    public void Sidesteps_before_a_wall_hardly_turn_the_view(Key key)
    {
        _game.World.Create("wall").Add<BoxCollider>(static c => (c.Center, c.Size) = (new(15f, 1.5f, -1.5f), new(20f, 3f, 0.2f)));
        Body.Position = new(15f, 0f, 0f);
        View.Turn(Angles.Difference(View.Transform.WorldAngles.Y, 0f));
        _game.World.Run(2f, FrameSeconds);
        _game.World.Input.Press(key);
        _game.World.Run(2.5f, FrameSeconds);
        // The view started at 0 degrees. While the avatar walks sideways for 2.5 s, the camera may
        // swing after it by at most 22 degrees to either side.
        Assert.InRange(Angles.Difference(0f, View.Transform.WorldAngles.Y), -22f, 22f);
    }

    [Fact]
    public void In_the_open_it_keeps_its_distance()
    {
        Body.Position = new(20f, 0f, 0f);
        _game.World.Run(2f, FrameSeconds);
        Assert.Equal(View.WantedDistance, Vector3.Distance(View.Transform.Position, Body.Position + (Vector3.UnitY * 1.3f)), 0.3f);
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(180f)]
    public void An_avatar_between_a_cupboard_and_a_wall_is_soon_seen_from_the_side(float turn)
    {
        // The wall ends at z = -0.4 and the cupboard begins at 0.4, so the avatar stands in a gap
        // of 0.8 m. One heading puts the wall behind it, the other the cupboard.
        foreach (var (z, width, depth) in (ReadOnlySpan<(float, float, float)>)[(-0.5f, 8f, 0.2f), (0.65f, 1.1f, 0.5f)])
        {
            var solid = _game.World.Create("solid");
            solid.Transform.Position = new(20f, 0f, z);
            solid.Add<BoxCollider>(c => (c.Center, c.Size) = (new(0f, 1f, 0f), new(width, 2f, depth)));
        }

        Body.Position = new(20f, 0f, 0f);
        View.Turn(turn);
        _game.World.Run(4f, FrameSeconds);
        // This distance can't be had across the gap, so the camera must have found a way out of
        // it, and the next check demands a free line of sight from there.
        Assert.True(Vector3.Distance(View.Transform.Position, Body.Position + (Vector3.UnitY * 1.3f)) > 1.5f);
        Assert.True(_game.World.Get<PhysicsWorld>().CanSee(
            View.Transform.Position, Body.Position + (Vector3.UnitY * 1.3f),
            Layers.AllBut(AllStaticMemberVariable.Layer.NPCc, AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC)));
    }

    [Fact]
    public void The_view_of_the_face_ends_when_the_avatar_walks_on()
    {
        Body.Position = new(20f, 0f, -10f);
        _game.World.Run(2f, FrameSeconds);
        // Remembered before the face is shown, as the avatar's direction may change later.
        var ahead = Body.Forward;
        Assert.True(Vector3.Dot(View.Transform.Forward, ahead) > 0.9f);
        View.ShowFace();
        _game.World.Run(1f, FrameSeconds);
        // A product below -0.9 means that the camera looks almost straight against the avatar's
        // direction, within about 26 degrees.
        Assert.True(Vector3.Dot(View.Transform.Forward, ahead) < -0.9f);

        var from = Body.Position;
        _game.World.Input.Press(Key.W);
        _game.World.Run(2f, FrameSeconds);
        Assert.True(Vector3.Dot(View.Transform.Forward, ahead) > 0.9f);
        // The way is compared with the old direction. An avatar that walked towards the camera in
        // front of it would give a value near -1.
        Assert.True(Vector3.Dot(Vector3.Normalize(Body.Position - from), ahead) > 0.95f);
    }

    [Fact]
    public void Single_steps_away_from_a_wall_lead_straight_ahead()
    {
        _game.World.Create("wall").Add<BoxCollider>(static c => (c.Center, c.Size) = (new(15f, 1.5f, -0.6f), new(20f, 3f, 0.2f)));
        Body.Position = new(15f, 0f, 0f);
        View.Turn(Angles.Difference(View.Transform.WorldAngles.Y, 90f));
        _game.World.Run(2f, FrameSeconds);

        // The player turns the view by hand until it looks away from the wall.
        var input = _game.World.Input;
        input.Press(PointerButton.Right);
        // Turns a little in each frame until the view is within about 14 degrees of the z axis.
        // The limit of 200 keeps a view that doesn't turn from looping forever.
        for (int i = 0; i < 200 && View.Transform.Forward.Z < 0.97f; i++)
        {
            input.MovePointer(input.Pointer - new Vector2(10f, 0f));
            _game.World.Run(FrameSeconds, FrameSeconds);
        }

        input.Release(PointerButton.Right);
        _game.World.Run(2f, FrameSeconds);
        // The pauses matter: if the camera swung aside while the avatar rests, the next step would
        // lead in another direction, and the bend would show in the sum of the steps.
        for (int step = 0; step < 4; step++)
        {
            input.Press(Key.W);
            _game.World.Run(0.5f, FrameSeconds);
            input.Release(Key.W);
            _game.World.Run(1f, FrameSeconds);
        }

        var way = Body.Position - new Vector3(15f, 0f, 0f);
        // An avatar that hasn't moved fails as well, since normalizing a zero vector gives NaN and
        // the comparison is then false.
        Assert.True(Vector3.Normalize(way).Z > 0.95f, $"went {way}");
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(60f)]
    [InlineData(-60f)]
    public void An_avatar_in_a_gap_of_a_wall_stays_in_sight(float turn)
    {
        // The walls reach from 7.5 to 14.5 and from 15.5 to 22.5, which leaves a gap 1 m wide
        // around x = 15.
        foreach (float middle in (ReadOnlySpan<float>)[11f, 19f])
        {
            _game.World.Create("wall").Add<BoxCollider>(c => (c.Center, c.Size) = (new(middle, 1.55f, 0f), new(7f, 3.1f, 0.14f)));
        }

        Body.Position = new(15f, 0f, -2f);
        View.Turn(Angles.Difference(View.Transform.WorldAngles.Y, turn));
        _game.World.Run(1f, FrameSeconds);
        var camera = View.Object.Get<Camera>()!;
        // Moves the avatar by hand at 1.5 m/s, 0.03 m in each frame, from 2 m before the wall to 2
        // m behind it. The view is checked in each frame, so even a short loss of sight fails.
        for (float z = -2f; z < 2f; z += 1.5f * FrameSeconds)
        {
            Body.Position = new(15f, 0f, z);
            _game.World.Run(FrameSeconds, FrameSeconds);
            var head = Body.Position + (Vector3.UnitY * 1.3f);
            var way = Vector3.Normalize(head - camera.Eye);
            // The line of sight starts where the picture does: at the near plane, or farther on
            // where the camera's cuts let the ray enter. A wall before that point hides nothing.
            var first = camera.Eye + (way * MathF.Max(Camera.Entry(camera.Cuts, camera.Eye, way), camera.NearMetres));
            Assert.True(_game.World.Get<PhysicsWorld>()
                .CanSee(head, first, Layers.AllBut(AllStaticMemberVariable.Layer.NPCc, AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC)), $"hidden at {z}");
        }
    }

    [Fact]
    public void A_player_who_aims_between_blocks_sees_past_the_avatars_head()
    {
        // The blocks leave 0.3 m on either side of the avatar, less than the 0.5 m by which the
        // close view wants to stand aside. The avatar then blocks the view and has to fade,
        // contrary to the tests that keep it visible.
        foreach (float x in (ReadOnlySpan<float>)[19.2f, 20.8f])
        {
            _game.World.Create("block").Add<BoxCollider>(c => (c.Center, c.Size) = (new(x, 1f, 0f), new(1f, 2f, 6f)));
        }

        var hat = Body.Object.AddChild("hat").Add<MeshRenderer>();
        Body.Position = new(20f, 0f, 0f);
        (View.CloseUpMetres, View.CloseUpAsideMetres) = (1.2f, 0.5f);
        _game.World.Run(2f, FrameSeconds);
        Assert.True(hat.Opacity < 0.5f);
    }

    [Fact]
    public void A_tree_before_the_lens_is_hidden_with_its_crown_until_the_avatar_has_gone_on()
    {
        Body.Position = new(20f, 0f, 0f);
        _game.World.Run(2f, FrameSeconds);
        // The slope of the view is taken out, so the tree stands on the ground 1.5 m in front of
        // the camera.
        var ahead = Vector3.Normalize(View.Transform.Forward with { Y = 0f });
        var tree = _game.World.Spawn("props/tree-cherry", (View.Transform.Position with { Y = 0f }) + (ahead * 1.5f), Quaternion.Identity)!;
        _game.World.Run(0.4f, FrameSeconds);
        // Each part must be gone, also those that aren't themselves in the line of sight.
        Assert.All(tree.AllBelow<MeshRenderer>(), static part => Assert.Equal(0f, part.Opacity));

        Body.Position += ahead * 12f;
        _game.World.Run(2f, FrameSeconds);
        Assert.All(tree.AllBelow<MeshRenderer>(), static part => Assert.Equal(1f, part.Opacity));
    }

    [Fact]
    public void People_in_the_foreground_are_invisible_until_they_stand_beside_the_avatar()
    {
        Body.Position = new(20f, 0f, 0f);
        _game.World.Run(2f, FrameSeconds);
        var friend = _game.World.Create("friend");
        friend.Add<Person>();
        var hat = friend.AddChild("hat").Add<MeshRenderer>();
        // Taken once, so that the places below refer to the view at the start and to the ground.
        var eye = View.Transform.Position with { Y = 0f };
        float Seen(Vector3 at)
        {
            friend.Transform.Position = at;
            _game.World.Run(1f, FrameSeconds);
            return hat.Opacity;
        }

        Assert.Equal(0f, Seen(Vector3.Lerp(eye, Body.Position, 0.65f)));
        // Almost halfway to the avatar, even somebody 0.9 m beside the line of sight is hidden.
        Assert.Equal(0f, Seen(Vector3.Lerp(eye, Body.Position, 0.45f) + (View.Transform.Right * 0.9f)));
        Assert.Equal(0f, Seen(Vector3.Lerp(eye, Body.Position, 0.2f)));
        // Comes last on purpose: the friend was invisible just before and must come back
        // completely.
        Assert.Equal(1f, Seen(Body.Position + (View.Transform.Right * 1.2f)));
    }

    [Fact]
    public void The_mouse_alone_turns_the_view_until_a_menu_needs_the_pointer()
    {
        View.HasMouseLook = true;
        _game.World.Run(1f, FrameSeconds);
        Assert.InRange(DegreesByMouse(), 10f, 30f);
        _game.World.Interface.Open<IdentityCards>();
        _game.World.Run(1f, FrameSeconds);
        Assert.InRange(DegreesByMouse(), 0f, 1f);

        // Moves the pointer by 100 and measures a single frame, so other motion of the camera
        // hardly counts. No button is held. The angular difference stays right when the heading
        // passes 360 degrees.
        float DegreesByMouse()
        {
            float before = View.Transform.WorldAngles.Y;
            _game.World.Input.MovePointer(_game.World.Input.Pointer + new Vector2(100f, 0f));
            _game.World.Run(FrameSeconds, FrameSeconds);
            return MathF.Abs(Angles.Difference(before, View.Transform.WorldAngles.Y));
        }
    }

    /// <summary>Height of the stairs at a place.</summary>
    private static float Step(Vector3 at) => at.X < 0f || at.Z < 0f ? 0f : 0.2f * (MathF.Floor(at.Z / 0.3f) + 1f);

    /// <summary>
    /// As an iterator it builds nothing until the scene loader runs through it. The solids are made
    /// first, then the entry for the avatar.
    /// </summary>
    private static IEnumerable<float> BuildWell(Scene scene)
    {
        // Turns two opposite corners into the middle and size of a collider. The ground from -0.2
        // to 0 in height gets the middle -0.1 and the size 0.2.
        void Box(Vector3 min, Vector3 max) => scene.Add("solid").Add<BoxCollider>(c => (c.Center, c.Size) = ((min + max) / 2f, max - min));
        Box(new(-30f, -0.2f, -30f), new(30f, 0f, 30f));
        Box(WellMin with { Y = WellMax.Y }, WellMax + (Vector3.UnitY * 0.2f));
        Box(new(-2.2f, 0f, -3.2f), new(-2f, 3.5f, 3.2f));
        Box(new(2f, 0f, -3.2f), new(2.2f, 3.5f, 3.2f));
        Box(new(-2.2f, 0f, -3.2f), new(2.2f, 3.5f, -3f));
        Box(new(-2.2f, 0f, 3f), new(2.2f, 3.5f, 3.2f));
        // Makes ten steps, from z = 0 to 2.7. The limit is 2.9 and not 3, so that rounding in the
        // sum can't add an eleventh.
        for (float z = 0f; z < 2.9f; z += 0.3f)
        {
            // Each block reaches to the back wall, so the overlapping blocks form solid stairs.
            // The 0.1 moves the sample well onto the tread, away from the edge where Floor could
            // give the step below. The last one, at z = 2.7, is 2 m high.
            Box(new(0f, 0f, z), new(2f, Step(new(1f, 0f, z + 0.1f)), 3f));
        }

        MapEntry.AddTo(scene);
        yield return 1f;
    }
}
