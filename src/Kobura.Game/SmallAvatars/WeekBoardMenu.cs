/*
 * Shows the week's ranking in a side menu, with the player's own place, the time left and a paged
 * list. The list gets its pages from Ask, which keeps the whole reply in _board and hands on only
 * the rows and the total. Describe then fills the two labels from _board, and Entry turns each row
 * into a widget. Content has to run before OnBuilt, because it creates the list that OnBuilt
 * restarts.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Social;
using Kobura.Game.Start;
using Kobura.Protocol.SmallAvatars;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.SmallAvatars;

[Screen("week-board")]
public sealed class WeekBoardMenu : SideMenu
{
    private const int PageSize = 50;

    private static readonly MenuDoor Entrance = new("week-board", "The week's best", "medal");

    [Listed(Order = 3)]
    private static readonly FooterTab Tab = new("Progress", Entrance, static () => EditionHas.SmallFigures);

    private readonly Label _own = new("", Roles.Text) { Name = "own-week" }, _ends = new("", Roles.Caption);
    private PagedList<WeekBoard.WeekRow> _list = null!;

    // Written by the request's thread, read by the game's.
    private volatile WeekBoard? _board;

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    protected override Widget Content()
    {
        _list = new(this, PageSize, Ask, Entry, static () => new BlankState(
            "medal", "Nobody has beaten a wave yet", "Travel to the mushroom island, and you are the first."), "The board can't be reached.")
        {
            Grow = 1f, PageArrived = Describe,
        };
        (_list.List.Name, _list.List.RowHeight) = ("week", PlayerListing.RowHeight);
        var rules = new Label("Ten waves of each day count, and each brings a gem when the week ends. Verified players come first", Roles.Caption);
        return new Column { Gap = 8f, Children = { _own, _ends, rules, _list } };
    }

    protected override void OnBuilt() => _list.Restart();

    private async Task<Page<WeekBoard.WeekRow>?> Ask(int page)
    {
        var reply = await WebApi.Ask(
            "readWeeklyHighScore",
            [new("limit", PageSize.ToString(CultureInfo.InvariantCulture)), new("page", page.ToString(CultureInfo.InvariantCulture))]).ConfigureAwait(false);
        _board = Records.TryFromJson<WeekBoard>(reply.Text);
        // A reply without an end date leaves Ends at year 1, so it counts as a failure like an
        // unreadable one. Null tells the list that there is no page.
        return _board is { Ends.Year: > 1 } board ? new(board.Rows, board.Total) : null;
    }

    private void Describe()
    {
        if (_board is { } board)
        {
            // Rank 0 means that the player isn't on the board.
            _own.Text = board.OwnRank == 0 ? "You have beaten no wave this week" : $"Your waves: {board.OwnWaves}, place {board.OwnRank}";
            var left = board.Ends - DateTime.UtcNow;
            // Casting cuts fractions off: 47 hours left show as 1 day, 90 minutes as 1 hour. Once
            // the week has ended, Max keeps the hours at 0.
            _ends.Text = left.TotalDays >= 1 ? $"Days until the new week: {(int)left.TotalDays}" : $"Hours until the new week: {Math.Max(0, (int)left.TotalHours)}";
        }
    }

    private PlayerListing Entry(WeekBoard.WeekRow row) => new(
        row.Player, new Label($"Waves: {row.Waves}, hardest: {row.Hardest}"), () => PlayerDoor.Open(World, row.Player, this),
        new Label($"<icon=gem> {row.Gems}") { Rich = true, Verbatim = true, Wrap = false },
        new Label($"{row.Rank}", Roles.Heading) { Verbatim = true, Wrap = false })
    {
        // The player's own row is found by name, not by account.
        Selected = row.Player.Name == AllStaticMemberVariable.MP_PLAYERS_USER_NAME,
    };
}
