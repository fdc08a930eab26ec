/*
 * Shows a leaderboard as a paged list with rank, player, score and up to four further numbers at a
 * time. The list gets its pages through Ask and its rows through Entry, which has Cells lay out
 * the columns. Cells takes its part of _columns from _firstColumn on, so rows already made have to
 * be made again after that field changes.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

public sealed partial class LeaderboardManager
{
    private const int ColumnsAtOnce = 4;

    private const int LongTextLetters = 10;

    /// <summary>
    /// Each row is laid out by itself, so these fixed widths are what keeps the columns in line.
    /// </summary>
    private const float RankWidth = 48f, PlayerWidth = 224f, CellWidth = 84f;

    private readonly Row _head = new() { Gap = 6f, Padding = new Edges(12f, 0f) };
    private readonly Button _next = new("More numbers", null, Roles.Button, "forward") { Name = "more-numbers" };
    private readonly Label _own = new("", Roles.Caption) { Name = "own-score", Grow = 1f, Wrap = false };
    private PagedList<LeaderRow> _list = null!;
    /// <summary>
    /// Index of the first further number shown: 4 shows the columns at 4 to 7. Near the end there
    /// are simply fewer.
    /// </summary>
    private int _firstColumn;

    protected override Widget Content()
    {
        _list = new(this, PageSize, Ask, Entry, static () => new BlankState(
            "trophy", "Nobody is here yet", "Play a little, and you are the first."), "The leaderboard can't be reached.")
        {
            Grow = 1f, PageArrived = () => _own.Text = _ownScoreText,
        };
        (_list.List.Name, _list.List.RowHeight) = ("leaders", 54f);
        return new Column { Gap = 8f, Children = { new Row { Children = { _own, _next } }, _head, _list } };
    }

    private Button Entry(LeaderRow row)
    {
        bool isMe = row.Player.Name == AllStaticMemberVariable.MP_PLAYERS_USER_NAME;
        var who = new Row { Gap = 8f, Width = PlayerWidth, Children = { PlayerPictures.PictureOf(row.Player, 42f), PlayerListing.NameOf(row.Player) } };
        return new Button("", () => PlayerDoor.Open(World, row.Player, this), Roles.Item)
        {
            Name = row.Player.Name,
            Selected = isMe,
            Padding = new Edges(12f, 2f),
            Children =
            {
                new Row
                {
                    // A ready text from the server goes before the number, and a column with
                    // neither shows 0.
                    Gap = 6f,
                    Children = { Cells(
                        Text(row.Rank), who, Text(row.Score),
                        c => row.Texts.TryGetValue(c.Value, out string? text) ? text : Text(row.Values.GetValueOrDefault(c.Value)), Roles.Text) },
                },
            },
        };
    }

    /// <summary>
    /// In rows, values of ten letters or more are written smaller on one line: "1,234,567" has nine
    /// and keeps its size, "12,345,678" has ten and shrinks. Cells with another role may wrap to
    /// two lines instead.
    /// </summary>
    private IEnumerable<Widget> Cells(string rank, Widget who, string score, Func<TextLine, string> value, string role) =>
    [
        new Label(rank, role) { Width = RankWidth, Wrap = false },
        who,
        new Label(score, role) { Width = CellWidth, Bold = true, TextAlign = Align.End, Wrap = false },
        .. _columns.Skip(_firstColumn).Take(ColumnsAtOnce).Select(c => value(c) is { Length: >= LongTextLetters } text && role == Roles.Text
            ? new Label(text, role) { Width = CellWidth, TextAlign = Align.End, Wrap = false, TextSize = 13f }
            : new Label(value(c), role) { Width = CellWidth, TextAlign = Align.End, MostLines = 2 }),
    ];

    private static string Text(long number) => number.ToString("N0", CultureInfo.CurrentCulture);
}
