using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Poses;
using Kobura.Protocol.Rooms;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

/// <summary>Poses and animations that players made, as others see them.</summary>
public sealed class PosesInRoomTests(RoomsFixture rooms) : GameWithBen(rooms)
{
    private static readonly BodyJoint Arm = BodyJoint.Find("RightArm")!;

    [Fact]
    public async Task A_pose_is_seen_while_it_is_shaped_and_ends_when_the_player_goes_on()
    {
        await Meet(Meadow);
        var editor = Ann.GetOrAdd<PoseEditor>();
        editor.Turn(Arm, new Vector3(0f, 0f, 30f));
        await Until(() => Shown(30f));
        editor.Turn(Arm, new Vector3(0f, 0f, 80f));
        await Until(() => Shown(80f));
        editor.Release();
        await Until(() => Told[^1].Arguments is [byte[] { Length: 0 }]);

        bool Shown(float degrees) => Told.LastOrDefault(static c => c.Name == "show pose")?.Arguments is [byte[] sent]
            && KeptAnimation.Unpack(sent)?.Frames[0].Pose.turns.Any(t => t.bone == Arm.Bone && MathF.Abs(t.z - degrees) < 1f) == true;
    }

    [Fact]
    public async Task Who_comes_later_sees_an_animation_until_it_ends_and_then_an_own_way_to_walk()
    {
        KeyFrame At(float degrees) => new() { Pose = new KeptPose { turns = [new() { bone = Arm.Bone, z = degrees }] } };
        await Meet(Meadow, () => BensGame.Call(CallTarget.Others, "show pose", [new KeptAnimation { Frames = [At(10f), At(80f)] }.Pack()], buffered: true));
        var editor = Ben.GetOrAdd<PoseEditor>();
        await Until(() => editor.TurnOf(Arm).Z > 75f);
        await Until(() => editor.TurnOf(Arm).Z < 15f);
        BensGame.Call(CallTarget.Others, "show pose", [Array.Empty<byte>()], buffered: true);
        await Until(() => !editor.IsStill);

        BensGame.Call(CallTarget.Others, "show walk", [Records.ToJson(At(80f).Pose)]);
        await Until(() => editor.TurnOf(Arm).Z > 79f);
        Assert.False(editor.IsStill);
    }

    [Fact]
    public async Task However_fast_an_animation_is_others_see_nobody_flicker()
    {
        var body = BodyJoint.Find(KeptPose.Body)!;
        KeyFrame Facing(float degrees) => new() { Pose = new KeptPose { turns = [new() { bone = body.Bone, y = degrees }] }, Takes = 1 };
        await Meet(Meadow, () => BensGame.Call(CallTarget.Others, "show pose", [new KeptAnimation { Frames = [Facing(-80f), Facing(80f)], Speed = 400 }.Pack()], buffered: true));
        await Until(() => Ben.Get<AnimationPlayer>()?.Playing is not null);
        World.Run(1f);
        bool[] seen = [.. Enumerable.Range(0, 150).Select(_ =>
        {
            World.Step(0.02f);
            return Ben.Get<PoseEditor>()!.TurnOf(body).Y > 40f;
        })];
        Assert.InRange(seen.Zip(seen.Skip(1)).Count(static s => s.First != s.Second), 0, 18);
    }
}
