/*
 * Turns lines of text into headings and bullet points for two tabs. Both tabs go through Show,
 * which empties the page and fills it again, in the order of its source.
 */
using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Interface;

/// <summary>What is new in the game, the newest first, and all tips.</summary>
[Screen("news")]
public sealed class PatchNotesManager : SideMenu
{
    private readonly Tabs _tabs = new(["What's new", "Tips"]);
    private readonly ScrollView _page = new() { Grow = 1f };

    protected override string Title => "News and tips";

    protected override string Icon => "note";

    protected override Widget Content()
    {
        _tabs.Changed = Show;
        // Fills the page for the first tab, before any tab is clicked.
        Show(0);
        return new Column { Gap = 16f, Children = { _tabs, _page } };
    }

    private void Show(int tab)
    {
        // Without the text file the page stays empty. Tips get "- " in front, because the loop
        // below cuts two characters off each line.
        var lines = tab == 0 ? (BuiltIn.ReadText("texts/patch-notes.txt") ?? "").Split('\n') : Tips.All.Select(static t => "- " + t);
        var text = new Column { Gap = 8f };
        // More than two characters must be there, so that something is left after the cut: "# New"
        // becomes "New".
        foreach (string line in lines.Select(static l => l.Trim()).Where(static l => l.Length > 2))
        {
            text.Children.Add(line[0] == '#'
                ? new Label(line[2..], Roles.Heading) { Margin = new Edges(0f, text.Children.Count > 0 ? 14f : 0f, 0f, 0f) }
                : Point(line[2..]));
        }

        _page.Children.Clear();
        _page.Children.Add(text);
        _page.ScrollToTop();
    }

    private static Row Point(string text) =>
        new() { Gap = 10f, Across = Align.Start, Children = { new Label("•") { Bold = true }, new Label(text) { Grow = 1f } } };
}
