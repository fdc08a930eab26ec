/*
 * Lays out the friends menu and builds the row for one name. The widgets serve both tabs: OnBuilt
 * connects them to their actions, and List changes their texts and contents when the tab changes.
 */
using Kobura.Engine;

namespace Kobura.Game.Interface;

public sealed partial class FriendsManager
{
    private readonly Tabs _tabs = new(["Friends", "Blocked"]);
    private readonly TextField _name = new() { Name = "friend-name", Grow = 1f, MostLetters = 40 };
    /// <summary>
    /// List changes the text to "Block" on the second tab.
    /// </summary>
    private readonly Button _add = new("Add", null, Roles.Primary, "plus") { Name = "add" };
    private readonly TextField _status = new("What your friends read") { Name = "status", Grow = 1f, MostLetters = 120 };
    private readonly Button _saveStatus = new("Say it", null, Roles.Button, "chat") { Name = "save-status" };
    private readonly ScrollList _list = new() { Name = "friends", RowHeight = 60f };
    /// <summary>
    /// Shares the remaining room with _list and holds the blank state only while there are no
    /// names.
    /// </summary>
    private readonly Widget _state = new();

    protected override Widget Content() => new Column
    {
        Gap = 14f,
        Children = { new Row { Gap = 10f, Children = { _status, _saveStatus } }, _tabs, new Row { Gap = 10f, Children = { _name, _add } }, new Widget { Grow = 1f, Children = { _list, _state } } },
    };

    /// <summary>
    /// Reads the status while the row is being built, so a status that arrives later needs
    /// _list.Refresh to appear. Without one the row has the name alone. The button removes the name
    /// from the list whose tab is chosen.
    /// </summary>
    private Row Entry(string name) => new()
    {
        Gap = 12f,
        Padding = new Edges(12f, 0f, 0f, 0f),
        Children =
        {
            new Icon("person", 24f),
            new Column
            {
                Gap = 0f,
                Grow = 1f,
                Children =
                {
                    new Label(name) { Verbatim = true, Wrap = false, Tip = name },
                    _statuses.TryGetValue(name, out string? status) ? new Label(status, Roles.Caption) { Name = "status " + name, Verbatim = true, Wrap = false, Tip = status } : null,
                },
            },
            new Button("", () => Remove(name), Roles.Quiet, "close") { Name = "remove " + name, Tip = "Take off the list", Padding = 8f, Width = 44f },
        },
    };
}
