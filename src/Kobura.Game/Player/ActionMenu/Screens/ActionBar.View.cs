using Kobura.Engine;

namespace Kobura.Game.Player;

public sealed partial class ActionBar
{
    private const float Edge = 16f;
    private const float Wide = 334f;

    // The clock and the menu button are above the list.
    private const float Top = 78f;

    private readonly Dictionary<string, Button> _buttons = [];
    private readonly Dictionary<string, KeyMark> _keys = [];
    private readonly Label _title = new() { Name = "mode", Bold = true, Wrap = false, Smallest = 0.7f, TextAlign = Align.Center };
    private readonly Label _hold = new("", Roles.Caption) { Wrap = false, TextAlign = Align.Center };
    private readonly Row _engaged = new() { Gap = 6f, Visible = false };
    private readonly Row _moves = new() { Gap = 6f, Visible = false };
    private readonly Panel _head = new() { Role = Roles.Hud, Padding = 4f, Visible = false };
    private readonly Column _bar = new() { Name = "action-bar", Anchor = Anchor.BottomRight, Margin = Edge, Width = Wide, Gap = 6f };
    private readonly Grid _choices = new() { Columns = ActionMenu.Buttons.Count, Gap = 6f };
    private PadGrip _grip = null!;

    public ActionList List { get; } = new() { Anchor = Anchor.BottomRight, Width = Wide };

    protected override Widget Build()
    {
        List.Closed = Menu.CloseList;
        _engaged.Children.Add([Broad("CANCEL", "stop", "Stop"), Broad("DROP", "download", "Put down")]);
        _moves.Children.Add([Broad("CRAWL", "down", "Crawl"), Broad("JUMP", "jump", "Jump")]);
        _head.Children.Add(new Row
        {
            Gap = 4f,
            Across = Align.Center,
            Children = { Small("RETURN", "back", "Back to the first page"), new Column { Gap = 0f, Grow = 1f, Children = { _title, _hold } }, Small("QUICK", "list", "All pages") },
        });
        _choices.Children.Add(ActionMenu.Buttons.Select(Choice));
        _bar.Children.Add([_moves, _engaged, _head, _choices]);
        _grip = new PadGrip { Chosen = a => Press(_buttons.Keys.FirstOrDefault(o => ActionOf(o) == a && _buttons[o].Visible)), Anchor = Anchor.TopLeft };
        return new Widget { Children = { _grip, List, _bar } };
    }

    private Button Choice(string option) => Add(option, new Button
    {
        MinHeight = 54f,
        Children =
        {
            new Widget { Anchor = Anchor.TopLeft, Children = { KeyOf(option) } },
            new Column
            {
                Gap = 0f,
                Across = Align.Center,
                Children = { new Icon("", 22f), new Label { Name = "text", Bold = true, Wrap = false, TextSize = 12f, Smallest = 0.75f } },
            },
        },
    });

    private Button Broad(string option, string icon, string text) => Add(option, new Button
    {
        Grow = 1f,
        Children =
        {
            new Row
            {
                Gap = 8f,
                Along = Align.Center,
                Children = { new Icon(icon, 20f), new Label(text) { Name = "text", Bold = true, Wrap = false, TextSize = 15f }, KeyOf(option) },
            },
        },
    });

    private Button Small(string option, string icon, string tip)
    {
        var button = Add(option, new Button { MinHeight = 32f, Tip = tip, Children = { new Row { Gap = 5f, Children = { new Icon(icon, 18f), KeyOf(option) } } } });
        button.Role = Roles.Quiet;
        button.Padding = new Edges(8f, 4f);
        return button;
    }

    private Button Add(string option, Button button)
    {
        (button.Name, button.Role) = (option, Roles.HudButton);
        button.Clicked = () => Menu.Press(option);
        return _buttons[option] = button;
    }

    private KeyMark KeyOf(string option) => _keys[option] = new KeyMark();
}
