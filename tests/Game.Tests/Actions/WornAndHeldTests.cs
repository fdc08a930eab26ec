/*
 * Plays through whole pieces of the game to check what the avatar wears and holds, and what of it
 * outlasts a new entry into the map. The tests act as a player would, through menu rows, clicks
 * and components of the avatar, let the world run for a while and then compare the saved equipment
 * with what hangs on the body. Answers of the server are put into Web.Replies before the action
 * that asks for them. Enter stands for the change of map, so whatever is asserted after it must
 * have been carried over.
 */
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Interactions;
using Kobura.Game.Poses;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Actions;

public sealed class WornAndHeldTests : GameInMap
{
    [Fact]
    public void The_hand_has_what_a_movement_needs_and_nothing_afterwards()
    {
        foreach (var (movement, thing) in new[] { ("read", "GENERIC_MANGA"), ("sweep", "BROOM"), ("wave", "") })
        {
            Avatar.Get<Posing>()!.Strike(movement);
            World.Run(0.5f);
            // The names of the clones in the hand are joined into one string, so a thing left over
            // from the movement before fails the comparison too: a manga still held while sweeping
            // would add its name to BROOM.
            Assert.Equal(thing, string.Concat(Avatar.Get<Skeleton>()!["RightHand"]!.Children
                .Select(static c => c.Object.Name).Where(static n => n.EndsWith("(Clone)", StringComparison.Ordinal)))
                .Replace("(Clone)", ""));
        }
    }

    [Fact]
    public void What_the_hands_hold_is_kept_and_comes_back_after_an_instrument()
    {
        Choose("UTIL_LVL4", "V4", "Left hand", "Scepter 3");
        Choose("UTIL_LVL4", "V4", "Right hand", "Scepter 12");
        // The saved numbers are not those in the menu: row 3 for the left hand is stored as 34,
        // row 12 for the right hand as 49.
        Assert.Equal((34, 49), (SaveGame.Instance.getKoburasEquipment().SCEPTER_L, SaveGame.Instance.getKoburasEquipment().SCEPTER_R));
        Choose("UTIL_LVL5", "V1", "Guitar");
        World.Run(0.1f);
        Assert.False(Avatar.Get<Equipment>()!.At("LeftHand")!.ActiveSelf);
        Assert.True(World.Interface.Click("DROP"));
        // No time runs between the click and this check, so the click itself must bring the hidden
        // thing back.
        Assert.True(Avatar.Get<Equipment>()!.At("LeftHand")!.ActiveSelf);
        AllStaticMemberVariable.resetImportantStaticVariables();
        Enter();
        Assert.True(Avatar.Get<Protection>()!.KeepsOff(Immune.Shoe));
        Assert.NotNull(Avatar.Get<Equipment>()!.At("LeftHand"));
        Assert.Null(Avatar.Get<Equipment>()!.At("RightHand"));
    }

    [Fact]
    public void Found_tools_come_along_until_they_are_laid_down_and_lent_ones_dont()
    {
        // The belt is looked up at each call, because Enter comes between the uses and a belt kept
        // in a variable could belong to the avatar from before.
        ToolBelt Belt() => Avatar.Get<ToolBelt>()!;
        Avatar.Get<FoundTools>()!.Take(World.Spawn("loose/blaster", Avatar.Transform.Position));
        Belt().PickUp(World.Spawn("loose/sword", Avatar.Transform.Position));
        Enter();
        // The blaster went through FoundTools and is listed as RIFLE after the entry. The sword
        // was put on the belt directly and is gone.
        Assert.Equal(["RIFLE"], Belt().All.Select(static t => t.Name));
        Belt().TakeNext();
        Assert.Equal(Avatar.Get<Skeleton>()!["RightHand"], Belt().ThingInHand!.Transform.Parent);
        Belt().LayAllDown();
        Enter();
        Assert.Empty(Belt().All);
    }

