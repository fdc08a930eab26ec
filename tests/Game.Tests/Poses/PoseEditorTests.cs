/*
 * Tests the pose editor through its screen, with clicks, keys and the pointer, and directly
 * through Turn and Show. Poses go out of the editor with KeptPose.Of, through JSON or a save slot,
 * and back with Show. A pose holds until the player walks or Release is called, and the body needs
 * some world time to settle after that. The screen also needs a few frames between an input and
 * its result.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.GameTests.Actions;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Poses;

public sealed class PoseEditorTests : GameInMap
{
    [Fact]
    public void A_shaped_pose_holds_until_the_player_walks_on()
    {
        var hand = Avatar.Get<Skeleton>()!["RightHand"]!;
        Open("POSE", "V1");
        World.Run(0.5f);
        var editor = Avatar.Get<PoseEditor>()!;
        float hanging = hand.Position.Y;
        var joints = (ScrollList)World.Interface.Find("bones")!;
        // Only rows scrolled into view can be found, so the list is moved on until the arm has
        // one.
        for (int i = 0; World.Interface.Find("RightArm") is null; i++)
        {
            joints.Reveal(i);
        }

        World.Interface.Click("RightArm");
        World.Run(0.1f);
        // Choosing a bone must not scroll its row out of the list.
        Assert.InRange(World.Interface.Find("RightArm")!.Area.Bottom, joints.Area.Y, joints.Area.Bottom);
        for (int i = 0; i < 9; i++)
        {
            World.Input.Press(Key.PageUp);
            World.Run(0.05f);
            World.Input.Release(Key.PageUp);
            World.Run(0.05f);
        }

        // Nine presses have to add up to something between 30 and 90 degrees; which way the angle
        // counts does not matter here.
        Assert.InRange(MathF.Abs(editor.TurnOf(BodyJoint.Find("RightArm")!).Z), 30f, 90f);
        World.Interface.Click("undo");
        World.Run(0.1f);
        // A single undo takes back all nine presses, as the hand hangs where it did at first.
        Assert.Equal(hanging, hand.Position.Y, 0.001f);
        World.Interface.Click("redo");
        World.Interface.Click("close");
        World.Run(1f);
        // Closing the screen leaves the pose in place, with the hand still raised.
        Assert.True(hand.Position.Y > hanging + 0.05f);
        World.Input.Press(Key.W);
        World.Run(1f);
        World.Input.Release(Key.W);
        Assert.False(editor.IsStill);
    }

    [Fact]
    public void An_unfinished_pose_can_be_restored_after_a_change_of_maps_or_a_restart()
    {
        var arm = BodyJoint.Find("RightArm")!;
        Avatar.GetOrAdd<PoseEditor>().Turn(arm, new Vector3(0f, 0f, 40f));
        // Long enough for the pose to be stored by itself while the game runs.
        World.Run(16f);
        Assert.Equal(40f, new SaveSlots<KeptPose>("last-pose").Load("pose")!.AnglesOf(arm).Z, 1f);
        Avatar.GetOrAdd<PoseEditor>().Turn(arm, new Vector3(0f, 0f, 50f));
        // No time has passed since the turn to 50, so the change of maps itself has to store it.
        Enter();
        var editor = Avatar.GetOrAdd<PoseEditor>();
        // The new avatar starts without the old pose, which comes back only when it is loaded and
        // shown.
        Assert.NotEqual(50f, editor.TurnOf(arm).Z, 1f);
        new SaveSlots<KeptPose>("last-pose").Load("pose")!.Show(editor);
        Assert.Equal(50f, editor.TurnOf(arm).Z, 1f);
    }

    [Theory]
    [InlineData("LeftLeg", "Left knee")]
    [InlineData("LeftHand", "Left hand")]
    [InlineData("Head", "Head")]
    public void A_click_on_the_body_picks_the_bone_there(string bone, string text)
    {
        Open("POSE", "V1");
        World.Run(2f);
        var bones = Avatar.Get<Skeleton>()!;
        // The origin of a bone lies at its joint, so the head is aimed at 0.15 above it, inside
        // the skull, and other bones just below theirs.
        var at = bone == "Head" ? bones[bone]!.Point(new Vector3(0f, 0.15f, 0f)) : bones[bone]!.Position - new Vector3(0f, 0.02f, 0f);
        var size = World.Interface.Size;
        var seen = UIOptions.Instance.mainCamera1!.ToView(at, size.X / size.Y);
        // The view position is a share of the screen: 0.5 across on a width of 800 is 400.
        World.Input.MovePointer(new Vector2(seen.X, seen.Y) * size);
        // The pointer has to rest there for some frames before the button goes down.
        World.Run(0.1f);
        World.Input.Press(PointerButton.Left);
        World.Run(0.1f);
        World.Input.Release(PointerButton.Left);
        World.Run(0.1f);
        Assert.Equal(text, ((Label)World.Interface.Find("chosen")!).Text);
    }

    [Fact]
    public void Moving_the_whole_body_ends_at_the_ground_and_is_kept_with_the_pose()
    {
        Open("POSE", "V1");
        World.Run(0.5f);
        World.Interface.Click("PelvisRoot");
        World.Run(0.1f);
        World.Interface.Click("move");
        for (int i = 0; i < 8; i++)
        {
            World.Input.Press(Key.PageDown);
            World.Run(0.05f);
            World.Input.Release(Key.PageDown);
            World.Run(0.05f);
        }

        var editor = Avatar.Get<PoseEditor>()!;
        float low = editor.Pelvis.Y;
        // The body stops just above the ground however often the key is pressed.
        Assert.InRange(low, 0.05f, 0.1f);
        var kept = KeptPose.Read(Records.ToJson(KeptPose.Of(editor)))!;
        editor.Release();
        World.Run(0.5f);
        // Letting go brings the hips up again, which proves that the low position afterwards comes
        // from the kept pose.
        Assert.True(editor.Pelvis.Y > 0.4f);
        kept.Show(editor);
        Assert.Equal(low, editor.Pelvis.Y, 0.001f);
    }

    [Fact]
    public void A_kept_pose_comes_back_after_walking_and_a_damaged_one_moves_nothing()
    {
        var (editor, arm) = (Avatar.GetOrAdd<PoseEditor>(), BodyJoint.Find("RightArm")!);
        editor.Turn(arm, new Vector3(0f, 0f, 90f));
        string kept = Records.ToJson(KeptPose.Of(editor));
        editor.Release();
        World.Run(0.5f);
        Assert.NotEqual(90f, editor.TurnOf(arm).Z, 1f);

        Storage.WriteText("poses-safes/Wave", kept);
        // Gives the right arm an angle that is no number and hands its real angles to the left
        // arm, so the text remains proper JSON and only the value is wrong.
        Storage.WriteText("poses-safes/Broken", kept.Replace("\"RightArm\",", "\"RightArm\",\"x\":\"NaN\",\"y\":0,\"z\":0},{\"bone\":\"LeftArm\",", StringComparison.Ordinal));
        Menu.Enter("POSE");
        World.Run(0.1f);
        World.Interface.Click("V2");
        World.Interface.Click("Kept and shared poses");
        World.Interface.Click("Broken");
        World.Interface.Click("use");
        // The damaged pose is refused as a whole: a notice reports the failure and the editor
        // holds nothing, not even the joints that could be read.
        Assert.Equal((false, Roles.Failure), (editor.IsStill, World.Interface.Find("notice")!.Role));
        World.Interface.Click("Wave");
        World.Interface.Click("use");
        Assert.Equal(90f, editor.TurnOf(arm).Z, 1f);
    }
}
