/*
 * Checks the two things that move a skeleton's bones by physics: a rag doll, which takes over from
 * a CharacterBody while it is on, and a spring chain, which trails behind a moving head. Person
 * builds a skeleton whose bone names must match those in Plan, since the doll's bones are named
 * there. Both tests look at the bones' world positions after the world has run.
 */
using System.Numerics;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Physics;

public class BoneTests
{
    /// <summary>
    /// The root comes first and has no parent, and the check that skips the first limb relies on
    /// this order.
    /// </summary>
    private static readonly RagDollBone[] Plan =
    [
        new("Hips", null, new(0f, 0.2f, 0f), 0.1f, 8f),
        new("Chest", "Hips", new(0f, 0.3f, 0f), 0.12f, 10f, 30f),
        new("Leg", "Hips", new(0f, -0.4f, 0f), 0.06f, 4f, 60f),
        new("Foot", "Leg", new(0f, -0.4f, 0f), 0.06f, 3f, 60f),
    ];

    [Fact]
    public void A_rag_doll_falls_in_one_piece_rests_and_gets_up()
    {
        using var room = new Room();
        var (person, bones) = Person(room);
        var body = person.Add<CharacterBody>(b => b.WalkVelocity = new(1f, 0f, 0f));
        var doll = person.Add<RagDoll>(r => r.Bones = Plan);
        room.World.Run(0.5f);
        doll.IsOn = true;
        Assert.False(body.Enabled);
        room.World.Run(5f);
        Assert.True(bones["Chest"]!.Position.Y < 0.3f, $"{bones["Chest"]!.Position}");
        Assert.All(bones.Bones, b => Assert.InRange(b.Position.Y, 0f, 0.4f));
        Assert.All(doll.Limbs.Skip(1), l => Assert.True(JointGapMetres(l) < 0.03f, $"{l.Bone.Name} {JointGapMetres(l)}"));
        Assert.True(Vector3.Distance(person.Transform.Position, bones["Hips"]!.Position) < 0.4f);

        var hook = room.World.Create("hook");
        hook.Transform.Position = new(0f, 3f, 0f);
        doll.Hold("Foot", hook.Transform);
        room.World.Run(5f);
        // Hung by the foot, the chain reaches down 0.4 to the leg, 0.05 to the hips and 0.2 to the
        // chest, so the chest should hang about 0.65 below the foot.
        Assert.True(bones["Foot"]!.Position.Y > 2.5f && bones["Chest"]!.Position.Y < bones["Foot"]!.Position.Y - 0.5f);
        doll.Release("Foot");

        var hand = room.World.Create("hand");
        // The hand starts where the foot is, so that taking hold gives no jerk and the leap below
        // is the only shock.
        hand.Transform.Position = bones["Foot"]!.Position;
        doll.Hold("Foot", hand.Transform, 8888f);
        room.World.Run(0.2f);
        hand.Transform.Position = new(1_000_000f, -1_000_000f, 0f);
        room.World.Run(0.2f);
        Assert.All(doll.Limbs, l => Assert.True(l.Middle.Length() < 60f && JointGapMetres(l) < 0.2f, $"{l.Bone.Name} {l.Middle} {JointGapMetres(l)}"));
        doll.Release("Foot");
        room.World.Run(3f);
        doll.IsOn = false;
        Assert.True(body.Enabled);
        Assert.Empty(doll.Limbs);

        // A limb's middle should lie half a bone length from its joint. For the leg, 0.4 long,
        // that is 0.2, so a distance of 0.22 counts as a gap of 0.02.
        static float JointGapMetres(RagDollLimb limb) => MathF.Abs(Vector3.Distance(limb.Transform.Position, limb.Middle) - (limb.Bone.End.Length() / 2f));
    }

    [Theory]
    [InlineData(20f)]
    [InlineData(60f)]
    [InlineData(144f)]
    public void Hair_lags_behind_and_comes_back(float framesPerSecond)
    {
        using var room = new Room();
        var head = room.World.Create("head");
        head.Transform.Position = new(0f, 1f, 0f);
        var skeleton = head.Add<Skeleton>();
        Transform? bone = null;
        for (int i = 0; i < 4; i++)
        {
            bone = skeleton.AddBone($"hair{i}", bone, new(0f, -0.1f, 0f), Quaternion.Identity, Matrix4x4.Identity);
        }

        head.Add<SpringBone>(s => s.Root = skeleton["hair0"]);
        room.World.Run(0.5f);
        var still = bone!.Position;
        Assert.Equal(0.6f, still.Y, 0.001f);
        float behind = 0f;
        for (int i = 0; i < framesPerSecond * 4f; i++)
        {
            // Dividing by the frame rate keeps the head at 1.5 units per second in each case, so
            // the same lag is expected at 20 and at 144 frames.
            head.Transform.Position += new Vector3(1.5f / framesPerSecond, 0f, 0f);
            room.World.Step(1f / framesPerSecond);
            float now = head.Transform.Position.X - bone.Position.X;
            // The first three seconds are left for the hair to settle into its lag; in the fourth
            // the lag may hardly change from frame to frame.
            Assert.True(i < framesPerSecond * 3f || MathF.Abs(now - behind) < 0.002f, "it trembles");
            behind = now;
            Assert.Equal(0.1f, Vector3.Distance(bone.Position, bone.Parent!.Position), 0.001f);
        }

        Assert.InRange(behind, 0.11f, 0.15f);
        room.World.Run(4f);
        Assert.Equal(head.Transform.Position.X, bone.Position.X, 0.005f);
    }

    private static (SceneObject Person, Skeleton Bones) Person(Room room)
    {
        var person = room.World.Create("person");
        var bones = person.Add<Skeleton>();
        var hips = bones.AddBone("Hips", null, new(0f, 0.85f, 0f), Quaternion.Identity, Matrix4x4.Identity);
        bones.AddBone("Chest", hips, new(0f, 0.2f, 0f), Quaternion.Identity, Matrix4x4.Identity);
        var leg = bones.AddBone("Leg", hips, new(0f, -0.05f, 0f), Quaternion.Identity, Matrix4x4.Identity);
        bones.AddBone("Foot", leg, new(0f, -0.4f, 0f), Quaternion.Identity, Matrix4x4.Identity);
        return (person, bones);
    }
}
