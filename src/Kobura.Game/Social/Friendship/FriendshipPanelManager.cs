/*
 * Shows the player's bonds, the rings that can be worn and an explanation, in three tabs. Load
 * fetches the bonds, updates the saved ring rank from their days, saves, and then redraws bonds
 * and rings. Dropping a bond goes to the server and ends in Load again. PutOn changes the ring
 * either on the avatar in the room or, without one, in the saved equipment.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Social.Friendship;

/// <summary>The player's bonds of friendship, and the rings that a bond unlocks.</summary>
[Screen("friendship")]
[MenuDoor("Friendship", "flower", "Who belongs to you, and your rings", Order = 27, Group = MenuGroup.Others)]
public sealed partial class FriendshipPanelManager : SideMenu
{
    private const string Table = "equipment";
    private static readonly MenuDoor Entrance = new("friendship", "Friendship", "flower");

    /// <summary>
    /// The drop-downs are filled from Fingers and Colors in this order, so a selected index is also
    /// an index into these lists.
    /// </summary>
    private static readonly IReadOnlyList<ActionOption> Fingers = [.. ActionOption.Read(Table, "Fingers")],
        Rings = [.. ActionOption.Read(Table, "Rings")], Colors = [.. ActionOption.Read(Table, "Colours")];

    private List<ListedBond> _bonds = [];

    protected override string Title => "Friendship";

    protected override string Icon => "flower";

    public static void Open(World world) => Open(world, Entrance);

    private static Rings Worn => SaveGame.Instance.getKoburasEquipment().RINGS;

    protected override void OnBuilt()
    {
        // Each return to the first tab asks the server again, since days and bonds may have
        // changed meanwhile.
        _tabs.Changed = tab =>
        {
            Show(tab);
            if (tab == 0)
            {
                Load();
            }
        };
        _finger.Changed = _ => ShowRings();
        Show(0);
        Load();
    }

    private void Show(int tab)
    {
        (_status.Visible, _rings.Visible, _info.Visible) = (tab == 0, tab == 1, tab == 2);
        Look(tab == 1 ? "HANDS" : View);
    }

    private void Load()
    {
        _status.Children.Set([new Spinner { Anchor = Anchor.Center }]);
        WebApi.Ask(this, "getFriendshipPartners", null, reply =>
        {
            if (Records.TryFromJson<List<ListedBond>>(reply.Text) is not { } bonds)
            {
                _status.Children.Set([BlankState.Failed("Your bonds can't be reached.", Load)]);
                return;
            }

            _bonds = bonds;
            foreach (var bond in bonds)
            {
                // ShowRings opens rings by the saved rank, so the ranks of all bonds have to be
                // entered before it runs below.
                Worn.updateHighestRank(BondRules.RankAfter(bond.Days));
            }

            SaveGame.Instance.autoSaveReturn();
            _status.Children.Set(
                [bonds.Count > 0 ? Status() : new BlankState(
                    "flower", "No bonds yet", "Meet somebody in a room and offer them a flower: under \"Together\", when you stand before them.")]);
            ShowRings();
        });
    }

    /// <summary>
    /// After the server's yes the whole list is loaded again instead of taking out one row, so
    /// _bonds, the count and the waiting times stay in step.
    /// </summary>
    private void Drop(ListedBond bond, Button pressed) => Interface.Ask(
        $"End the bond with \"{bond.Player.Name}\"?", "Its days begin anew if you two bond again. Rings that you have stay yours.", "End it",
        () => this.Send("deleteRelation", pressed, _ =>
        {
            AudioManagerArchive.Instance.playAudioSucess();
            Load();
        }, [new("player", bond.Player.Id.ToString(CultureInfo.InvariantCulture))]), "Cancel", destroys: true);

    private void PutOn(ActionOption? ring)
    {
        // One change for both targets: the avatar's HeldLook if there is one, otherwise the saved
        // equipment, which must then be saved and shown on the menu avatar here. A null ring
        // stands for "No ring".
        void Change(EquippedKobura worn) => HeldThings.PutOn(worn, Fingers[_finger.Index].Key, ring, _color.Index);
        if (Avatar.Own(World)?.Object.Get<HeldLook>() is { } inMap)
        {
            inMap.Change(Change);
        }
        else
        {
            Change(SaveGame.Instance.getKoburasEquipment());
            SaveGame.Instance.autoSaveReturn();
            MenuAvatar.Show(World);
        }

        ShowRings();
    }

    /// <summary>
    /// A ring has one item number per colour, counted up from More[0]. If that is 20 and there are
    /// four colours, a worn item 22 gives colour 2 and the ring is on, while 19 gives -1 and 24
    /// gives 4, which both belong to something else.
    /// </summary>
    private bool IsOn(ActionOption ring) =>
        Worn.At(Fingers[_finger.Index].Key).Item - int.Parse(ring.More[0], CultureInfo.InvariantCulture) is var color && color >= 0 && color < Colors.Count;

    private static int RankOf(ActionOption ring) => int.Parse(ring.More[1], CultureInfo.InvariantCulture);

    /// <summary>
    /// The longest bond decides. If the ring needs 14 days and the bonds have 3 and 9, 5 days are
    /// left. Without bonds Max would throw, so that case has its own text.
    /// </summary>
    private string WaitText(ActionOption ring) => _bonds.Count == 0
        ? "Needs a bond of friendship"
        : $"Days to wait: {BondRules.DaysFor(RankOf(ring)) - _bonds.Max(static b => b.Days)}";
}