    [Theory]
    [InlineData("""{"uniformTexture_KEY":"BLAZER_SUMMER_DEFAULT","hat_KEY":"HAT_1","scarf_KEY":"SCARF_ROUND"}""", true)]
    [InlineData("{ half a", false)]
    public void A_surprise_outfit_is_worn_only_if_it_is_whole_and_without_locked_things(string sent, bool isWorn)
    {
        string before = SaveGame.Instance.getKoburasEquipment().uniform_KEY;
        // Both goods cost 2. They differ in IsOwned, which the hat lacks, so the hat counts as
        // locked.
        Web.Replies["getGoods"] = """{"goods":[{"Item":"HAT_1","Price":2},{"Item":"SCARF_ROUND","Price":2,"IsOwned":true}]}""";
        Web.Replies["getRandomOutfit"] = "OK†" + Convert.ToBase64String(System.Text.Encoding.UTF8.GetBytes(sent));
        Avatar.Get<QuickChange>()!.WearSurprise();
        World.Run(0.5f);
        Assert.Equal(isWorn ? "BLAZER_SUMMER_DEFAULT" : before, SaveGame.Instance.getKoburasEquipment().uniform_KEY);
        Assert.NotEqual("BLAZER_SUMMER_DEFAULT", before);
        // One locked piece doesn't spoil the outfit: the uniform and the scarf are put on and the
        // hat is left out. Of the text that breaks off, nothing is worn.
        Assert.Equal(
            (EquippedKobura.Nothing, isWorn ? "SCARF_ROUND" : EquippedKobura.Nothing),
            (SaveGame.Instance.getKoburasEquipment().hat_KEY, SaveGame.Instance.getKoburasEquipment().scarf_KEY));
    }

    [Fact]
    public void A_surprise_outfit_differs_even_if_everybody_wears_the_same()
    {
        var worn = SaveGame.Instance.getKoburasEquipment();
        // Kept as text, since the equipment object may be changed in place and would then equal
        // itself.
        string before = Records.ToJson(worn);
        // The reply is the player's own present look. Wearing it unchanged would fail the test.
        Web.Replies["getRandomOutfit"] = "OK†" + Convert.ToBase64String(System.Text.Encoding.UTF8.GetBytes(Records.ToJson(EquippedKoburaTransfer.Mine())));
        Avatar.Get<QuickChange>()!.WearSurprise();
        World.Run(0.5f);
        Assert.NotEqual(before, Records.ToJson(SaveGame.Instance.getKoburasEquipment()));
        Assert.Equal("cheer", Avatar.Get<Animator>()!.StateName());
        World.Run(3f);
        Assert.NotEqual("cheer", Avatar.Get<Animator>()!.StateName());
    }

    [Fact]
    public void After_several_surprises_the_own_look_can_be_restored_even_in_the_next_map()
    {
        var own = Color.FromHex("#123456");
        SaveGame.Instance.getKoburasEquipment().SetColor("HAIR", own);
        // Two surprises follow each other without a pause. The second must not take the look of
        // the first for the player's own.
        Avatar.Get<QuickChange>()!.WearSurprise();
        Avatar.Get<QuickChange>()!.WearSurprise();
        World.Run(0.5f);
        Assert.NotEqual(own, SaveGame.Instance.getKoburasEquipment().GetColor("HAIR"));
        Enter();
        Choose("UTIL_LVL8", "V1", "Undo");
        World.Run(0.5f);
        Assert.Equal(own, SaveGame.Instance.getKoburasEquipment().GetColor("HAIR"));
        Open("UTIL_LVL8", "V1");
        Assert.DoesNotContain(Menu.Bar.List.Entries, static e => e.Text == "Undo");
    }

    [Fact]
    public void A_ring_stays_on_its_finger_and_every_list_leads_back_to_the_one_before()
    {
        Open("UTIL_LVL6", "V1");
        string[] way = ["Left ring finger", "Acquaintance", "Red"];
        Array.ForEach(way, row => Menu.Bar.List.Entries.First(e => e.Text == row).Use());
        Assert.Equal(3, SaveGame.Instance.getKoburasEquipment().RINGS.l_ring);
        Assert.NotNull(Avatar.Get<Equipment>()!.At("L_RING"));
        // The way led from the fingers to the kinds and on to the colours. Two steps back reach
        // the fingers again, and a third one closes the list.
        Menu.Bar.List.GoBack();
        Menu.Bar.List.GoBack();
        Assert.Contains(Menu.Bar.List.Entries, static e => e.Text == "Right index finger");
        Menu.Bar.List.GoBack();
        Assert.False(Menu.IsListOpen);
    }

    /// <summary>
    /// Uses the rows one after another, as a player descends through nested lists. The entries are
    /// read again for each row because using one can replace them, and First throws if a row is
    /// missing.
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
