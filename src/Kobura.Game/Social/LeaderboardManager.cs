/*
 * Ranks players in a paged list that shows some of the score columns at a time. OnBuilt wires the
 * column switch, draws the first columns and then starts the list; ShowColumns redraws heading and
 * rows whenever the columns change. Ask fetches one page of rows and takes the player's own score
 * from the same reply.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

[Screen("leaderboard")]
[MenuDoor("Leaderboard", "trophy", "Who has got how far", Order = 45, Group = MenuGroup.Others)]
public sealed partial class LeaderboardManager : SideMenu
{
    private const int PageSize = 50;

    private static readonly MenuDoor Entrance = new("leaderboard", "Leaderboard", "trophy");

    private readonly IReadOnlyList<TextLine> _columns = ColumnsOf(AllStaticMemberVariable.GAME.ToString().Split('_')[0]);

    // Written by the thread that reads the answer.
    private volatile string _ownScoreText = "";

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    protected override float PanelWidth => 800f;

    protected override void OnBuilt()
    {
        // Goes round: with 7 columns and 3 at once, the starts are 0, 3, 6 and then 0 again.
        _next.Clicked = () => ShowColumns(_firstColumn + ColumnsAtOnce < _columns.Count ? _firstColumn + ColumnsAtOnce : 0);
        ShowColumns(0);
        _list.Restart();
    }

    private static IReadOnlyList<TextLine> ColumnsOf(string edition)
    {
        var table = TextTable.Read("leaderboard");
        // An edition without a block of its own gets the last one, so the table needs at least one
        // block.
        return (table.Blocks.FirstOrDefault(b => b.Name == edition) ?? table.Blocks[^1]).Lines;
    }

    private async Task<Page<LeaderRow>?> Ask(int page)
    {
        var reply = await WebApi.Ask(EditionHas.ScoreByLoyalty ? "readHighScore" : "readHighScoreAI",
            [new("limit", PageSize.ToString(CultureInfo.InvariantCulture)), new("page", page.ToString(CultureInfo.InvariantCulture))]).ConfigureAwait(false);
        // A reply that can't be parsed gives null and leaves the earlier own score in place.
        if (Records.TryFromJson<LeaderPage>(reply.Text) is not { } got)
        {
            return null;
        }

        // After ConfigureAwait(false) this can run off the interface's thread, so set plain fields
        // here and no widgets. Rank 0 counts as having no score.
        _ownScoreText = got.OwnRank == 0 ? "" : $"Your score: {Text(got.OwnScore)}, place {Text(got.OwnRank)}";
        return new(got.Rows, got.Total);
    }

    private void ShowColumns(int first)
    {
        _firstColumn = first;
        _head.Children.Set(Cells("#", new Label("Player", Roles.Caption) { Width = PlayerWidth }, "Score", c => c.Field, Roles.Caption));
        _list.List.Refresh();
    }
}
