/*
 * Lays out the settings menu: a row with a tab for each listed page, above a scrolling area that
 * stays empty until ShowPage fills it.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed partial class Settings
{
    private static IReadOnlyList<SettingsTab> Pages => Doors.All<SettingsTab>();

    private readonly Tabs _tabs = new() { Name = "pages" };
    private readonly ScrollView _page = new() { Name = "page", Grow = 1f };

    protected override Widget Content()
    {
        // Tabs are added in the order of Pages, because ShowPage uses the tab's index to pick from
        // that list.
        foreach (var page in Pages)
        {
            var tab = _tabs.Add(page.Name, page.Icon);
            (tab.HasIconAbove, tab.Grow, tab.Padding) = (true, 1f, new Edges(4f, 7f));
        }

        return new Column { Gap = 16f, Children = { _tabs, _page } };
    }
}
