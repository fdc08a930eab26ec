/*
 * Plays the game's movements on a bare skeleton and measures the bones in the world. One test
 * looks for unknown bones, jumps where a loop closes and bodies below the ground; the other looks
 * for feet that slide while they bear the body. Both set the pose through Show, which holds a clip
 * still at a chosen time.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests;

public sealed class MovementsTests
{
    private static readonly string[] Feet = ["RightToeBase", "LeftToeBase"];

    [Fact]
    public void Every_movement_knows_its_bones_loops_without_a_seam_and_stays_above_the_ground()
    {
        using var world = new World();
        var bones = HumanSkeleton.Build(world.Create("person"));
        var player = bones.Object.Add<ClipPlayer>();

        // Skirts are left out, because in the game cloth gives way to the ground.
        var body = bones.Bones.Where(static b => !b.Name.Contains("Skirt", StringComparison.Ordinal)).ToArray();
        // Faults are collected instead of asserted one by one, so that a single run reports them
        // for all movements.
        var faults = new List<string>();
        foreach (string name in Movements.Names)
        {
            var clip = Movements.Get(name)!;
            // Tracks of the kind Value are left out, as their target need not be a bone.
            faults.AddRange(clip.Tracks.Where(t => t.Kind != ClipTrackKind.Value && bones.IndexOf(t.Target) < 0).Select(t => $"{name} moves {t.Target}"));
            if (clip.Loops)
            {
                faults.AddRange(clip.Tracks.Where(t => !SamePose(t, clip.Length)).Select(t => $"{name} jumps at {t.Target}"));
            }

            // Twenty moments at equal distances, from the start up to 19/20 of the length.
            for (int i = 0; i < 20; i++)
            {
                Show(player, clip, clip.Length * i / 20f);
                float lowest = body.Min(static b => b.Position.Y);
                // Up to 3 cm below the ground is tolerated.
                if (lowest < -0.03f)
                {
                    faults.Add($"{name} sinks to {lowest:0.00} ({body.MinBy(static b => b.Position.Y)!.Name}) at {i}/20");
                }
            }
        }

        Assert.Empty(faults);
    }

    [Fact]
    public void Feet_on_the_ground_do_not_slide()
    {
        using var world = new World();
        var bones = HumanSkeleton.Build(world.Create("person"));
        var player = bones.Object.Add<ClipPlayer>();
        // Only movements that carry the person along are of interest; the others have hardly any
        // ground velocity.
        foreach (string name in Movements.Names.Where(n => Movements.Get(n)!.GroundVelocity.Length() > 0.1f))
        {
            var clip = Movements.Get(name)!;
            foreach (string foot in Feet)
            {
                // In a fast run the foot comes down so quickly that a little movement isn't visible.
                float most = 0.01f * MathF.Max(1f, clip.GroundVelocity.Length() / 3f);
                // Where the foot touched down, or null while it is in the air.
                Vector3? stood = null;
                // Two rounds are played, so that a step that reaches over the end of the loop is
                // measured too.
                for (float t = 0f; t < clip.Length * 2f; t += 0.01f)
                {
                    Show(player, clip, t % clip.Length);
                    // The clip plays on the spot, so the way travelled since the start is added to
                    // get the foot's place on the ground.
                    var at = bones[foot]!.Position + (clip.GroundVelocity * t);
                    // Below 2.65 cm the foot counts as standing. The first such place is kept
                    // until the foot lifts, so slow sliding adds up instead of vanishing between
                    // two samples.
                    stood = at.Y < 0.0265f ? stood ?? at : null;
                    float slid = stood is { } s ? ((at - s) with { Y = 0f }).Length() : 0f;
                    // The limit is 1 cm up to 3 m/s and grows from there, to 2 cm at 6 m/s.
                    Assert.True(slid < most, $"{name}: {foot} slides {slid * 100f:0.0} cm at {t:0.00} s");
                }
            }
        }
    }

    private static bool SamePose(ClipTrack track, float length)
    {
        // A quaternion and its negative are the same rotation, so the size of the dot product
        // counts and not its sign.
        var (a, b) = (track.Curve.At(0f), track.Curve.At(length));
        return track.Kind == ClipTrackKind.Rotation ? MathF.Abs(Vector4.Dot(a, b)) > 0.99999f : Vector4.Distance(a, b) < 0.0005f;
    }

    private static void Show(ClipPlayer player, Clip clip, float time)
    {
        player.Play(clip);
        player.Time = time;
        // With speed 0 the step puts the pose on the bones without moving on from the chosen time.
        player.Speed = 0f;
        player.World.Step(0.01f);
    }
}
