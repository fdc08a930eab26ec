using Kobura.Engine;

namespace Kobura.Game.Player;

public sealed partial class ActionBar
{
    private readonly Dictionary<string, Button> _buttons = [];
    private readonly Dictionary<string, Label> _keys = [];
    private readonly Label _title = new() { Name = "mode", Bold = true, Wrap = false, Margin = new Edges(4f, 0f) };
    private readonly Row _engaged = new() { Gap = 6f, Visible = false };

    protected override Widget Build()
    {
        _engaged.Children.Add([Wide("CANCEL", "Stop", "stop"), Wide("DROP", "Put down", "download")]);
        var choices = new Grid { Columns = 2, Gap = 6f };
        choices.Children.Add(SubmitManager.Buttons.Select(b => Wide(b)));
        var bar = new Panel
        {
            Name = "action-bar",
            Padding = 10f,
            Children =
            {
                new Column
                {
                    Gap = 6f,
                    Children =
                    {
                        _title,
                        _engaged,
                        choices,
                        new Grid
                        {
                            Columns = 4,
                            Gap = 6f,
                            Children =
                            {
                                Small("RETURN", "back", "Back to the first page"),
                                Small("CRAWL", "down", "Crawl, stand up"),
                                Small("JUMP", "jump", "Jump"),
                                Small("QUICK", "list", "All pages"),
                            },
                        },
                    },
                },
            },
        };

        return new Widget
        {
            Children =
            {
                new Column { Anchor = Anchor.BottomRight, Margin = new Edges(16f, 82f, 16f, 16f), Width = 300f, Gap = 8f, Children = { List, bar } },
            },
        };
    }

    /// <summary>A button with its key in front, an icon and a word.</summary>
    private Button Wide(string option, string text = "", string icon = "")
    {
        var row = new Row { Gap = 7f, Children = { KeyOf(option), new Icon(icon, 20f), new Label(text) { Name = "text", Bold = true, Wrap = false, Grow = 1f, TextSize = 15f } } };
        return Add(option, new Button { Padding = new Edges(8f, 4f, 8f, 6f), MinHeight = 44f, Grow = 1f, Children = { row } });
    }

    /// <summary>A small one with an icon and its key.</summary>
    private Button Small(string option, string icon, string tip) => Add(option, new Button
    {
        Role = Roles.Quiet,
        Padding = 4f,
        Tip = tip,
        Children = { new Row { Gap = 5f, Along = Align.Center, Children = { new Icon(icon, 18f), KeyOf(option) } } },
    });

    private Button Add(string option, Button button)
    {
        (button.Name, button.Clicked) = (option, () => Menu.OnClick_Button(option));
        return _buttons[option] = button;
    }

    private Label KeyOf(string option) =>
        _keys[option] = new Label("", Roles.Caption) { Bold = true, Verbatim = true, Wrap = false };
}
