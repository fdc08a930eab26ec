/*
 * Drives the animation maker as a player would, through the buttons and keys of the pose screen,
 * and checks the frames, the clips made of them and their packed form. The constructor opens the
 * screen in a school without students; after that, tests turn joints with the pose editor, write
 * the pose into frames and read the result from the maker or the player's body. World time passes
 * only in Run and Step, so a change has to be given some frames before it can be seen. Work done
 * beside the world is awaited in real time with SpinUntil.
 */
using System.IO.Compression;
using System.Numerics;
using System.Text;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Poses;
using Kobura.Protocol.Rooms;
using Kobura.Server.Creations.Kinds;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Poses;

public sealed class AnimationTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public AnimationTests()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(0.5f);
        // Set before the screen opens, so that it is opened with the frame buttons the tests
        // click.
        Maker.AreFramesShown = true;
        World.Interface.Open<PoseScreen>();
        World.Run(0.5f);
    }

    private World World => _game.World;

    /// <summary>
    /// The type is written out with its namespace because this property has the same name.
    /// </summary>
    private static SceneObject Avatar => Game.Player.Avatar.Own(GameState.World)!.Object;

    private static AnimationMaker Maker => Avatar.Get<AnimationMaker>()!;

    private static PoseEditor Editor => Avatar.Get<PoseEditor>()!;

    private static BodyJoint Arm => BodyJoint.Find("RightArm")!;

    /// <summary>
    /// Raise turns the arm about Z only, so this one angle tells how far it is lifted.
    /// </summary>
    private static float ArmDegrees => Editor.TurnOf(Arm).Z;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_key_writes_the_pose_into_a_frame_and_undo_takes_it_out()
    {
        Raise(10f);
        Key(Engine.Key.O);
        Raise(80f);
        // A second key on the same frame overwrites it, which is why there is still a single frame
        // afterwards.
        Key(Engine.Key.O);
        Assert.Single(Maker.Animation.Frames);
        Click("add-frame");
        Raise(40f);
        // The 40 degrees were never written into a frame, so showing frame one brings back its 80.
        Click("frame-1");
        Assert.Equal(80f, ArmDegrees, 0.5f);
        // The first undo takes away the added frame, the second the overwriting key, which leaves
        // one frame with the arm at 10.
        Click("undo");
        Click("undo");
        Assert.Equal(10f, Maker.Animation.Frames.Single().Pose.turns.First(static t => t.bone == Arm.Bone).z, 0.5f);
    }

    [Fact]
    public async Task Long_animations_sent_one_after_the_other_are_read_with_pauses()
    {
        var player = Avatar.Get<AnimationPlayer>()!;
        // As many frames as are allowed, so that reading them is as costly as it can get.
        var frames = Enumerable.Repeat(new KeyFrame { Pose = KeptPose.Of(Editor) }, KeptAnimation.MostFrames).ToArray();
        player.Play(Shown(50));
        Assert.True(SpinWait.SpinUntil(() => Sees(50), 20_000));
        player.Play(Shown(60));
        // Each look runs one step, and in neither of the two may the second animation be playing
        // already.
        Assert.False(Sees(60) || Sees(60));
        await Task.Delay(1000, TestContext.Current.CancellationToken);
        // A whole second of real time is still too short a pause after so long an animation.
        Assert.False(Sees(60) || Sees(60));
        Assert.True(SpinWait.SpinUntil(() => Sees(60), 20_000));

        // Both animations share their frames, so the speed is what tells them apart.
        byte[] Shown(int speed) => new KeptAnimation { Frames = frames, Speed = speed }.Pack();

        bool Sees(int speed)
        {
            World.Step(0.02f);
            return player.Playing?.Speed == speed;
        }
    }

    /// <summary>
    /// The hips swing from -0.2 to 0.2, a range of 0.4. With somebody 0.6 metres ahead almost
    /// nothing of it may be left, while at three metres at least half must be seen.
    /// </summary>
    [Theory]
    [InlineData(0.6f, 0f, 0.02f)]
    [InlineData(3f, 0.2f, 0.6f)]
    public void Nobody_rocks_the_hips_right_behind_somebody(float away, float least, float most)
    {
        World.Spawn("people/girl", Avatar.Transform.Position + (Avatar.Transform.Forward * away));
        var pose = KeptPose.Of(Editor);
        Avatar.Get<AnimationPlayer>()!.Play(new KeptAnimation { Frames = [Frame(-0.2f), Frame(0.2f)] });
        World.Run(1f);
        // Twenty looks 0.05 seconds apart cover one second, enough to catch both ends of the
        // swing.
        float[] seen = [.. Enumerable.Range(0, 20).Select(_ =>
        {
            World.Run(0.05f);
            return Editor.Pelvis.Z;
        })];
        Assert.InRange(seen.Max() - seen.Min(), least, most);

        KeyFrame Frame(float ahead) => new() { Pose = new KeptPose { turns = pose.turns, pelvis = new Vector3(0f, 0.5f, ahead) }, Takes = 2 };
    }

    [Fact]
    public void A_frame_of_one_bone_leaves_the_others_to_their_own_frames()
    {
        var head = BodyJoint.Find("Head")!;
        Wave();
        Editor.Turn(head, new Vector3(0f, 40f, 0f));
        Click("frame-1");
        Click("Head");
        Editor.Turn(head, new Vector3(0f, 60f, 0f));
        // Adds a frame for the chosen bone alone after frame one, so the whole frame with the arm
        // at 80 moves to third place.
        Click("add-bone-frame");
        Editor.Turn(head, new Vector3(0f, 50f, 0f));
        Key(Engine.Key.O);
        var frames = Maker.Animation.Frames;
        Assert.Equal(["Head"], frames[1].Pose.turns.Select(static t => t.bone));

        // Half a second is the time of the second frame. It sets the head to 50 itself, while the
        // arm is halfway from 10 in the first frame to 80 in the third, about 45.
        var pose = KeptPose.Of(Maker.Animation.ToClip(), 0.5f);
        Assert.Equal(50f, pose.AnglesOf(head).Y, 0.5f);
        Assert.InRange(pose.AnglesOf(Arm).Z, 20f, 70f);
        // Going to another frame and back makes the editor show frame two afresh, including the
        // joints it does not hold.
        Click("frame-1");
        Click("frame-2");
        Assert.InRange(ArmDegrees, 20f, 70f);

        // The first frame of an animation sets every joint.
        Click("frame-up");
        Assert.Equal((false, true), (Maker.Animation.Frames[0].IsPart, Maker.Animation.IsWhole));
        // The arm was missing in this frame and is filled in with the 10 degrees of the frame that
        // stood first until now.
        Assert.Equal(10f, Maker.Animation.Frames[0].Pose.AnglesOf(Arm).Z, 0.5f);
    }

    [Fact]
    public void A_turn_can_go_the_other_way_round()
    {
        var body = BodyJoint.Find(KeptPose.Body)!;
        Click("add-frame");
        Editor.Turn(body, new Vector3(0f, 90f, 0f));
        Click("add-frame");
        // Frames are half a second apart, so 0.25 seconds is the middle of the turn: 45 on the
        // short way from 0 to 90, and -135 on the long way from 0 to -270.
        Assert.Equal(45f, Facing(), 2f);
        Click("other-way-1");
        Assert.Equal(-135f, Facing(), 2f);

        float Facing() => KeptPose.Of(Maker.Animation.ToClip(), 0.25f).AnglesOf(body).Y;
    }

    [Fact]
    public void An_animation_repeats_until_the_player_walks_on_and_is_kept_under_a_name()
    {
        Wave();
        Click("play");
        float[] seen = Enumerable.Range(0, 60).Select(_ =>
        {
            World.Run(0.05f);
            return ArmDegrees;
        }).ToArray();
        // The last 25 looks span 1.25 seconds, more than one round of the two frames. Looks need
        // not fall exactly on a frame, so the ends may miss 10 and 80 by a little.
        Assert.InRange(seen.TakeLast(25).Min(), 9f, 15f);
        Assert.InRange(seen.TakeLast(25).Max(), 75f, 81f);

        Click("keep-animation");
        // Typed text goes to the field with the focus.
        World.Interface.Find("slot-name")!.Focus();
        World.Interface.Type("Wave");
        Click("save");
        World.Interface.Screen<AnimationMenu>()!.Close();
        // Empties the maker, so that the two frames found at the end can only come from what was
        // kept.
        Maker.Open(new KeptAnimation());
        World.Interface.Screen<PoseScreen>()!.Close();
        // Walking ends both the playing and the held pose.
        World.Input.Press(Engine.Key.W);
        World.Run(1f);
        World.Input.Release(Engine.Key.W);
        World.Run(0.5f);
        Assert.Equal((false, false), (Maker.IsPlaying, Editor.IsStill));

        World.Interface.Open<AnimationMenu>();
        Click("Wave");
        Click("use");
        World.Run(0.1f);
        Assert.Equal((true, 2), (Maker.IsPlaying, Maker.Animation.Frames.Count));
    }

    [Fact]
    public void A_kept_pose_comes_back_down_to_single_fingers_and_a_wink()
    {
        var (finger, lid) = (BodyJoint.Find("RightHandIndex2")!, BodyJoint.Find("eyerid_Right")!);
        Editor.Turn(finger, new Vector3(70f, 0f, 0f));
        Editor.Turn(lid, new Vector3(50f, 0f, 0f));
        Editor.Pelvis = new Vector3(0f, 0.4f, 0f);
        Raise(80f);
        string kept = Records.ToJson(KeptPose.Of(Editor));
        // Turning an eyelid by its bone hands the face over to the bones, and walking on gives it
        // back.
        Assert.Equal(FaceParts.All, Avatar.Get<Face>()!.BoneControlledParts);

        World.Interface.Screen<PoseScreen>()!.Close();
        World.Input.Press(Engine.Key.W);
        World.Run(1f);
        World.Input.Release(Engine.Key.W);
        World.Run(0.5f);
        Assert.Equal((false, FaceParts.None), (Editor.IsStill, Avatar.Get<Face>()!.BoneControlledParts));

        World.Interface.Open<PoseScreen>();
        Click("undo");
        Assert.Equal(80f, ArmDegrees, 0.5f);

        // A turn of a bone that does not exist is put in front of the others; it must neither stop
        // the reading nor appear when the pose is kept again.
        KeptPose.Read(kept.Replace("\"turns\":[", "\"turns\":[{\"bone\":\"LeftWing\",\"x\":9,\"y\":0,\"z\":0},"))!.Show(Editor);
        World.Run(0.5f);
        Assert.Equal(kept, Records.ToJson(KeptPose.Of(Editor)));
        // One angle that is no number makes the whole pose unreadable, not just that joint.
        Assert.Null(KeptPose.Read(kept.Replace("\"x\":70", "\"x\":\"NaN\"")));
    }

    [Fact]
    public void Incomplete_animations_of_others_are_refused()
    {
        Wave();
        var wave = Maker.Animation;
        Assert.Equal(Records.ToJson(wave), Records.ToJson(KeptAnimation.Unpack(wave.Pack())));
        // In turn: no frames, no speed, a frame without a pose, a frame that takes far too long,
        // and far too many frames.
        KeptAnimation[] damaged =
        [
            new(),
            wave with { Speed = 0 },
            wave with { Frames = [.. wave.Frames, new KeyFrame()] },
            wave with { Frames = [wave.Frames[0] with { Takes = 100_000 }] },
            wave with { Frames = [.. Enumerable.Repeat(wave.Frames[0], 1000)] },
        ];
        Assert.All(damaged, static d => Assert.Null(KeptAnimation.Unpack(d.Pack())));
        Assert.Null(KeptAnimation.Unpack([1, 2, 3]));

        // Equal frames shrink to very little, so a small packet can unfold into 900,000 of them.
        // It has to be refused before objects are made for them all, which the count of allocated
        // bytes shows.
        byte[] empty = Pack("{}", 900_000);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Null(KeptAnimation.Unpack(empty));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 10_000_000);

        // Unknown joints are left out, as they would make the animation too large to be unpacked again.
        string turns = string.Join(',', Enumerable.Range(0, 199).Select(static i => $$"""{"bone":"{{i}}"}"""));
        var strange = KeptAnimation.Unpack(Pack($$$"""{"Pose":{"turns":[{"bone":"Hips"},{{{turns}}}]}}""", 480))!;
        Assert.Equal(480, KeptAnimation.Unpack(strange.Pack())?.Frames.Count);

        // Takes the two frames of the wave in turn until the limit is reached.
        var longest = wave with { Frames = [.. Enumerable.Range(0, KeptAnimation.MostFrames).Select(i => wave.Frames[i % 2])] };
        Assert.Equal(KeptAnimation.MostFrames, KeptAnimation.Unpack(longest.Pack())?.Frames.Count);
        Assert.InRange(longest.Pack().Length, 1, RoomLimits.MostPayloadBytes);

        // A restless animation loses frames on its way into a room, but keeps its length.
        var random = new Random(1);
        // Random angles hardly shrink when packed, and the fixed seed makes them the same on each
        // run.
        var restless = longest with
        {
            Frames = [.. longest.Frames.Select(f =>
                f with { Pose = new KeptPose { turns = [.. f.Pose.turns.Select(t => new KeptPose.Turn { bone = t.bone, x = random.Next(6000) / 100f })] } })],
        };
        // Too large for a room but small enough to be kept on the server, where four Base64
        // characters carry three bytes.
        Assert.InRange(restless.Pack().Length, RoomLimits.MostPayloadBytes, new AnimationKind().MostDataCharacters / 4 * 3);
        // Given a limit, Pack leaves out frames until the result fits.
        var seen = KeptAnimation.Unpack(restless.Pack(RoomLimits.MostPayloadBytes))!;
        Assert.InRange(seen.ToClip().Length, restless.ToClip().Length * 0.99f, restless.ToClip().Length * 1.01f);

        static byte[] Pack(string frame, int times)
        {
            using var packed = new MemoryStream();
            // The inner using ends before the bytes are taken, as the last of them are written
            // only when the stream is closed.
            using (var deflate = new DeflateStream(packed, CompressionLevel.Optimal))
            {
                deflate.Write(Encoding.UTF8.GetBytes($"{{\"Frames\":[{string.Join(',', Enumerable.Repeat(frame, times))}]}}"));
            }

            return packed.ToArray();
        }
    }

    [Fact]
    public void An_unsaved_animation_is_never_lost_to_another_one_or_to_the_next_map()
    {
        Wave();
        var clap = KeptAnimation.Of(Movements.Get("clap")!);
        Maker.Show(clap);
        // Show does not replace unsaved work; it holds the new animation back as an offer.
        Assert.Equal((2, clap), (Maker.Animation.Frames.Count, Maker.Offer()));

        // Drafts are stored after a while of game time, and the writing may end later than the
        // step that began it.
        World.Run(16f);
        Assert.True(SpinWait.SpinUntil(static () => GameState.Storage.Exists("animation-drafts/draft"), 10_000));

        World.Interface.Open<AnimationMenu>();
        // Not a usable name, so nothing is saved and the animation still counts as unsaved on the
        // next map.
        World.Interface.Find<TextField>("slot-name")!.Text = "..";
        Click("save");
        World.Interface.Screen<AnimationMenu>()!.Close();
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(0.5f);
        Assert.Equal(2, Maker.Animation.Frames.Count);
        World.Interface.Open<AnimationMenu>();
        World.Interface.Find<TextField>("slot-name")!.Text = "Wave";
        World.Run(1f);
        Click("save");
        // Once saved under a proper name, the wave may be replaced.
        Maker.Show(KeptAnimation.Of(Movements.Get("clap")!));
        Assert.NotEqual(2, Maker.Animation.Frames.Count);
    }

    [Fact]
    public void Every_movement_of_the_game_can_be_changed_as_frames_and_shown_to_the_room()
    {
        foreach (string name in ActionOption.Groups("poses").SelectMany(static g => ActionOption.Read("poses", g)).Select(static o => o.Key))
        {
            var movement = Movements.Get(name)!;
            var frames = KeptAnimation.Of(movement);
            Assert.True(KeptAnimation.Unpack(frames.Pack()) is not null, name);
            // Leaves a hundred bytes of the payload free for what is sent along with the
            // animation.
            Assert.InRange(frames.Pack().Length, 1, RoomLimits.MostPayloadBytes - 100);
            // Longer movements are cut: one of 20 seconds becomes frames for 12.
            Assert.Equal(MathF.Min(movement.Length, 12f), frames.ToClip().Length, 0.1f);
        }
    }

    [Fact]
    public void Chosen_parts_of_a_pose_stay_while_the_player_walks()
    {
        var other = BodyJoint.Find("LeftArm")!;
        Raise(80f);
        Editor.Turn(other, new Vector3(0f, 0f, 80f));
        Click("walk-like-it");
        // Takes the left arm out of the parts that stay, so only the right one is still held at 80
        // while walking.
        Click("Left upper arm");
        Click("walk");
        World.Run(0.1f);
        Key(Engine.Key.Escape);
        var stood = Avatar.Transform.Position;
        World.Input.Press(Engine.Key.W);
        World.Run(1.5f);
        Assert.True(Vector3.Distance(stood, Avatar.Transform.Position) > 1f);
        Assert.Equal((false, 80f), (Editor.IsStill, MathF.Round(ArmDegrees)));
        Assert.InRange(Editor.TurnOf(other).Z, -10f, 40f);
        World.Input.Release(Engine.Key.W);
        World.Interface.Open<WalkMenu>();
        Click("walk-normally");
        World.Run(1f);
        Assert.InRange(ArmDegrees, -10f, 40f);
    }

    /// <summary>
    /// Leaves two unsaved frames, the arm at 10 in the first and at 80 in the second; many tests
    /// count on exactly these.
    /// </summary>
    private void Wave()
    {
        Raise(10f);
        Click("add-frame");
        Raise(80f);
        Click("add-frame");
    }

    /// <summary>
    /// Changes the shown pose only. It gets into a frame by a key or by adding one.
    /// </summary>
    private static void Raise(float degrees) => Editor.Turn(Arm, new Vector3(0f, 0f, degrees));

    /// <summary>Waits first, because buttons show a change only in the next frame.</summary>
    private void Click(string button)
    {
        World.Run(0.05f);
        Assert.True(World.Interface.Click(button), button);
    }

    /// <summary>
    /// The world runs between pressing and releasing, or no frame would see the key held down.
    /// </summary>
    private void Key(Key key)
    {
        World.Input.Press(key);
        World.Run(0.05f);
        World.Input.Release(key);
        World.Run(0.05f);
    }
}
