/*
 * Decides whether the trimmings page is open and, if not, builds the page that stands in for it.
 * Open asks IsOpen and shows Gate until there are enough runes or all tips are read; each tip read
 * leads back to Open.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Dressing;

public sealed partial class TrimmingsMenu
{
    private const int RunesToOpen = 3;

    private static readonly (Func<JSONConfig, bool> IsRead, Action<JSONConfig> Read)[] Tips =
    [
        (static c => c.AD_WATCHED1, static c => c.AD_WATCHED1 = true),
        (static c => c.AD_WATCHED2, static c => c.AD_WATCHED2 = true),
        (static c => c.AD_WATCHED3, static c => c.AD_WATCHED3 = true),
        (static c => c.AD_WATCHED4, static c => c.AD_WATCHED4 = true),
    ];

    private static JSONConfig Config => SaveGame.Instance.newJSON.jsonConfig;

    private static bool IsOpen => !EditionHas.RuneGates || Runes.Total >= RunesToOpen || Tips.All(static t => t.IsRead(Config));

    /// <summary>
    /// Offers one tip at a time, the first unread. Index comes before Where, so with tip 1 read the
    /// button is named "tip-2".
    /// </summary>
    private Column Gate() => new()
    {
        Gap = 10f,
        Children =
        {
            new Label($"This page opens with {RunesToOpen} runes, or once you have read a few tips: {Tips.Count(static t => t.IsRead(Config))}/{Tips.Length}. What you wear already stays on."),
            Tips.Index().Where(static t => !t.Item.IsRead(Config)).Take(1).Select(t => new Button("Read a tip", () => IAdverts.Usual.Show(World, () =>
            {
                // Marked and saved before Open, which then finds either the next tip or the
                // choices.
                t.Item.Read(Config);
                SaveGame.Instance.autoSaveReturn();
                Open();
            }), Roles.Button, "info")
            {
                Name = $"tip-{t.Index + 1}",
            }),
        },
    };
}
