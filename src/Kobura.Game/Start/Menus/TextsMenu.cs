/*
 * Shows built-in text files in tabs, with simple marks for headings and points. A subclass
 * supplies Texts; Content shows the first tab, and each choice of a tab calls Show with its index.
 * Show refills the same scroll view instead of making a new one.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

public abstract class TextsMenu : SideMenu
{
    private readonly ScrollView _page = new() { Grow = 1f, Name = "text" };

    /// <summary>Titles of the tabs, each with the names of its text files, separated by spaces.</summary>
    protected abstract IReadOnlyList<(string Tab, string Text)> Texts { get; }

    protected sealed override Widget Content()
    {
        Show(0);
        return new Column { Gap = 16f, Children = { new Tabs(Texts.Select(static t => t.Tab), Show), _page } };
    }

    private void Show(int tab)
    {
        // Files of one tab are joined in the order of their names. An absent file is replaced by a
        // sentence, and the others still appear.
        string file = string.Join('\n', Texts[tab].Text.Split(' ').Select(static t => BuiltIn.ReadText($"texts/{t}.txt") ?? "This text is missing in your copy of the game."));
        var text = new Column { Gap = 8f };
        // Empty lines are dropped and lines are trimmed before their marks are read, so a lone "-
        // " becomes "-" and is shown as plain text.
        foreach (string line in file.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            float above = text.Children.Count > 0 ? 14f : 0f;
            // "# Rules" becomes the heading "Rules". Min protects lines of a single letter, which
            // would otherwise be too short for the range.
            text.Children.Add(line[..Math.Min(2, line.Length)] switch
            {
                "# " => new Label(line[2..], Roles.Heading) { Margin = new Edges(0f, above, 0f, 0f) },
                "- " => Point(line[2..]),
                _ => new Label(line),
            });
        }

        _page.Children.Clear();
        _page.Children.Add(text);
        // The view is reused, so it would otherwise keep the scroll position of the previous tab.
        _page.ScrollToTop();
    }

    private static Row Point(string text) =>
        new() { Gap = 10f, Across = Align.Start, Children = { new Label("•") { Bold = true }, new Label(text) { Grow = 1f } } };
}
