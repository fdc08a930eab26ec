/*
 * Builds the widgets of the arena's scoreboard: a heading with the wins needed, eight rows and a
 * record line. The widgets are created with the fields and Build only arranges them, so texts can
 * be changed through the fields without building again. The panel and the record start hidden.
 */
using Kobura.Engine;

namespace Kobura.Game.Combat;

public sealed partial class ArenaBoard
{
    /// <summary>
    /// Each tuple keeps the labels beside their row, so filling one in needs no search through its
    /// children.
    /// </summary>
    private readonly (Row Row, Label Name, Label Life, Label Wins)[] _rows = [.. Enumerable.Range(0, 8).Select(static _ => MakeRow())];
    private readonly Label _record = new("", Roles.Caption) { Name = "arena-record", Wrap = false, Visible = false };
    private readonly Panel _panel = new()
    {
        Name = "arena-board", Role = Roles.Hud, Anchor = Anchor.TopRight, Margin = new Edges(0f, 82f, 16f, 0f), Padding = new Edges(16f, 10f), Visible = false,
    };

    protected override Widget Build()
    {
        var rows = new Column { Gap = 4f, Children = { new Label($"First to beat others {WinMatch.NeededWins} times wins", Roles.Caption) { Width = 250f } } };
        rows.Children.Add(_rows.Select(static r => r.Row));
        rows.Children.Add(_record);
        _panel.Children.Add(rows);
        return new Widget { Children = { _panel } };
    }

    private static (Row Row, Label Name, Label Life, Label Wins) MakeRow()
    {
        // Number is called twice because life and wins each need a label of their own.
        var (name, life, wins) = (new Label("") { Wrap = false, Width = 150f }, Number(), Number());
        return (new Row { Gap = 8f, Children = { name, new Icon("heart", 16f), life, new Icon("star", 16f), wins } }, name, life, wins);
    }

    private static Label Number() => new("") { Bold = true, Verbatim = true, Wrap = false, Width = 22f };
}
