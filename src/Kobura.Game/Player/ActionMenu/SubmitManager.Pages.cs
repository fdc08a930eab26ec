namespace Kobura.Game.Player;

/// <summary>What leads from page to page.</summary>
public sealed partial class SubmitManager
{
    private static readonly (string Page, string Button, string To)[] Ways =
    [
        (NONE, "V1", UTIL),
        (NONE, "V2", MORE),
        (NONE, "V3", POSE),
        (NONE, "V4", EXAMINE),
        (UTIL, "V2", UTIL_MORE_LVL2),
        (UTIL, "V3", U_LVL_2_FIGHT),
        (UTIL_MORE_LVL2, "V2", UTIL_MORE_LVL3),
        (UTIL_MORE_LVL2, "V3", U_LVL_3_THROW),
        (UTIL_MORE_LVL3, "V2", UTIL_MORE_LVL4),
        (UTIL_MORE_LVL3, "V3", UTIL_MORE_LVL12_FAST),
        (UTIL_MORE_LVL4, "V2", UTIL_MORE_LVL5),
        (UTIL_MORE_LVL5, "V2", UTIL_MORE_LVL6),
        (UTIL_MORE_LVL6, "V2", UTIL_MORE_LVL7),
        (UTIL_MORE_LVL7, "V2", UTIL_MORE_LVL8),
        (UTIL_MORE_LVL8, "V2", UTIL_MORE_LVL9),
        (UTIL_MORE_LVL9, "V2", UTIL_MORE_LVL10),
        (UTIL_MORE_LVL10, "V2", UTIL_MORE_LVL12_FAST),
        (U_LVL_3_THROW, "V2", UTIL_MORE_LVL2),
        (U_LVL_2_FIGHT, "V2", U_LVL_3_ENERGY),
        (MORE, "V3", GROW),
        (MORE, "V4", SKILL),
        (SKILL, "V2", MORE),
        (FLY, "V2", MORE),
        (GROW, "V2", MORE),
    ];

    /// <summary>The pages that the player can go to at once, in the order of their list.</summary>
    private static readonly string[] Quick =
    [
        FLY, SKILL, U_LVL_3_ENERGY, UTIL_MORE_LVL4, UTIL_MORE_LVL5, UTIL_MORE_LVL8, UTIL_MORE_LVL7, EXAMINE, UTIL_MORE_LVL6, GROW,
        UTIL, UTIL_MORE_LVL2, U_LVL_3_THROW, U_LVL_2_FIGHT, POSE, UTIL_MORE_LVL3, UTIL_MORE_LVL9, UTIL_MORE_LVL10, UTIL_MORE_LVL12_FAST,
    ];

    /// <summary>Opens or closes the list of all pages.</summary>
    public void doQuick() => ToggleList("All pages", () =>
        [.. Quick.Where(OffersAnything).Select(word => ActionPage.Of(word)!).Select(page => new ActionRow(page.Title, () => OnClick_Quick(page.Word), page.Icon))]);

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

    private static string? Next(string page, string button) => Ways.FirstOrDefault(w => w.Page == page && w.Button == button).To;

    private bool OffersAnything(string page) =>
        Buttons.Any(b => _actions.ContainsKey((page, b))) || Ways.Any(w => w.Page == page && w.Button != "V2" && OffersAnything(w.To));

    /// <summary>An invitation that nobody looks after must not hold the player.</summary>
    private void LeaveInvitation()
    {
        makeDefault();
        enableAfterPairGame();
    }
}
