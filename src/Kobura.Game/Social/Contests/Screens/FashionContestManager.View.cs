/*
 * Builds the pages of the contest screen: the list of contests, one row of looks, and the preview
 * of the player's own look. Each replaces the content of _page. Buttons and columns whose state
 * changes are fields that are reused from page to page, so Row sets them up for a contest and
 * ShowChosen then refreshes them for the chosen look. ShowChosen relies on what Row left behind,
 * namely the stepper, the buttons in _places and the visibility of _vote and _copy.
 */
using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social.Contests;

public sealed partial class FashionContestManager
{
    private readonly Widget _page = new();
    private readonly Label _lack = new("", Roles.Caption) { Name = "lack" };
    private readonly Button _votes = new("", null, Roles.Quiet, "heart") { Name = "votes", TextAlign = Align.Start };
    private readonly Column _voters = new() { Gap = 2f, Padding = new Edges(12f, 0f), Visible = false };
    private readonly Button _vote = new("Vote for this look", null, Roles.Primary, "heart") { Name = "vote" };
    private readonly Button _copy = new("Wear this look", null, Roles.Primary, "shirt") { Name = "copy-look" };
    private readonly Button _enter = new("", null, Roles.Button, "star") { Name = "enter" };
    private readonly Button _handIn = new("Hand it in", null, Roles.Primary, "star") { Name = "hand-in" };
    private readonly Button _about = new("About this player", null, Roles.Quiet, "person") { Name = "about-player", TextAlign = Align.Start };
    private readonly Row _places = new() { Gap = 4f };
    private readonly Column _entries = new() { Gap = 2f, Visible = false };
    /// <summary>
    /// Null until Row has run, and made anew by each call.
    /// </summary>
    private Stepper _who = null!;

    /// <summary>
    /// Binds the handlers that stay the same for every contest. That of _enter changes with the
    /// player's entry, so Row sets it.
    /// </summary>
    protected override Widget Content()
    {
        (_vote.Clicked, _copy.Clicked, _handIn.Clicked) = (Vote, Copy, Enter);
        _votes.Clicked = () => _voters.Visible = !_voters.Visible;
        // Chosen is read at the click, so the handler follows the selection. Player can't be null
        // here because ShowChosen hides the button for looks without one.
        _about.Clicked = () => PlayerDoor.Open(World, Chosen.Player!, this);
        return _page;
    }

    /// <summary>
    /// One row for each contest, in the order received. Upcoming ones can't be opened, and so carry
    /// no arrow.
    /// </summary>
    private ScrollView Contests(List<ListedContest> all)
    {
        var column = new Column { Gap = 6f };
        foreach (var contest in all)
        {
            column.Children.Add(new ListRow(
                contest.State switch { ContestState.Upcoming => "clock", ContestState.Open => "star", _ => "trophy" },
                contest.Name,
                contest.State switch
                {
                    ContestState.Upcoming => $"Begins on {Dates.Day(contest.Begins)}",
                    ContestState.Open => $"Open until {Dates.Day(contest.Ends)}",
                    _ => $"Won by \"{contest.Winner}\"",
                },
                () => Open(contest, 0),
                contest.State == ContestState.Upcoming ? [] : [new Icon("forward", 18f)])
            {
                MinHeight = 60f,
                Enabled = contest.State != ContestState.Upcoming,
                Selected = contest.State == ContestState.Open,
            });
        }

        return new ScrollView { Children = { column } };
    }

    /// <summary>
    /// Lays out the row held in _row, which Open sets first. An open contest offers voting and
    /// entering; any other offers copying. The button for more looks goes round: with 3 rows, row 2
    /// leads to (2 + 1) % 3 = 0.
    /// </summary>
    private ScrollView Row(ListedContest contest)
    {
        bool isOpen = contest.State == ContestState.Open;
        _who = new Stepper("look", Step);
        (_vote.Visible, _copy.Visible, _enter.Visible) = (isOpen, !isOpen, isOpen);
        (_enter.Text, _enter.Clicked) = _row.HasEntered ? ("Take your look back", (Action)Withdraw) : ("Hand in what you wear", PreviewOwnLook);
        // The button for all looks comes first, so look i has index i + 1 here. ShowChosen counts
        // on that order.
        _places.Children.Set(
        [
            new Button("", () => Go(AllLooks), Roles.Button, "people") { Name = "all-looks", Tip = "See all looks", Padding = 6f, Grow = 1f },
            .. _row.Looks.Select((look, i) => new Button($"{i + 1}", () => Go(i), Roles.Button) { Name = $"look-{i + 1}", Tip = NameOf(look), Padding = 6f, Grow = 1f }),
            new Button("", ToggleEntries, Roles.Button, "list") { Name = "list-looks", Tip = "Who takes part", Padding = 6f, Grow = 1f },
        ]);
        _entries.Visible = false;
        // What the player lacks blocks a new entry but not taking one back.
        _enter.Enabled = _row.HasEntered || _row.LacksToEnter.Length == 0;
        return new ScrollView
        {
            Children =
            {
                new Column
                {
                    Gap = 12f,
                    Children =
                    {
                        new Button("All contests", LoadContests, Roles.Quiet, "back") { Name = "all-contests", TextAlign = Align.Start },
                        new Label(contest.Name, Roles.Heading),
                        new Label(contest.Theme, Roles.Caption),
                        new Label("Votes of those who have played for some days count first", Roles.Caption),
                        _places,
                        _entries,
                        new Button("Fly among the looks", Fly, Roles.Button, "video") { Name = "fly", Visible = MayFly },
                        _who,
                        _about,
                        _votes,
                        _voters,
                        _vote,
                        _copy,
                        _lack,
                        _row.Rows > 1 ? new Button("More looks", () => Open(contest, (_rowShown + 1) % _row.Rows), Roles.Button, "forward") { Name = "more-looks" } : null,
                        _enter,
                        isOpen && !_row.HasEntered && _row.LacksToEnter.Length > 0 ? new Label(_row.LacksToEnter, Roles.Caption) { Name = "lack-to-enter" } : null,
                    },
                },
            },
        };
    }

