/*
 * Builds the widgets of the action bar: a column with the moves, the engaged buttons, the head and
 * the choices of the page, beside the list and the pad grip. Buttons are made through Add, which
 * files them by option and sends clicks to the menu, and KeyOf files their key marks under the
 * same option. The moves, the engaged row and the head start hidden, and the choices start without
 * icon or text.
 */
using Kobura.Engine;

namespace Kobura.Game.Player;

public sealed partial class ActionBar
{
    private const float EdgeGap = 16f;
    private const float BarWidth = 334f;

    private const float LeastTopGap = 78f;

    private readonly Dictionary<string, Button> _buttons = [];
    private readonly Dictionary<string, KeyMark> _keys = [];
    private readonly Label _title = new() { Name = "mode", Bold = true, Wrap = false, LeastTextScale = 0.7f, TextAlign = Align.Center };
    private readonly Label _holdHint = new("", Roles.Caption) { Wrap = false, TextAlign = Align.Center };
    private readonly Row _engaged = new() { Gap = 6f, Visible = false };
    private readonly Row _moves = new() { Gap = 6f, Visible = false };
    private readonly Panel _head = new() { Role = Roles.Hud, Padding = 4f, Visible = false };
    private readonly Column _bar = new() { Name = "action-bar", Anchor = Anchor.BottomRight, Margin = EdgeGap, Width = BarWidth, Gap = 6f };
    /// <summary>
    /// One column for each page button keeps the choices in a single row.
    /// </summary>
    private readonly Grid _choices = new() { Columns = ActionMenu.PageButtons.Count, Gap = 6f };
    /// <summary>
    /// Null until Build has run.
    /// </summary>
    private PadGrip _grip = null!;

    public ActionList List { get; } = new() { Anchor = Anchor.BottomRight, Width = BarWidth };

    protected override Widget Build()
    {
        List.Closed = Menu.CloseList;
        _engaged.Children.Add([BroadButton("CANCEL", "stop", "Stop"), BroadButton("DROP", "download", "Put down")]);
        _moves.Children.Add([BroadButton("CRAWL", "down", "Crawl"), BroadButton("JUMP", "jump", "Jump")]);
        _head.Children.Add(new Row
        {
            Gap = 4f,
            Across = Align.Center,
            Children = { SmallButton("RETURN", "back", "Back to the first page"), new Column { Gap = 0f, Grow = 1f, Children = { _title, _holdHint } }, SmallButton("QUICK", "list", "All pages") },
        });
        _choices.Children.Add(ActionMenu.PageButtons.Select(ChoiceButton));
        _bar.Children.Add([_moves, _engaged, _head, _choices]);
        // Translates a pad action back into the option that has it. Hidden buttons are left out,
        // so the pad can't press what isn't shown. If nothing matches, Press gets null and has to
        // accept that.
        _grip = new PadGrip { Chosen = a => Press(_buttons.Keys.FirstOrDefault(o => InputActionOf(o) == a && _buttons[o].Visible)), Anchor = Anchor.TopLeft };
        return new Widget { Children = { _grip, List, _bar } };
    }

    private Button ChoiceButton(string option) => Add(option, new Button
    {
        MinHeight = 54f,
        Children =
        {
            new Widget { Anchor = Anchor.TopLeft, Children = { KeyOf(option) } },
            new Column
            {
                Gap = 0f,
                Across = Align.Center,
                Children = { new Icon("", 22f), new Label { Name = "text", Bold = true, Wrap = false, TextSize = 12f, LeastTextScale = 0.75f } },
            },
        },
    });

    private Button BroadButton(string option, string icon, string text) => Add(option, new Button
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

    private Button SmallButton(string option, string icon, string tip)
    {
        // Add sets the role to HudButton, so the quiet role must be set after it or it would be
        // overwritten.
        var button = Add(option, new Button { MinHeight = 32f, Tip = tip, Children = { new Row { Gap = 5f, Children = { new Icon(icon, 18f), KeyOf(option) } } } });
        button.Role = Roles.Quiet;
        button.Padding = new Edges(8f, 4f);
        return button;
    }

    /// <summary>
    /// Options must be unique in the whole bar: a second button with the same option would take the
    /// place of the first in the dictionary, though both would remain among the widgets.
    /// </summary>
    private Button Add(string option, Button button)
    {
        (button.Name, button.Role) = (option, Roles.HudButton);
        button.Clicked = () => Menu.Press(option);
        return _buttons[option] = button;
    }

    private KeyMark KeyOf(string option) => _keys[option] = new KeyMark();
}
