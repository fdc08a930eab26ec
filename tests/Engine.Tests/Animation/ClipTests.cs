/*
 * Checks the parts below the Animator: the curve through a track's keys, the packing of clips, the
 * ClipPlayer that plays a clip without states, and the LimbSolver that bends a limb towards a
 * target. Curves, clips and the solver are called directly, while the player needs a Puppet whose
 * world is run. Expected values follow from the keys or bone lengths set in each test.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Animation;

public sealed class ClipTests
{
    [Fact]
    public void A_curve_meets_its_keys_and_never_swings_beyond_them()
    {
        var curve = new Curve();
        (float Time, float Value)[] keys = [(0f, 0f), (0.1f, 10f), (1f, 10f), (1.2f, -5f), (3f, 40f)];
        // Added from last to first, so the curve has to sort its keys by time.
        foreach (var (time, value) in keys.Reverse())
        {
            Assert.True(curve.Add(time, new Vector4(value)));
        }

        // A second key at the same time is refused, and the check below shows that the first value
        // stays.
        Assert.False(curve.Add(1f, new Vector4(99f)));
        Assert.All(keys, k => Assert.Equal(k.Value, curve.At(k.Time).X, 3));
        for (int i = 1; i < keys.Length; i++)
        {
            var (a, b) = (keys[i - 1], keys[i]);
            for (float t = 0f; t <= 1f; t += 0.05f)
            {
                // Between two keys the curve must stay within their values: from 0.1 to 1 both are
                // 10, so it has to be flat despite the steep neighbours.
                Assert.InRange(curve.At(a.Time + ((b.Time - a.Time) * t)).X, MathF.Min(a.Value, b.Value) - 0.001f, MathF.Max(a.Value, b.Value) + 0.001f);
            }
        }
    }

    [Fact]
    public void A_packed_clip_plays_as_before()
    {
        // Two clips of the same make, because Pack changes the clip it is called on.
        var (plain, packed) = (Swing(), Swing());
        packed.Pack();

        // The tracks of a packed clip share their times, but a new key must change only its own track.
        Assert.True(plain.Rotate("Arm", 0.3f, Quaternion.Identity));
        Assert.True(packed.Rotate("Arm", 0.3f, Quaternion.Identity));
        for (int i = 0; i < plain.Tracks.Count; i++)
        {
            for (float time = 0f; time <= 2f; time += 0.1f)
            {
                Assert.InRange(Vector4.Distance(plain.Tracks[i].Curve.At(time), packed.Tracks[i].Curve.At(time)), 0f, 0.0002f);
            }
        }

        static Clip Swing()
        {
            var clip = new Clip("swing", loops: true);
            for (int i = 0; i <= 4; i++)
            {
                clip.Move("Hip", i * 0.5f, new Vector3(0f, 12.5f * i, 0f));
                // i % 4 brings the last key back to the angle of the first, so the rotations close
                // the loop: 0, 80, 160, 240, 0.
                clip.Rotate("Arm", i * 0.5f, Angles.ToRotation(i % 4 * 80f, 20f, 0f));
                clip.Rotate("Leg", i * 0.5f, Angles.ToRotation(0f, 0f, i % 4 * -50f));
            }

            return clip;
        }
    }

    [Fact]
    public void The_simple_player_changes_what_has_keys_and_stays_in_the_last_pose()
    {
        using var puppet = new Puppet();
        var leg = puppet.Object.Get<Skeleton>()!["Leg"]!;
        // The clip has no keys for the position, so this value must survive playing.
        leg.LocalPosition = new Vector3(0f, -3f, 0f);
        var clip = new Clip("spin");
        clip.Turn("Hip/Leg", 0f, Vector3.Zero);
        // Turn blends the angles themselves, so half the time gives 135 degrees. Blending
        // rotations would go the short way, through -45.
        clip.Turn("Hip/Leg", 0.5f, new Vector3(0f, 270f, 0f));
        // There is no such bone. The key must do no harm, but makes the clip last 1 second, while
        // the leg rests at 270.
        clip.Turn("Hip/Nobody", 1f, new Vector3(0f, 90f, 0f));
        var player = puppet.Object.Add<ClipPlayer>();
        player.Play(clip);
        puppet.World.Run(0.25f, 0.05f);
        Assert.Equal(135f, leg.LocalAngles.Y, 1f);
        puppet.World.Run(1f);
        Assert.Equal(270f, leg.LocalAngles.Y, 0.1f);
        Assert.Equal((false, -3f), (player.IsPlaying, leg.LocalPosition.Y));
    }

    [Fact]
    public void A_movement_that_is_over_leaves_the_memory()
    {
        using var puppet = new Puppet();
        var player = puppet.Object.Add<ClipPlayer>();
        var first = Play();
        Play();
        GC.Collect();
        Assert.False(first.IsAlive);

        // Kept out of line so that no local of the test method still holds the clip when the
        // memory is collected.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Play()
        {
            var clip = new Clip("made at run time");
            clip.Turn("Hip", 1f, Vector3.One);
            player.Play(clip);
            puppet.World.Run(0.1f);
            return new WeakReference(clip);
        }
    }

    [Fact]
    public void A_limb_reaches_its_target_with_the_joint_on_the_wanted_side()
    {
        using var world = new World();
        var hip = world.Create("hip").Transform;
        var (knee, foot) = (world.Create("knee", hip).Transform, world.Create("foot").Transform);
        foot.SetParent(knee, keepWorld: false);
        knee.LocalPosition = foot.LocalPosition = -Vector3.UnitY;
        // Any starting pose will do, as the solver has to find the limb's pose from the target.
        hip.Rotation = Angles.ToRotation(20f, 70f, 10f);

        var target = new Vector3(0.3f, -1.2f, 0.5f);
        LimbSolver.Reach(hip, knee, foot, target, Vector3.UnitZ, Vector3.UnitZ);
        Assert.Equal(0f, Vector3.Distance(target, foot.Position), 3);
        Assert.True(knee.Position.Z > 0.5f);

        // Both bones are 1 long and the target is now over 13 away, so the limb stretches to its
        // full length of 2.
        LimbSolver.Reach(hip, knee, foot, target * 10f, Vector3.UnitZ, Vector3.UnitZ);
        Assert.Equal(2f, foot.Position.Length(), 0.01f);
    }
}
