/*
 * Checks the built skeleton's proportions, first with hanging arms and then with one arm's turn
 * removed.
 */
using Kobura.Engine;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests;

public sealed class HumanSkeletonTests
{
    [Fact]
    public void Hands_hang_beside_the_hips_and_spread_when_the_arms_are_not_turned()
    {
        using var world = new World();
        var bones = HumanSkeleton.Build(world.Create("person"));
        var (right, left) = (bones["RightHand"]!, bones["LeftHand"]!);
        Assert.Equal(-left.Position.X, right.Position.X, 4);
        Assert.InRange(right.Position.Y, 0.4f, 0.7f);

        // Without its rotation the arm points straight out to the side, so the hand has to be
        // level with the shoulder.
        bones["RightArm"]!.LocalRotation = System.Numerics.Quaternion.Identity;
        Assert.Equal(bones["RightShoulder"]!.Position.Y, right.Position.Y, 4);
        Assert.True(right.Position.X > 0.4f);
    }
}
