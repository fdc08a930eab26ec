/*
 * Checks the limits that keep a body's pose natural, from both sides: wild rotations must be
 * brought back, and the game's own poses must pass almost unchanged. Poses are set on the bones
 * directly or by a clip, then limited by a step of the world or by NaturalPose.Limit, and judged
 * by where the bones end up. One test covers the conversion between joint angles and rotations.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests;

public sealed class NaturalPoseTests
{
    [Fact]
    public void Legs_stay_together_in_every_pose()
    {
        using var world = new World();
        var person = world.Create("person");
        var bones = HumanSkeleton.Build(person);
        // The controller stays disabled; the limits on the legs have to take effect in the world's
        // step all the same.
        PersonController.AddTo(person).Enabled = false;
        // The fixed seed gives the same 300 poses at each run, so a failure can be repeated.
        var random = new Random(3);
        float Any() => (float)random.NextDouble() * 360f;
        for (int i = 0; i < 300; i++)
        {
            foreach (var bone in bones.Bones)
            {
                bone.LocalRotation = Angles.ToRotation(Any(), Any(), Any());
            }

            world.Step(0.01f);
            var (right, left) = (Thigh("Right"), Thigh("Left"));
            // For directions of length 1 the dot product is the cosine of the angle between them,
            // so 0.1 allows the thighs to part by about 84 degrees.
            Assert.InRange(Vector3.Dot(right, left), 0.1f, 1f);
            Assert.InRange(right.X - left.X, -0.5f, 0.5f);
        }

        // The direction is taken relative to the hips, so that turning the whole body makes no
        // difference. Dividing by 0.24 brings a thigh of that length to 1.
        Vector3 Thigh(string side) => bones["Hips"]!.InverseDirection(bones[side + "Leg"]!.Position - bones[side + "UpLeg"]!.Position) / 0.24f;
    }

    [Theory]
    [InlineData("Right")]
    [InlineData("Left")]
    public void No_middle_finger_stands_out_alone(string side)
    {
        using var world = new World();
        var bones = HumanSkeleton.Build(world.Create("person"));
        // Finger joints are the bones of this hand whose names end in a digit, which leaves out
        // the hand itself.
        foreach (var joint in BodyJoint.Groups.SelectMany(static g => g.Joints).Where(j => j.Bone.StartsWith(side + "Hand", StringComparison.Ordinal) && char.IsDigit(j.Bone[^1])))
        {
            // All fingers are bent by 85 degrees except the middle one, which stays straight.
            bones[joint.Bone]!.LocalRotation = joint.Rotation(new Vector3(joint.Bone.Contains("Middle", StringComparison.Ordinal) ? 0f : 85f, 0f, 0f));
        }

        NaturalPose.Limit(bones);
        // Measured from the hand to the third joint, the middle finger may reach at most 1.6 times
        // as far as the bent ring finger.
        Assert.InRange(Reach("Middle"), 0f, 1.6f * Reach("Ring"));

        float Reach(string finger) => Vector3.Distance(bones[$"{side}Hand"]!.Position, bones[$"{side}Hand{finger}3"]!.Position);
    }

    [Fact]
    public void Angles_come_back_as_they_were_given_wherever_an_arm_goes()
    {
        var arm = BodyJoint.Find("LeftArm")!;
        // The arm is swung far past 90 degrees, where the same rotation can also be written with
        // quite different angles. The joint has to return the ones it was given.
        for (float ahead = -60f; ahead <= 200f; ahead += 20f)
        {
            var given = new Vector3(ahead, -170f, 85f);
            Assert.True(Vector3.Distance(given, arm.Angles(arm.Rotation(given))) < 0.5f, $"{given}");
        }
    }

    [Theory]
    [InlineData("idle")]
    [InlineData("pose-peace")]
    [InlineData("pose-heart")]
    [InlineData("pose-thumb")]
    [InlineData("pose-jump")]
    [InlineData("pose-fist")]
    [InlineData("sit")]
    [InlineData("sit-knees")]
    [InlineData("idle-2")]
    [InlineData("salute")]
    [InlineData("lie")]
    public void The_games_own_poses_stay_as_they_are(string pose)
    {
        using var world = new World();
        var bones = HumanSkeleton.Build(world.Create("person"));
        bones.Object.Add<ClipPlayer>().Play(Movements.Get(pose)!);
        world.Run(0.5f);
        // The positions are copied into an array now; a lazy query would read them only after the
        // limits have changed the bones.
        var before = bones.Bones.Select(static b => b.Position).ToArray();
        var fingers = bones.Bones.Where(static b => char.IsDigit(b.Name[^1]) && b.Name.Contains("Hand", StringComparison.Ordinal))
            .Select(static b => (Bone: b, Turn: b.LocalRotation)).ToArray();
        NaturalPose.Limit(bones);
        // Fingers are compared by rotation, since a bent fingertip moves too little for the 3 cm
        // allowed below. A dot product of 0.999 equals a turn of about 5 degrees.
        Assert.All(fingers, static f => Assert.True(MathF.Abs(Quaternion.Dot(f.Turn, f.Bone.LocalRotation)) > 0.999f, $"{f.Bone.Name} bent"));
        Assert.All(bones.Bones.Zip(before), b => Assert.True(Vector3.Distance(b.First.Position, b.Second) < 0.03f, $"{b.First.Name} moved"));
    }
}
