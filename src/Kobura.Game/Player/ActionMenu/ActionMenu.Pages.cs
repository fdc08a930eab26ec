namespace Kobura.Game.Player;

/// <summary>What leads from page to page.</summary>
public sealed partial class ActionMenu
{
    /// <summary>Opens or closes the list of all pages.</summary>
    public void doQuick() => ToggleList("All pages", () =>
        [.. ActionPage.All.Where(p => p.Listed > 0 && OffersAnything(p.Key)).OrderBy(static p => p.Listed).Select(page => new ActionRow(page.Title, () => OnClick_Quick(page.Word), page.Icon))]);

    public void OnClick_Quick(string word)
    {
        CloseList();
        Enter(word);
    }

    /// <summary>Goes where a button leads. Pages on which nothing is answered yet are passed over; null if there is no other.</summary>
    public Action? WayOf(string button)
    {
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

    private bool OffersAnything(string page) =>
        Buttons.Any(b => _actions.ContainsKey((page, b)) || MenuMarks.Answers(page, b)) || Buttons.Any(b => b != "V2" && Next(page, b) is { } to && OffersAnything(to));

    /// <summary>An invitation that nobody looks after must not hold the player.</summary>
    private void LeaveInvitation()
    {
        makeDefault();
        enableAfterPairGame();
    }
}
