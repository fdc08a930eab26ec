using Kobura.Engine;
using Kobura.Game.Interface;

namespace Kobura.Game.Player;

public sealed partial class ActionBar
{
    private const float Edge = 16f;
    private const float Wide = 308f;

    // The clock and the menu button lie above.
    private const float Top = 78f;

    private readonly Dictionary<string, Button> _buttons = [];
    private readonly Dictionary<string, KeyMark> _keys = [];
    private readonly Label _title = new() { Name = "mode", Bold = true, Wrap = false, Grow = 1f };
    private readonly Label _hold = new("", Roles.Caption) { Wrap = false };
    private readonly Row _engaged = new() { Gap = 6f, Visible = false };
    private readonly Panel _bar = new() { Name = "action-bar", Role = Roles.Hud, Anchor = Anchor.BottomRight, Margin = Edge, Width = Wide };
    private PadGrip _grip = null!;

    public ActionList List { get; } = new() { Anchor = Anchor.BottomRight, Width = Wide };

    protected override Widget Build()
    {
        List.Closed = Menu.CloseList;
        _engaged.Children.Add([Choice("CANCEL", "Stop", "stop"), Choice("DROP", "Put down", "download")]);
        var choices = new Grid { Columns = 2, Gap = 6f };
        choices.Children.Add(SubmitManager.Buttons.Select(b => Choice(b)));
        _bar.Children.Add(new Column
        {
            Gap = 6f,
            Children =
            {
                new Row { Margin = new Edges(4f, 0f), Children = { _title, _hold } },
                _engaged,
                choices,
                new Grid
                {
                    Columns = 4,
                    Gap = 6f,
                    Children =
                    {
                        Small("RETURN", "back", "Back to the first page"),
                        Small("CRAWL", "down", "Crawl, get up again"),
                        Small("JUMP", "jump", "Jump"),
                        Small("QUICK", "list", "All pages"),
                    },
                },
            },
        });
        _grip = new PadGrip { Chosen = Press, Anchor = Anchor.TopLeft };
        return new Widget { Children = { _grip, List, _bar } };
    }

    /// <summary>A button with its key, an icon and a word.</summary>
    private Button Choice(string option, string text = "", string icon = "")
    {
        var row = new Row { Gap = 6f, Children = { KeyOf(option), new Icon(icon, 20f), new Label(text) { Name = "text", Bold = true, Wrap = false, Grow = 1f, TextSize = 15f } } };
        return Add(option, new Button { Padding = new Edges(8f, 4f, 8f, 6f), MinHeight = 40f, Grow = 1f, Children = { row } });
    }

    /// <summary>A small one with an icon and its key.</summary>
    private Button Small(string option, string icon, string tip) => Add(option, new Button
    {
        Role = Roles.Quiet,
        Padding = 4f,
        MinHeight = 30f,
        Tip = tip,
        Children = { new Row { Gap = 5f, Along = Align.Center, Children = { new Icon(icon, 18f), KeyOf(option) } } },
    });

    private Button Add(string option, Button button)
    {
        button.Name = option;
        button.Clicked = () =>
        {
            AudioManagerArchive.Instance.playAudioClick();
            Menu.OnClick_Button(option);
        };
        return _buttons[option] = button;
    }

    private KeyMark KeyOf(string option) => _keys[option] = new KeyMark();
}
