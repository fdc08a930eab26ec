/*
 * Builds the widgets of the clan screen: a founding and joining form for players without a clan,
 * the home page of a clan, and the rows of the list of all clans. Put swaps the first two kinds of
 * page into _own, while _clans pages through the list beside it. The widgets send nothing
 * themselves: their handlers call Found, Join, Leave and Change, and hand over the button or
 * drop-down that was used. Flags and ranks are numbered from 1 on the server's side but from 0 in
 * the drop-downs, so each handler adds 1 and each starting index takes 1 off.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social.Clans;

public sealed partial class ClanManager
{
    private const float FlagHeight = 54f;

    private readonly Tabs _tabs = new(["Your clan", "All clans"]) { Name = "clan-tabs" };
    /// <summary>
    /// Holds one page at a time, since Put replaces its children.
    /// </summary>
    private readonly Widget _own = new();
    /// <summary>
    /// Kept for the life of the screen and moved into each new home page, so Home has to detach it
    /// and point it at the new clan first.
    /// </summary>
    private readonly ScrollList _members = new() { Name = "clan-members", RowHeight = PlayerListing.RowHeight };
    private PagedList<ListedClan> _clans = null!;

    protected override Widget Content()
    {
        // Built here and not in a field initializer because it needs this screen and its methods
        // Ask and Entry.
        _clans = new(this, PageSize, Ask, Entry, static () => new BlankState("flag", "No clans yet", "Found the first one."), "The clans can't be reached.");
        (_clans.List.Name, _clans.List.RowHeight) = ("clans", 70f);
        return new Column { Gap = 14f, Children = { _tabs, new Widget { Grow = 1f, Children = { _own, _clans } } } };
    }

    private void Put(Widget content) => _own.Children.Set([content]);

    private ScrollView PageWithoutClan()
    {
        var name = new TextField("Name of the clan") { Name = "clan-name", MostLetters = ClanRules.MostNameLetters, Grow = 1f };
        var shortName = new TextField("ABC") { Name = "clan-short-name", MostLetters = ClanRules.MostShortNameLetters, Allows = char.IsAsciiLetterOrDigit, Width = 110f };
        var joined = new TextField("Its short name") { Name = "join-short-name", MostLetters = ClanRules.MostShortNameLetters, Allows = char.IsAsciiLetterOrDigit, Grow = 1f };
        // Starts with flag 1 because the drop-down below starts at index 0; the two have to agree,
        // as the preview changes just when another entry is picked.
        var preview = new Widget { Children = { FlagPictures.PictureOf(1, FlagHeight) } };
        var flag = new DropDown(_flags, 0, i => preview.Children.Set([FlagPictures.PictureOf(i + 1, FlagHeight)])) { Name = "clan-flag", Grow = 1f };
        var found = new Button("Found the clan", null, Roles.Primary, "flag") { Name = "found-clan" };
        // Set after the button is made, since the handler passes the button itself. The texts and
        // the flag are read at the click, so index 0 is sent as flag 1.
        found.Clicked = () => Found(name.Text, shortName.Text, flag.Index + 1, found);
        var join = new Button("Ask to join", null, Roles.Button, "people") { Name = "join-clan" };
        join.Clicked = () => Join(joined.Text, join);
        return new ScrollView
        {
            Children =
            {
                new Column
                {
                    Gap = 12f,
                    Children =
                    {
                        new Label("Found a clan", Roles.Heading),
                        new Label(
                            $"It costs {ClanRules.FoundingPrice} loyalty points. You are its president, and up to {ClanRules.MostMembers} players can belong to it. "
                                + "Its short name stands beside theirs.",
                            Roles.Caption),
                        new Row { Gap = 10f, Children = { name, shortName } },
                        new Row { Gap = 10f, Children = { preview, flag } },
                        found,
                        new Label("Join a clan", Roles.Heading) { Margin = new Edges(0f, 18f, 0f, 0f) },
                        new Label($"It costs {ClanRules.JoiningPrice} loyalty points, and its president decides.", Roles.Caption),
                        new Row { Gap = 10f, Children = { joined, join } },
                        new Button("Look at all clans", () => _tabs.Index = 1, Roles.Quiet, "list") { Name = "all-clans" },
                    },
                },
            },
        };
    }

    /// <summary>
    /// Builds the page anew from the given clan, so a change of members or flag shows once Home is
    /// called with fresh data. The flag's drop-down is visible just where clan.IsMine holds.
    /// </summary>
    private Column Home(ClanHome clan)
    {
        var flag = new DropDown(_flags, clan.Flag - 1) { Name = "clan-flag", Visible = clan.IsMine, Width = 190f, Tip = "The flag of your clan" };
        // Index 4 is sent as flag 5. The last argument puts the list back to the flag in clan, so
        // that a choice that isn't kept doesn't stay on show.
        flag.Changed = i => Change("updateFlagForClan", flag, [new("clan_flag", Text(i + 1))], () => flag.SetSilently(clan.Flag - 1));
        // The list may still hang in the page of an earlier call, so it leaves that parent before
        // it joins the new column.
        _members.Remove();
        // The row maker captures this clan and has to be set before Refresh; otherwise rows would
        // be made from the members of the clan shown before.
        _members.MakeRow = i => Entry(clan, clan.Members[i]);
        _members.Refresh(clan.Members.Count);
        return new Column
        {
            Gap = 12f,
            Children =
            {
                new Row
                {
                    Gap = 14f,
                    Children =
                    {
                        FlagPictures.PictureOf(clan.Flag, FlagHeight),
                        new Column
                        {
                            Gap = 2f,
                            Grow = 1f,
                            Children =
                            {
                                new Label(clan.Name, Roles.Heading) { Verbatim = true, LeastTextScale = 0.7f, MostLines = 2 },
                                new Row
                                {
                                    Gap = 8f,
                                    Children =
                                    {
                                        new Badge(clan.ShortName),
                                        new Label($"Members: {clan.Members.Count(static m => m.IsApproved)}", Roles.Caption),
                                    },
                                },
                            },
                        },
                        flag,
                    },
                },
                new Widget { Grow = 1f, Children = { _members } },
                new Button("Flags for your back", () => Open(World, AllFlags, this), Roles.Button, "flag") { Name = "all-flags" },
            },
        };
    }

    /// <summary>
    /// Chooses one of three rows. Outside one's own clan, or for the player's own entry, it shows
    /// rank and day, with a leave button just for oneself. In one's own clan an approved mate gets
    /// a rank list and a button to put them out, and a waiting one gets buttons to approve or
    /// refuse.
    /// </summary>
    private PlayerListing Entry(ClanHome clan, ClanMate mate)
    {
        bool isMe = mate.Player.Name == AllStaticMemberVariable.MP_PLAYERS_USER_NAME;
        // One button serves three cases, and all of them end in Leave, which is told by isMe
        // whether the player goes or removes another. The row below decides whether it is shown at
        // all.
        var leave = FriendRequests.Choice(isMe ? "Leave" : mate.IsApproved ? "Put out" : "Refuse", mate.Player, "close", Roles.Quiet, b => Leave(clan, mate, isMe, b));
        var caption = new Label(mate.IsApproved ? ClanRanks.Names[mate.Rank] : "Waits for the president's word");
        string day = Dates.Day(mate.Since);
        var since = new Label(day, Roles.Caption) { Verbatim = true, Wrap = false, TextSize = 12f };
        void Look() => PlayerDoor.Open(World, mate.Player, this);
        return !clan.IsMine || isMe ? new PlayerListing(mate.Player, caption, Look, since, isMe ? leave : null)
            : mate.IsApproved ? new PlayerListing(mate.Player, new Label($"Since {day}"), Look, Ranks(mate), leave)
            : new PlayerListing(
                mate.Player, caption, Look,
                FriendRequests.Choice("Approve", mate.Player, "check", Roles.Primary, b => Change("approveMembership", b, [PlayerField(mate)])), leave);
    }

    private DropDown Ranks(ClanMate mate)
    {
        // Rank 0 is skipped, so it can't be given here, and each index is one below its rank. A
        // mate of rank 2 stands at index 1; picking index 2 sends new_rank 3. The mate needs a
        // rank of at least 1 for a valid start.
        var ranks = new DropDown([.. ClanRanks.Names.Skip(1)], mate.Rank - 1) { Name = "rank of " + mate.Player.Name, Width = 160f };
        // The mate's own Rank isn't touched here, so the last argument can still return the list
        // to the rank from before the choice.
        ranks.Changed = i => Change("updateRank", ranks, [PlayerField(mate), new("new_rank", Text(i + 1))], () => ranks.SetSilently(mate.Rank - 1));
        return ranks;
    }

    /// <summary>
    /// A row of the list of all clans. The whole row is a button that leads to the president's
    /// page, and the join button sits inside it with its own handler.
    /// </summary>
    private Button Entry(ListedClan clan)
    {
        // Asking to join makes no sense for a player who has a clan, and isn't offered where the
        // president's ties are Blocked. Visibility is settled when the row is made, so a change of
        // _hasClan needs new rows.
        var join = new Button("Join", null, Roles.Button)
        {
            Name = "join " + clan.ShortName, Visible = !_hasClan && clan.President.Ties != Ties.Blocked, Padding = new Edges(12f, 8f),
        };
        join.Clicked = () => Join(clan.ShortName, join);
        return new Button("", () => PlayerDoor.Open(World, clan.President, this), Roles.Item)
        {
            Name = clan.Name,
            Tip = "To its president",
            Padding = new Edges(10f, 4f),
            Children =
            {
                new Row
                {
                    Gap = 12f,
                    Children =
                    {
                        new Label(Text(clan.Place)) { Width = 34f, Wrap = false },
                        FlagPictures.PictureOf(clan.Flag, 40f),
                        new Column
                        {
                            Gap = 0f,
                            Grow = 1f,
                            Children =
                            {
                                new Row
                                {
                                    Gap = 8f,
                                    Children =
                                    {
                                        new Label(clan.Name) { Verbatim = true, Wrap = false, LeastTextScale = 0.7f, Bold = true },
                                        new Badge(clan.ShortName) { TextSize = 11f },
                                    },
                                },
                                new Label($"Members: {clan.Members}, led by \"{clan.President.Name}\", since {Dates.Day(clan.Founded)}", Roles.Caption) { Wrap = false },
                            },
                        },
                        new Label(clan.Score.ToString("N0", CultureInfo.CurrentCulture)) { Bold = true, Wrap = false, Tip = "Score" },
                        join,
                    },
                },
            },
        };
    }
}
