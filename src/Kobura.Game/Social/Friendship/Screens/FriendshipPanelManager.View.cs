/*
 * Lays out the friendship page and builds its rows. Content stacks the panels for bonds, rings and
 * explanation in one area below the tabs, and the page's Show leaves one of them visible. Status
 * makes the list of bonds through Entry, and ShowRings makes the ring rows; their clicks lead back
 * to Drop and PutOn.
 */
using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social.Friendship;

public sealed partial class FriendshipPanelManager
{
    /// <summary>
    /// The order is fixed by the numbers in Show: 0 for bonds, 1 for rings, 2 for the explanation.
    /// </summary>
    private readonly Tabs _tabs = new(["Your bonds", "Rings", "How it works"]) { Name = "friendship-tabs" };
    private readonly Widget _status = new(), _rings = new();
    private readonly DropDown _finger = new([.. Fingers.Select(static f => f.Text)], 2) { Name = "finger", Grow = 1f };
    private readonly DropDown _color = new([.. Colors.Select(static c => c.Text)]) { Name = "ring-color", Width = 130f };
    private readonly Column _list = new() { Gap = 6f };
    /// <summary>
    /// Null until Content has run. Show sets its visibility, so it can't be called before that.
    /// </summary>
    private ScrollView _info = null!;

    protected override Widget Content()
    {
        _rings.Children.Add(new Column { Gap = 12f, Children = { new Row { Gap = 10f, Children = { _finger, _color } }, new ScrollView { Grow = 1f, Children = { _list } } } });
        _info = new ScrollView
        {
            Children =
            {
                new Column
                {
                    Gap = 12f,
                    Children =
                    {
                        new Label("In a room, stand before somebody and choose \"Offer a bond of friendship\". You hold out a flower until they answer."),
                        new Label("After their yes the bond grows by itself: after 3, 7, 14 and 30 days it opens another ring for both of you."),
                        new Label($"You can have {BondRules.MostBonds} bonds. Each of you can end one at any time."),
                    },
                },
            },
        };
        return new Column { Gap = 14f, Children = { _tabs, new Widget { Grow = 1f, Children = { _status, _rings, _info } } } };
    }

    /// <summary>
    /// Rows are made by index from _bonds, so this must be called again after Load has replaced
    /// that list.
    /// </summary>
    private Column Status()
    {
        var list = new ScrollList { Name = "bonds", RowHeight = PlayerListing.RowHeight, MakeRow = i => Entry(_bonds[i]) };
        list.Refresh(_bonds.Count);
        return new Column { Gap = 10f, Children = { new Label($"Bonds: {_bonds.Count} of {BondRules.MostBonds}", Roles.Caption), new Widget { Grow = 1f, Children = { list } } } };
    }

    private PlayerListing Entry(ListedBond bond)
    {
        // Takes the last ring whose rank the bond has reached, which is the highest one only while
        // the table lists rings by rising rank. With ranks 1, 2, 3 and a bond of rank 2 it is the
        // second ring. Last throws if no ring fits, so the lowest ring must suit a new bond.
        string ring = Rings.Last(r => RankOf(r) <= BondRules.RankAfter(bond.Days)).Text;
        // The small date is reckoned back from today: a bond of 10 days shows the day 10 days ago.
        return new PlayerListing(
            bond.Player, new Label(bond.Player.Ties == Ties.Blocked ? "Blocked" : $"{ring}, days: {bond.Days}"), () => PlayerDoor.Open(World, bond.Player, this),
            new Label(Dates.Day(DateTime.Now.AddDays(-bond.Days)), Roles.Caption) { Verbatim = true, Wrap = false, TextSize = 12f },
            FriendRequests.Choice("End", bond.Player, "close", Roles.Quiet, b => Drop(bond, b)));
    }

    /// <summary>
    /// Builds all rows anew, because the marks depend on the chosen finger and the locks on the
    /// saved rank. It runs after a load, after a ring was put on and when the finger changes.
    /// </summary>
    private void ShowRings()
    {
        _list.Children.Set([new ListRow("close", "No ring", "", () => PutOn(null))]);
        foreach (var ring in Rings)
        {
            // Goes by the saved rank, not by the present bonds, so ending a bond locks nothing.
            // With a rank of 2, a ring of rank 3 is disabled and shows its waiting time.
            bool isOpen = RankOf(ring) <= Worn.HIGHEST_RANK;
            _list.Children.Add(new ListRow(isOpen ? ring.Icon : "lock", ring.Text, isOpen ? "" : WaitText(ring), () => PutOn(ring))
            {
                Enabled = isOpen, Selected = IsOn(ring), MinHeight = 48f,
            });
        }
    }
}
