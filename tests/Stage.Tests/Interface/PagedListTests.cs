/*
 * Checks the list that loads its rows page by page, with a fixture world and an empty screen to
 * hold the list. The tests decide when and how a page is answered, then run the world for a moment
 * so that the list can ask, take in answers and build rows. They cover late and failed answers, a
 * renewal during a press, and neighbours after a deletion.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;
using Xunit;

namespace Kobura.GameTests;

public sealed class PagedListTests
{
    [Fact]
    public void Only_pages_in_view_are_asked_for_and_late_answers_are_ignored()
    {
        using var game = new GameFixture();
        // Both lists grow together in Ask, so the last answer belongs to the last page asked for.
        var (asked, answers) = (new List<int>(), new List<TaskCompletionSource<Page<string>?>>());
        var page = game.World.Interface.Open<ListPage>();
        var list = new PagedList<string>(page, 10, Ask, static text => new Label(text) { Name = text }, static () => new("search", "Nothing", ""), "");
        page.Place.Children.Add(list);

        list.Restart();
        Run();
        list.Restart();
        Run();
        // The second request is answered before the first. The rows of the first belong to a list
        // that has since been restarted and must not appear.
        answers[1].SetResult(Page("new", 0));
        answers[0].SetResult(Page("old", 0));
        Run();
        Assert.NotNull(game.World.Interface.Find("new 0"));
        Assert.Null(game.World.Interface.Find("old 0"));

        // Only the page numbers are cleared; the answers stay, so from here on just their last
        // items match.
        asked.Clear();
        list.List.Reveal(9_995);
        Run();
        // Row 9,995 lies on page 9,995 / 10 = 999.
        Assert.Contains(999, asked);
        Assert.True(asked.Count < 5, $"{asked.Count} pages");

        // A page that fails can be asked for again.
        answers[^1].SetResult(null);
        Run();
        // The count before the click is also the index of the first page asked for after it.
        int before = asked.Count;
        game.World.Interface.Click("action");
        Run();
        answers[^1].SetResult(Page("new", asked[^1]));
        Run();
        Assert.True(asked.Count > before);
        // The first row of a page is its number followed by 0, such as "new 9990" for page 999.
        Assert.NotNull(game.World.Interface.Find($"new {asked[before]}0"));

        Task<Page<string>?> Ask(int page)
        {
            asked.Add(page);
            answers.Add(new());
            return answers[^1].Task;
        }

        // The condition is never true, so the world runs for the whole 0.2 seconds.
        void Run() => game.World.RunUntil(static () => false, 0.2f);
    }

    [Fact]
    public void A_row_that_is_pressed_while_the_list_renews_is_clicked()
    {
        using var game = new GameFixture();
        var ui = game.World.Interface;
        var page = ui.Open<ListPage>();
        int clicks = 0;
        var list = new PagedList<string>(
            page, 10, static n => Task.FromResult<Page<string>?>(Page("row", n)),
            text => new Button(text, () => clicks++) { Name = text }, static () => new("search", "Nothing", ""), "");
        page.Place.Children.Add(list);
        list.Restart();

        // A screen that opens without a click ignores clicks at first.
        game.World.Run(1f);

        var row = ui.Find("row 0")!;
        ui.MovePointer(new(row.Area.X + 5f, row.Area.Y + 5f));
        ui.PressPointer();
        // The list renews while the pointer is down. The pressed row must still receive the
        // release, and only afterwards may a new widget take its place.
        list.Reload();
        game.World.Run(0.2f);
        ui.ReleasePointer();
        Assert.Equal(1, clicks);
        game.World.Run(0.2f);
        Assert.NotSame(row, ui.Find("row 0"));
    }

    [Fact]
    public void The_last_entry_has_no_next_one_after_another_was_deleted()
    {
        using var game = new GameFixture();
        var page = game.World.Interface.Open<ListPage>();
        List<string> stored = ["a", "b", "c"];
        var list = new PagedList<string>(
            page, 10, _ => Task.FromResult<Page<string>?>(new([.. stored], stored.Count)),
            static text => new Label(text), static () => new("search", "Nothing", ""), "");
        page.Place.Children.Add(list);
        list.Restart();
        game.World.Run(0.2f);
        // With "a" gone, "c" moves from index 2 to 1. A list that still counted three entries
        // would expect one after it.
        stored.Remove("a");
        list.Reload();
        game.World.Run(0.2f);
        Assert.Equal("c", list.Neighbour("b", 1));
        Assert.Null(list.Neighbour("c", 1));
    }

    /// <summary>
    /// Page 2 holds the entries 20 to 29; the total of 10,000 makes 1,000 pages, numbered from 0.
    /// </summary>
    private static Page<string> Page(string name, int page) => new([.. Enumerable.Range(page * 10, 10).Select(i => $"{name} {i}")], 10_000);

    private sealed class ListPage : Screen
    {
        public Widget Place { get; } = new() { Anchor = Anchor.Fill };

        protected override Widget Build() => Place;
    }
}
