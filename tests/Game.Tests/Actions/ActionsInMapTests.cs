/*
 * Plays the menu, gear, fights and poses against a loaded map. The constructor builds a fixture,
 * sets the number of NPCs to zero and enters the scene, so each test begins with its own world,
 * half a second old. A test then acts through the avatar's components, the menu's pages and
 * buttons or simulated input, lets game time pass with Run, and checks what came of it. The menu,
 * the avatar and the saved equipment are reached through static members, so they can be used only
 * once the fixture has a scene.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Customization.Motions;
using Kobura.Game.Customization.People;
using Kobura.Game.Foundation;
using Kobura.Game.Interactions;
using Kobura.Game.Places;
using Kobura.Game.Places.Building;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Resources.Saves;
using Kobura.Game.Things.Animals;
using Xunit;

namespace Kobura.GameTests.Actions;

/// <summary>What the menu does with the avatar and with others in a real map.</summary>
public sealed class ActionsInMapTests : IDisposable
{
    private readonly GameFixture _game = new(new Catalogue(typeof(Model).Assembly));

    public ActionsInMapTests()
    {
        // This goes into the save before Enter, so that the scene is already loaded with it.
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        Enter();
    }

    private World World => _game.World;

    private static ActionMenu Menu => ActionMenu.Instance;

    /// <summary>
    /// The avatar is looked up again on each use instead of being kept, because Enter can load the
    /// scene a second time within one test and a kept object would then belong to the earlier
    /// visit.
    /// </summary>
    private static SceneObject Avatar => Game.Player.Avatar.Own(GameState.World)!.Object;

    private static Life Life => Avatar.Get<Life>()!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_hand_has_what_a_movement_needs_and_nothing_afterwards()
    {
        // The order matters: "wave" expects an empty hand right after "sweep", so the broom has to
        // be gone by then and not just hidden among the children.
        foreach (var (movement, thing) in new[] { ("read", "GENERIC_MANGA"), ("sweep", "BROOM"), ("wave", "") })
        {
            Avatar.Get<Posing>()!.Strike(movement);
            World.Run(0.5f);
            // The names of all spawned things in the hand are joined before "(Clone)" is cut out.
            // A manga left over beside the broom would give "GENERIC_MANGABROOM" and fail, where a
            // search for the broom alone would pass.
            Assert.Equal(thing, string.Concat(Avatar.Get<Skeleton>()!["RightHand"]!.Children.Select(static c => c.Object.Name).Where(static n => n.EndsWith("(Clone)", StringComparison.Ordinal))).Replace("(Clone)", ""));
        }
    }

    [Fact]
    public void Of_two_places_the_later_one_counts_and_the_avatar_gets_up_to_stand_there()
    {
        var seat = World.All<Seat>().MinBy(s => Vector3.Distance(s.Transform.Position, Avatar.Transform.Position))!;
        // SitDown has to succeed for the rest to mean anything, so the avatar is first put right
        // in front of the nearest seat.
        Avatar.Transform.Position = seat.Transform.Position + seat.Transform.Forward;
        Assert.True(Avatar.GetOrAdd<Sitter>().SitDown(seat));
        World.Run(4f);
        Avatar.Get<Teleport>()!.To(Place("Place_Fountain"));
        World.Run(0.5f);
        // The second place is named only half a second after the first, while the avatar may still
        // be getting up. The four seconds that follow have to be enough for rising and for the way
        // to the tree.
        Avatar.Get<Teleport>()!.To(Place("Place_OldCherryTree"));
        World.Run(4f);
        Assert.InRange(Vector3.Distance(Place("Place_OldCherryTree"), Avatar.Transform.Position), 0f, 1f);
        Assert.False(Avatar.Get<ThirdPersonCharacter>()!.getAnimatorValue("ai/Teleport"));
    }

    [Fact]
    public void The_menu_takes_out_the_phone()
    {
        Menu.Enter("UTIL");
        Menu.Press("V4");
        Assert.Equal(CameraView.Phone, UIOptions.Instance.mainCamera1!.Object.Get<FollowCamera>()!.View);
    }

    [Fact]
    public void Where_something_holds_on_only_the_way_out_stays_and_it_goes_with_the_other_one()
    {
        var friend = World.Create("Friend");
        // Yields returns false, so choosing something else can't end this engagement. It ends
        // through its way out or, as tested below, when the one in With is gone.
        Engagements.Of(Avatar).Begin(new Engagement("is led", Bars.None, Bars.Walking) { With = friend, Yields = static () => false, WayOut = "CANCEL" });
        World.Run(0.1f);
        Menu.Enter(ActionMenu.First);
        // The pattern also fails to match when there is no V1 at all, so a missing button and a
        // disabled one both count as not usable.
        Assert.False(World.Interface.Find("V1") is { IsUsable: true });
        Assert.True(World.Interface.Find("CANCEL") is { IsUsable: true });

        // Nobody presses CANCEL here. The engagement has to notice within 0.3 seconds that its
        // partner was destroyed, and then the usual buttons return and CANCEL is taken away, not
        // merely disabled.
        friend.Destroy();
        World.Run(0.3f);
        Assert.True(World.Interface.Find("V1") is { IsUsable: true });
        Assert.Null(World.Interface.Find("CANCEL"));
    }

    [Fact]
    public void Who_stands_before_a_dragons_nose_hops_about_unless_their_scepter_scares_it()
    {
        // The dragon stands where the avatar looks and is turned round to face it, so its flame
        // goes straight at the avatar.
        var at = Avatar.Transform.Position + Avatar.Transform.Forward;
        var dragon = World.Spawn("pets/DRAKE", at, Angles.Look(-Avatar.Transform.Forward)).Get<DragonFlame>()!;
        World.Run(0.1f);
        dragon.Sneeze();
        World.Run(1f);
        Assert.Equal("hot-feet", Avatar.Get<Animator>()!.StateName());
        Assert.False(Engagements.Of(Avatar).Can(Bars.Walking));
        // One second after the sneeze the avatar is still hopping and may not walk. Five seconds
        // after it, walking is allowed again, which the second half of the test needs as its
        // starting point.
        World.Run(4f);
        Assert.True(Engagements.Of(Avatar).Can(Bars.Walking));
        Avatar.Get<HeldLook>()!.Change(static worn => worn.SCEPTER_L = 4);
        World.Run(0.1f);
        dragon.Sneeze();
        World.Run(0.1f);
        Assert.True(Engagements.Of(Avatar).Can(Bars.Walking));
    }

    [Fact]
    public void What_the_hands_hold_is_kept_and_comes_back_after_an_instrument()
    {
        Choose("UTIL_LVL4", "V4", "Left hand", "Scepter 3");
        Choose("UTIL_LVL4", "V4", "Right hand", "Scepter 12");
        // The saved numbers are not those in the list: "Scepter 3" for the left hand is stored as
        // 34 and "Scepter 12" for the right hand as 49.
        Assert.Equal((34, 49), (SaveGame.Instance.getKoburasEquipment().SCEPTER_L, SaveGame.Instance.getKoburasEquipment().SCEPTER_R));
        Choose("UTIL_LVL5", "V1", "Guitar");
        World.Run(0.1f);
        // The guitar only switches the scepter's object off and leaves it in its slot. That is why
        // DROP can bring it back without choosing it again.
        Assert.False(Avatar.Get<Equipment>()!.At("LeftHand")!.ActiveSelf);
        Assert.True(World.Interface.Click("DROP"));
        Assert.True(Avatar.Get<Equipment>()!.At("LeftHand")!.ActiveSelf);
        // Clearing the static state and entering the scene again imitates a later visit, so what
        // the avatar holds now has to be built up from the saved equipment.
        AllStaticMemberVariable.resetImportantStaticVariables();
        Enter();
        Assert.True(Avatar.Get<Protection>()!.KeepsOff(Immune.Shoe));
        Assert.NotNull(Avatar.Get<Equipment>()!.At("LeftHand"));
        // A saved choice needn't put an object into the hand: 49 was stored for the right hand,
        // yet its slot is empty after entering, while the left one is filled.
        Assert.Null(Avatar.Get<Equipment>()!.At("RightHand"));
    }

    [Theory]
    [InlineData("""{"uniformTexture_KEY":"BLAZER_SUMMER_DEFAULT"}""", true)]
    [InlineData("{ half a", false)]
    public void Only_a_whole_outfit_of_somebody_else_is_put_on(string sent, bool isWorn)
    {
        string before = SaveGame.Instance.getKoburasEquipment().uniform_KEY;
        // The reply is a status, a dagger as separator and the outfit as Base64 of its UTF-8 JSON.
        // The broken text is therefore found out only after decoding.
        _game.Web.Replies["getRandomOutfit"] = "OK†" + Convert.ToBase64String(System.Text.Encoding.UTF8.GetBytes(sent));
        Avatar.Get<QuickChange>()!.WearSurprise();
        World.Run(0.5f);
        Assert.Equal(isWorn ? "BLAZER_SUMMER_DEFAULT" : before, SaveGame.Instance.getKoburasEquipment().uniform_KEY);
        // Without this the first row would prove nothing, since a player who already wore that
        // uniform would pass with no change at all.
        Assert.NotEqual("BLAZER_SUMMER_DEFAULT", before);
    }

    [Fact]
    public void Where_all_go_about_in_the_same_clothes_a_surprise_is_still_one()
    {
        var worn = SaveGame.Instance.getKoburasEquipment();
        // The outfit is kept as text because the object itself may be changed in place, and then
        // comparing it with itself would show no difference.
        string before = Records.ToJson(worn);
        // The server hands back the player's own outfit. Putting it on as it is would change
        // nothing, so WearSurprise has to come up with a difference of its own.
        _game.Web.Replies["getRandomOutfit"] = "OK†" + Convert.ToBase64String(System.Text.Encoding.UTF8.GetBytes(Records.ToJson(EquippedKoburaTransfer.Mine())));
        Avatar.Get<QuickChange>()!.WearSurprise();
        World.Run(0.5f);
        Assert.NotEqual(before, Records.ToJson(SaveGame.Instance.getKoburasEquipment()));
        Assert.Equal("cheer", Avatar.Get<Animator>()!.StateName());
        World.Run(3f);
        Assert.NotEqual("cheer", Avatar.Get<Animator>()!.StateName());
    }

    [Fact]
    public void A_ring_stays_on_its_finger_and_every_list_leads_back_to_the_one_before()
    {
        Open("UTIL_LVL6", "V1");
        string[] way = ["Left ring finger", "Acquaintance", "Red"];
        // Each row is searched for only when its turn comes, because using one replaces the
        // entries with those of the next list.
        Array.ForEach(way, row => Menu.Bar.List.Entries.First(e => e.Text == row).Use());
        Assert.Equal(3, SaveGame.Instance.getKoburasEquipment().RINGS.l_ring);
        Assert.NotNull(Avatar.Get<Equipment>()!.At("L_RING"));
        // Three lists were passed: finger, kind and colour. Two steps back lead from the colours
        // to the fingers, and a third one, from the first list, closes it.
        Menu.Bar.List.GoBack();
        Menu.Bar.List.GoBack();
        Assert.Contains(Menu.Bar.List.Entries, static e => e.Text == "Right index finger");
        Menu.Bar.List.GoBack();
        Assert.False(Menu.IsListOpen);
    }

    [Fact]
    public void Who_has_no_life_left_gets_up_again_where_they_are()
    {
        var before = Avatar.Transform.Position;
        // Four hits of 3 make 12, more than the 10 points of a full life, so this also checks that
        // Left stops at 0 and doesn't go below it.
        for (int i = 0; i < 4; i++)
        {
            Life.Take(new Hit(3));
        }

        Assert.Equal(0, Life.Left);
        Assert.True(World.RunUntil(static () => Life.Left == Life.Full, 8f));
        // Losing all life must not send the player back to the start scene; they recover on the
        // spot, at most half a unit from where they fell.
        Assert.False(AllStaticMemberVariable.isSTARTSCENELOADED());
        Assert.InRange(Vector3.Distance(before, Avatar.Transform.Position), 0f, 0.5f);
    }

    [Fact]
    public void Whom_foam_beats_falls_over_and_stands_up_again_unless_a_shield_keeps_it_off()
    {
        var friend = World.Create("Friend");
        friend.Transform.Position = Avatar.Transform.Position + new Vector3(2f, 0.1f, 0f);
        PersonBuilder.Build(friend, new Look());
        friend.Add<CharacterBody>();
        World.Run(0.2f);
        var life = Life.Of(friend)!;
        // Of 10 points 6 are taken and 4 stay, so the friend is not out yet. The next 6 are more
        // than what is left and bring them down.
        life.Take(new Hit(6, Avatar));
        Assert.Equal((4, false), (life.Left, life.IsOut));
        life.Take(new Hit(6, Avatar));
        World.Run(2.5f);
        Assert.False(Engagements.Of(friend).Can(Bars.Walking));
        // The height of the head above the feet tells lying from standing: less than 0.8 means
        // they have fallen, more than 0.9 after the next six seconds means they are up.
        Assert.True(friend.Get<Skeleton>()!["Head"]!.Position.Y < friend.Transform.Position.Y + 0.8f);
        World.Run(6f);
        Assert.Equal((Life.Full, true), (life.Left, Engagements.Of(friend).Can(Bars.Walking)));
        Assert.True(friend.Get<Skeleton>()!["Head"]!.Position.Y > friend.Transform.Position.Y + 0.9f);

        // Who lies there can't cast anything.
        Life.Take(new Hit(Life.Full, friend));
        Menu.Enter("UTIL_LVL3_THROW");
        // The same button is pressed twice. While the avatar is out it must not raise a shield;
        // after six seconds it does, and then the hit of 6 takes nothing away.
        Menu.Press("V3");
        Assert.False(Avatar.Get<Protection>()!.KeepsOff(Immune.Magic));
        World.Run(6f);
        Menu.Press("V3");
        Life.Take(new Hit(6, friend));
        Assert.Equal(Life.Full, Life.Left);
        Menu.Press("V1");
        World.Run(2f);
        Assert.Single(World.All<Ice>());
    }

    [Fact]
    public void Another_avatar_has_the_same_abilities_for_itself()
    {
        var other = World.Create("Friend");
        other.Transform.Position = Avatar.Transform.Position + new Vector3(2f, 0.1f, 0f);
        PersonBuilder.Build(other, new Look());
        other.Add<CharacterBody>();
        // Furnish adds the parts an avatar has, such as Growing, Flying and Protection, which are
        // then used on the friend directly and not through the player's menu.
        Doors.Furnish(other, Home.Avatar);
        World.Run(0.2f);
        other.Get<Growing>()!.Become(105);
        other.Get<Flying>()!.Rise();
        // The hit comes before the shield is raised, so it counts and leaves 10 - 3 = 7. In the
        // other order nothing would be lost.
        other.Get<Life>()!.Take(new Hit(3, Avatar));
        other.Get<Protection>()!.RaiseShield();
        World.Run(1f);
        Assert.True(other.Transform.Position.Y > Avatar.Transform.Position.Y + 1f && other.Transform.LocalScale.Y > 1.04f);
        // The friend's flying must reach neither the player's own character nor the player's menu,
        // which stays on its first page.
        Assert.Equal((false, ActionMenu.First), (Avatar.Get<ThirdPersonCharacter>()!.m_Flying, Menu.Page.Key));
        Assert.Equal((true, false), (other.Get<Protection>()!.KeepsOff(Immune.Magic), Avatar.Get<Protection>()!.KeepsOff(Immune.Magic)));
        Assert.Equal((7, Life.Full), (other.Get<Life>()!.Left, Life.Left));
    }

    [Fact]
    public void A_shaped_pose_holds_until_the_player_walks_on()
    {
        var hand = Avatar.Get<Skeleton>()!["RightHand"]!;
        Open("POSE", "V1");
        World.Run(0.5f);
        var editor = Avatar.Get<PoseEditor>()!;
        float hanging = hand.Position.Y;
        var joints = (ScrollList)World.Interface.Find("bones")!;
        // The list holds only the rows in view as elements, so it is scrolled on row by row until
        // the one for the right arm can be found.
        for (int i = 0; World.Interface.Find("RightArm") is null; i++)
        {
            joints.Reveal(i);
        }

        World.Interface.Click("RightArm");
        World.Run(0.1f);
        // The key is let go between presses so that nine separate ones are seen. Together they
        // have to turn the arm by 30 to 90 degrees.
        for (int i = 0; i < 9; i++)
        {
            World.Input.Press(Key.PageUp);
            World.Run(0.05f);
            World.Input.Release(Key.PageUp);
            World.Run(0.05f);
        }

        Assert.InRange(MathF.Abs(editor.TurnOf(BodyJoint.Find("RightArm")!).Z), 30f, 90f);
        // A single undo takes back all nine presses and the hand hangs as low as before. The redo
        // afterwards restores the raised arm, which has to stay up once the editor is closed.
        World.Interface.Click("undo");
        World.Run(0.1f);
        Assert.Equal(hanging, hand.Position.Y, 0.001f);
        World.Interface.Click("redo");
        World.Interface.Click("close");
        World.Run(1f);
        Assert.True(hand.Position.Y > hanging + 0.05f);
        World.Input.Press(Key.W);
        World.Run(1f);
        World.Input.Release(Key.W);
        Assert.False(editor.IsStill);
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
        // The point to click is moved a little off the joint: 0.15 up from the head's joint in its
        // own directions, and 0.02 down in the world for the others.
        var at = bone == "Head" ? bones[bone]!.Point(new Vector3(0f, 0.15f, 0f)) : bones[bone]!.Position - new Vector3(0f, 0.02f, 0f);
        var size = World.Interface.Size;
        // ToView gives fractions of the screen and needs its aspect ratio; multiplying by the size
        // turns them into the coordinates of the pointer.
        var seen = UIOptions.Instance.mainCamera1!.ToView(at, size.X / size.Y);
        World.Input.MovePointer(new Vector2(seen.X, seen.Y) * size);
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
        // After "move" the arrow-like page keys shift the chosen pelvis instead of turning it.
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
        // Eight presses downwards end in this narrow band just above the ground, so the pelvis is
        // held there and doesn't sink through.
        Assert.InRange(low, 0.05f, 0.1f);
        // The pose goes through JSON and back, so the height of the pelvis has to survive being
        // written and read, not just being copied.
        var kept = KeptPose.Read(Records.ToJson(KeptPose.Of(editor)))!;
        editor.Release();
        World.Run(0.5f);
        // The body must first have risen again, or showing the kept pose would have nothing to
        // restore.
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

        _game.Storage.WriteText("poses-safes/Wave", kept);
        // The text stays well-formed JSON: the entry for the right arm gets "NaN" as its x and is
        // closed, and a new entry for the left arm takes over the old numbers. One bad entry has
        // to spoil the whole pose, so the intact one beside it isn't shown either.
        _game.Storage.WriteText("poses-safes/Broken", kept.Replace("\"RightArm\",", "\"RightArm\",\"x\":\"NaN\",\"y\":0,\"z\":0},{\"bone\":\"LeftArm\",", StringComparison.Ordinal));
        Menu.Enter("POSE");
        World.Run(0.1f);
        World.Interface.Click("V2");
        World.Interface.Click("Kept and shared poses");
        World.Interface.Click("Broken");
        World.Interface.Click("use");
        Assert.Equal((false, Roles.Failure), (editor.IsStill, World.Interface.Find("notice")!.Role));
        World.Interface.Click("Wave");
        World.Interface.Click("use");
        Assert.Equal(90f, editor.TurnOf(arm).Z, 1f);
    }

    [Fact]
    public void Loading_paint_passes_over_the_kinds_that_are_used_up()
    {
        var paints = Avatar.Get<Paints>()!;
        paints.Add(PaintKind.Fire, 2);
        // Three loads give fire, nothing, and fire again. The round has a place for nothing
        // loaded, and kinds without any stock are left out of it.
        PaintKind?[] loaded = [.. Enumerable.Range(0, 3).Select(_ =>
        {
            paints.LoadNext();
            return paints.Loaded;
        })];
        Assert.Equal([PaintKind.Fire, null, PaintKind.Fire], loaded);
    }

    private static Vector3 Place(string name) => Kobura.Game.Places.Town.TownPlaces.All.First(p => p.Name == name).At;

    private void Enter()
    {
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(0.5f);
    }

    private static void Open(string page, string button)
    {
        Menu.Enter(page);
        Menu.Press(button);
    }

    /// <summary>
    /// Uses the rows one after another, each in the list that the one before has opened, and closes
    /// the list at the end. A row that isn't there makes First throw.
    /// </summary>
    private static void Choose(string page, string button, params string[] rows)
    {
        Open(page, button);
        foreach (string row in rows)
        {
            Menu.Bar.List.Entries.First(e => e.Text == row).Use();
        }

        Menu.CloseList();
    }
}
