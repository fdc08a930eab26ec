using Kobura.Engine;

namespace Kobura.Game.Interface;

public sealed partial class FriendsManager
{
    private readonly Tabs _tabs = new(["Friends", "Blocked"]);
    private readonly TextField _name = new() { Name = "friend-name", Grow = 1f, MostLetters = 40 };
    private readonly Button _add = new("Add", null, Roles.Primary, "plus") { Name = "add" };
    private readonly ScrollList _list = new() { Name = "friends", RowHeight = 52f };
    private readonly Widget _state = new();

    protected override Widget Content() => new Column
    {
        Gap = 14f,
        Children = { _tabs, new Row { Gap = 10f, Children = { _name, _add } }, new Widget { Grow = 1f, Children = { _list, _state } } },
    };

    private Row Entry(string name) => new()
    {
        Gap = 12f,
        Padding = new Edges(12f, 0f, 0f, 0f),
        Children =
        {
            new Icon("person", 24f),
            new Label(name) { Verbatim = true, Wrap = false, Grow = 1f, Tip = name },
            new Button("", () => Remove(name), Roles.Quiet, "close") { Name = "remove " + name, Tip = "Take off the list", Padding = 8f, Width = 44f },
        },
    };
}
