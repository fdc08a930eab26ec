/*
 * Tests finding one's way and the menu around it in a loaded map: teleporting, quests that lead to
 * a sight, a person or a thing, the phone's focus, directions in words and the buttons on screen.
 * Quest tests share one path: they set a goal with QuestManager, wait a second, and let GoToGoal
 * choose it from the menu as a player would. FocusedSpot then tells what the phone's camera has in
 * view.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Game.Story.Photos;
using Kobura.Stage.Models;
using Xunit;

namespace Kobura.GameTests.Actions;

public sealed class MenuInMapTests : GameInMap
{
    [Fact]
    public void A_seated_avatar_gets_up_and_teleports_to_the_place_chosen_last()
    {
        var seat = World.All<Seat>().MinBy(s => Vector3.Distance(s.Transform.Position, Avatar.Transform.Position))!;
        // The seat must be within reach for SitDown to return true, so the avatar is set down
        // before it.
        Avatar.Transform.Position = seat.Transform.Position + seat.Transform.Forward;
        Assert.True(Avatar.GetOrAdd<Sitter>().SitDown(seat));
        World.Run(4f);
        Avatar.Get<Teleport>()!.GoTo(Place("Place_Fountain"));
        World.Run(0.5f);
        // This second goal comes while the first is barely half a second old and has to replace
        // it.
        Avatar.Get<Teleport>()!.GoTo(Place("Place_OldCherryTree"));
        World.Run(4f);
        Assert.InRange(Vector3.Distance(Place("Place_OldCherryTree"), Avatar.Transform.Position), 0f, 1f);
        var tree = World.Find("OldCherryTree")!.Transform.Position - Avatar.Transform.Position;
        // The height is dropped so that only the direction on the ground counts. A product of 0.95
        // allows about 18 degrees off the tree, and 1.01 leaves room for rounding.
        Assert.InRange(Vector3.Dot(Avatar.Transform.Forward, Vector3.Normalize(tree with { Y = 0f })), 0.95f, 1.01f);
        Assert.False(Avatar.Get<ThirdPersonCharacter>()!.getAnimatorValue("ai/Teleport"));
    }

    [Fact]
    public void A_player_who_is_led_to_a_sight_has_it_in_the_phones_focus() =>
        Assert.Empty(PhotoSpot.All.Where(s => s.Scene == World.ActiveScene.Name).Where(spot =>
        {
            QuestManager.Instance.Visit(new QuestHint("", spot.ObjectName), static () => true);
            World.Run(1f);
            GoToGoal();
            return FocusedSpot() != spot.ObjectName;
        }).Select(static s => s.Caption));

    [Theory]
    [InlineData("GymMural", 40f, 0f, 28f, true)]
    [InlineData("GymMural", 40f, 0f, 44f, false)]
    [InlineData("MusicRoom", 8.5f, 6.6f, 45.2f, true)]
    [InlineData("MusicRoom", 11.5f, 6.6f, 48f, false)]
    [InlineData("ScienceRoom", 19.5f, 3.3f, 48f, false)]
    public void A_sight_counts_only_where_one_sees_it(string key, float x, float y, float z, bool isSeen)
    {
        string name = PhotoSpot.NamePrefix + key;
        Avatar.Transform.Position = new Vector3(x, y, z);
        World.Run(1f);
        // The camera is turned to the sight in each row, also where it must not count, so the
        // place alone decides and not the direction of the look.
        Eye.LookAt(World.Find(name)!.Transform.Position);
        Assert.Equal(isSeen, FocusedSpot() == name);
    }

    [Fact]
    public void A_player_who_goes_to_a_sought_person_arrives_beside_them()
    {
        var sought = World.Spawn("people/student", Place("Place_Fountain") + new Vector3(9f, 0f, 0f));
        sought.Name = "Sought";
        sought.GetOrAdd<Mind>();
        QuestManager.Instance.Visit(new QuestHint("", sought.Name), static () => true);
        World.Run(1f);
        GoToGoal();
        // The lower limit keeps the player from arriving inside the person, the upper one from
        // stopping too far away.
        Assert.InRange(Vector3.Distance(sought.Transform.Position, Avatar.Transform.Position), 0.5f, 3f);
    }

    [Fact]
    public void The_way_to_a_thing_in_the_yard_does_not_lead_into_the_room_behind_the_wall()
    {
        var egg = new Vector3(11f, 0f, 36f);
        World.Create("Egg").Transform.Position = egg;
        QuestManager.Instance.Visit(new QuestHint("", "") { TargetObject = World.Find("Egg") }, static () => true);
        World.Run(1f);
        GoToGoal();
        // The nearest free ground may lie behind a wall, so distance alone is not enough: the
        // player must also end in the same room as the egg, here the open yard.
        Assert.InRange(Vector3.Distance(egg, Avatar.Transform.Position), 5f, 12f);
        Assert.True(Kobura.Game.Places.Place.AreInOneRoom(World, egg, Avatar.Transform.Position));
    }

    [Fact]
    public void The_way_in_words_names_the_door_as_the_player_sees_it()
    {
        Avatar.Transform.SetPositionAndRotation(new Vector3(8.5f, 6.6f, 45.2f), Quaternion.Identity);
        World.Run(1f);
        var door = World.All<Door>().MinBy(d => Vector3.Distance(d.Transform.Position, Avatar.Transform.Position))!.Transform.Position;
        // "Ahead" depends on where the player looks, so the eye is first turned to the nearest
        // door. The goal lies 3.8 units further along z, which is why one digit of metres is
        // enough.
        Eye.LookAt(door);
        World.Run(0.1f);
        Assert.Matches("^[1-9] m ahead, through the door$", WayInWords.To(new Vector3(8.5f, 6.6f, 49f), Avatar));
    }

    [Fact]
    public void The_menu_takes_out_the_phone()
    {
        Menu.Enter("UTIL");
        Menu.Press("V4");
        Assert.Equal(CameraView.Phone, UIOptions.Instance.mainCamera1!.Object.Get<FollowCamera>()!.View);
    }

    [Fact]
    public void A_player_who_is_led_can_choose_only_the_way_out_until_the_leader_is_gone()
    {
        var friend = World.Create("Friend");
        // It forbids walking and doesn't yield, so while it lasts CANCEL is the only choice
        // offered of the two looked at here.
        Engagements.Of(Avatar).Begin(new Engagement("is led", Bars.None, Bars.Walking) { With = friend, Yields = static () => false, EndButton = "CANCEL" });
        World.Run(0.1f);
        Menu.Enter(ActionMenu.UsualPage);
        Assert.False(World.Interface.Find("V1") is { IsUsable: true });
        Assert.True(World.Interface.Find("CANCEL") is { IsUsable: true });

        friend.Destroy();
        World.Run(0.3f);
        Assert.True(World.Interface.Find("V1") is { IsUsable: true });
        Assert.Null(World.Interface.Find("CANCEL"));
    }

    [Fact]
    public void No_word_of_a_remark_lies_behind_the_buttons()
    {
        // The reader is switched off so that it can't put its own text in the label. Single also
        // makes sure there is just one.
        World.All<DialogueReader>().Single().Enabled = false;
        var label = World.Interface.Screen<PromptLabel>()!;
        Rect[] people = [new(543f, 300f, 89f, 290f), new(1000f, 300f, 89f, 290f)];
        for (int i = 0; i < 2; i++)
        {
            label.Show("Stand still, and the little animal comes to greet you", "", new Vector3(0.56f, 0.8f, 3f), others: people, acts: false);
            World.Run(0.1f);
        }

        // Covered has to have a value by now, and no button of the bar may touch that area,
        // whatever place the label chose between the two people.
        Assert.DoesNotContain(World.Interface.Screen<ActionBar>()!.Root.Tree().OfType<Button>(), b => b.Area.Touches(label.Covered!.Value));
    }

    private static Vector3 Place(string name) => Kobura.Game.Places.Town.TownPlaces.All.First(p => p.Name == name).At;

    private static FollowCamera Eye => UIOptions.Instance.mainCamera1!.Object.Get<FollowCamera>()!;

    private void GoToGoal()
    {
        Open("UTIL_LVL7", "V1");
        World.Run(0.2f);
        var shown = World.Interface.Screen<ActionBar>()!.Root.Tree().ToList();
        var goal = shown.OfType<Label>().First(static l => l.Text == "Your goal");
        // The row's button is the first one whose area encloses the label "Your goal". Its action
        // is called directly, without a pointer, and three seconds are given for the way.
        shown.OfType<Button>().First(goal.IsInside).Clicked!();
        World.Run(3f);
    }

    /// <summary>
    /// Switches to the phone, waits for the focus to settle, reads the spot and returns to the view
    /// over the shoulder. The result is null if no spot is in focus, which callers treat like a
    /// wrong one.
    /// </summary>
    private string? FocusedSpot()
    {
        Eye.View = CameraView.Phone;
        World.Run(0.7f);
        string? name = World.Interface.Screen<PhotoFocus>()!.Spot?.ObjectName;
        Eye.View = CameraView.Shoulder;
        return name;
    }
}
