/*
 * Lays the settings out as a row of tabs above one scrolling area, whose content Settings.ShowPage
 * replaces when the tab changes.
 */
using Kobura.Engine;

namespace Kobura.Game.Interface;

public sealed partial class Settings
{
    /// <summary>
    /// The order is the index that ShowPage switches on, so "Game" is 3; move an entry and the
    /// switch must follow.
    /// </summary>
    private static readonly (string Name, string Icon)[] Pages =
        [("Picture", "picture"), ("Sound", "sound"), ("Controls", "hand"), ("Game", "star"), ("Language", "globe")];

    private readonly Tabs _tabs = new() { Name = "pages" };
    private readonly ScrollView _page = new() { Name = "page", Grow = 1f };

    protected override Widget Content()
    {
        foreach (var (name, icon) in Pages)
        {
            var tab = _tabs.Add(name, icon);
            (tab.Tall, tab.Grow, tab.Padding) = (true, 1f, new Edges(4f, 7f));
        }

        return new Column { Gap = 16f, Children = { _tabs, _page } };
    }
}