    private void ToggleEntries()
    {
        _entries.Visible = !_entries.Visible;
        // Made anew on each toggle, so the votes and the marked look are current when the list
        // opens.
        _entries.Children.Set(_row.Looks.Select(Entry));
    }

    /// <summary>
    /// A player's entry gets a player row, while a look of the school has no player and gets a
    /// plain one with its sample name.
    /// </summary>
    private Button Entry(ContestLook look, int place)
    {
        string votes = $"Votes: {look.Votes}";
        var entry = look.Player is { } player ? new PlayerListing(player, new Label(votes), Choose) : (Button)new ListRow("school", look.Sample, votes, Choose);
        entry.Selected = place == _chosen;
        return entry;

        // Closes the list before going to the look, since its mark would still be on the old one.
        void Choose()
        {
            _entries.Visible = false;
            Go(place);
        }
    }

    private static Row Voter(ContestVoter voter) => new()
    {
        Gap = 10f,
        Children = { new Label(voter.Name) { Verbatim = true, Wrap = false, Grow = 1f }, new Label(Dates.Day(voter.Day), Roles.Caption) { Verbatim = true, Wrap = false } },
    };

    /// <summary>
    /// The page before handing in. Going back opens the row that was shown last, which also brings
    /// its looks back to the square.
    /// </summary>
    private Column OwnLook(ListedContest contest) => new()
    {
        Gap = 12f,
        Children =
        {
            new Button("All looks", () => Open(contest, _rowShown), Roles.Quiet, "back") { Name = "back-to-looks", TextAlign = Align.Start },
            new Label(contest.Name, Roles.Heading),
            new Label(contest.Theme, Roles.Caption),
            new Label(AllStaticMemberVariable.MP_PLAYERS_USER_NAME, Roles.Title) { Verbatim = true, Wrap = false },
            new Label("This is how everybody will see you."),
            _handIn,
        },
    };

    /// <summary>
    /// Refreshes all that depends on the chosen look. Called after each choice and after a vote, it
    /// changes widgets in place and leaves the page standing.
    /// </summary>
    private void ShowChosen()
    {
        var look = Chosen;
        foreach (var (i, place) in _places.Children.OfType<Button>().Index())
        {
            // Look 0 marks the button at index 1, as index 0 shows all looks. The last button, for
            // the list, is never marked.
            place.Selected = i == _chosen + 1;
        }

        // Once the contest isn't open, looks count as places over all rows: the first look of row
        // 1 has place LooksPerRow + 1. While it is open, the number is just the position within
        // the row.
        _who.Show(NameOf(look), look.Player is null ? "A look of the school's"
            : _copy.Visible ? $"Place {(_rowShown * ContestRow.LooksPerRow) + _chosen + 1}"
            : $"Look {_chosen + 1} of {_row.Looks.Count}", look.Player is not null);
        bool isMine = look.Player?.Name == AllStaticMemberVariable.MP_PLAYERS_USER_NAME;
        _about.Visible = look.Player is not null && !isMine;
        _votes.Text = $"Votes: {look.Votes}";
        _voters.Children.Set(look.Voters.Count > 0 ? look.Voters.Select(Voter) : [new Label("There are no votes for this outfit", Roles.Caption)]);
        // NextVote is null when the player may vote now. Any set time blocks the vote, even one
        // that has passed, until the row is fetched again.
        bool canVote = _row.NextVote is null && _row.LacksToVote.Length == 0 && !isMine;
        _vote.Enabled = canVote;
        // The first reason that applies is shown: one's own look, then what the player lacks, then
        // the wait. Hours are rounded up, so 90 minutes read as 2 hours.
        _lack.Text = isMine ? "That is your own look"
            : _row.LacksToVote.Length > 0 ? _row.LacksToVote
            : _row.NextVote is { } next ? $"You can vote again in {Math.Ceiling((next - DateTime.UtcNow).TotalHours):0} hours"
            : "";
        // Where there is no vote button, the reason for not voting is hidden too.
        _lack.Visible = _vote.Visible && !canVote;
    }
}
