/*
 * Moves the menu between its pages and finds which pages are worth showing. Enter sets Page and
 * refreshes the bar, while GoBack, WayOf and the rows of AllPages end in Enter or in a step back
 * within the list. OffersAnything decides for WayOf and AllPages whether a page has a use.
 */
using Kobura.Game.Combat;

namespace Kobura.Game.Player;

public sealed partial class ActionMenu
{
    /// <param name="word">A more specific page name. Methods marked for it answer the buttons first, then methods marked for the key.</param>
    public void Enter(string key, string? word = null)
    {
        if (ActionPage.Of(key) is not { } page)
        {
            World.Log.WarnOnce($"The action menu has no page \"{key}\"");
            return;
        }

        // For keeps the page's Key, so links are still looked up under it.
        Page = word is null ? page : page.For(word);
        if (page.ClosesList)
        {
            CloseList();
        }

        Bar.ShowPage();
    }

    public bool GoBack()
    {
        if (IsListOpen)
        {
            Bar.List.GoBack();
            return true;
        }

        if (Page.Key == UsualPage || Page.Key == HomePage || !Bar.Allows("RETURN"))
        {
            return false;
        }

        Press("RETURN");
        // False if the table lacks the home page, since Enter then leaves Page as it was.
        return Page.Key == HomePage;
    }

    /// <summary>Skips pages without usable buttons; null if none is left.</summary>
    public Action? WayOf(string button)
    {
        // Ends the walk when the V2 links form a ring.
        var passed = new HashSet<string>();
        for (string? page = Next(Page.Key, button); page is not null && passed.Add(page); page = Next(page, "V2"))
        {
            if (OffersAnything(page))
            {
                return () => Enter(page);
            }
        }

        return null;
    }

    private static string? Next(string page, string button) => ActionPage.Of(page)?[button].To;

    /// <summary>
    /// V2 is left out because WayOf follows it itself. The other links have no ring check here, so
    /// they must not circle among pages without a marked method.
    /// </summary>
    private static bool OffersAnything(string page) =>
        PageButtons.Any(b => MenuMarks.Answers(page, b)) || PageButtons.Any(b => b != "V2" && Next(page, b) is { } to && OffersAnything(to));

    private IReadOnlyList<ActionRow> AllPages() =>
    [
        .. ActionPage.All.Where(p => (p.ListPosition > 0 || p.Key == Avatar.Own(World)?.Object.Get<ToolBelt>()?.InHand?.ActionMenuPage) && p.IsInEdition && OffersAnything(p.Key))
            .OrderBy(static p => p.ListPosition).Select(page => new ActionRow(
                page.Title,
                () =>
                {
                    // Enter closes the list only for pages with ClosesList.
                    CloseList();
                    Enter(page.Key);
                },
                page.Icon)),
    ];
}
