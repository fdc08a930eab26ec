/*
 * Builds the panel for placing cubes, with a button for each kind of cube and one for taking cubes
 * away. A click goes through Choose, which stores the number in Chosen and lets Mark select the
 * matching button. FirstFocus relies on that mark to find where the focus starts.
 */
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Builder;

public sealed partial class CubeScreen
{
    private readonly CubeSight _sight = new();
    private readonly Label _count = new("", Roles.Caption) { Wrap = false };
    private readonly Label _kept = new("", Roles.Caption) { Name = "land-kept", Wrap = false, Margin = new Edges(12f, 0f, 0f, 0f) };
    /// <summary>
    /// Gets its action in Build, as a field initializer can't use instance members.
    /// </summary>
    private readonly Button _turning = new("Turn", null, Roles.Quiet, "refresh") { Name = "turn-cube", Tip = "Its front looks at you, or further round", Padding = 6f };
    /// <summary>
    /// The kinds in their order, then the button that takes cubes away. Build shows the first 13 in
    /// one row and the rest in a second. It adds to the list without clearing it, so it counts on
    /// running once.
    /// </summary>
    private readonly List<Button> _colors = [];
    private Widget _howTo = null!;

    protected override Widget Build()
    {
        // Goes through 0, 1, 2, 3 and back to 0.
        _turning.Clicked = () => _quarterTurns = (_quarterTurns + 1) % 4;
        _colors.AddRange(CubeKind.All.Select(kind =>
        {
            // A kind with a front of its own is shown by it, as its side wouldn't tell it apart so
            // well.
            var face = kind.Front ?? kind.Side;
            // A face with a pattern shows its texture, any other a spot of its plain colour.
            var choice = Choice(kind.Number, face.Pattern is { } pattern
                ? new Image(pattern.Texture) { Width = 26f, Height = 26f, Radius = 8f }
                : new ColorSpot(face.Color) { Width = 26f, Height = 26f });
            choice.Tip = kind.Text;
            return choice;
        }));

        // The number 0 stands for no cube, so choosing it means taking away.
        var none = Choice(0, new Icon("trash", 26f));
        none.Tip = "Take cubes away";
        _colors.Add(none);
        // Runs after the last button is added, so that the present choice is marked from the
        // start, even if it is 0.
        Mark();
        return new Widget
        {
            Children =
            {
                _sight,
                new Panel
                {
                    Role = Roles.Hud,
                    Anchor = Anchor.Bottom,
                    Margin = new Edges(0f, 0f, 0f, 16f),
                    Padding = new Edges(14f, 8f),
                    Children =
                    {
                        new Column
                        {
                            Gap = 6f,
                            Children =
                            {
                                new Row
                                {
                                    Gap = 12f,
                                    Across = Align.Center,
                                    Children =
                                    {
                                        (_howTo = HowTo()),
                                        MakeLegend(),
                                        _count,
                                        _turning,
                                        new Button("Lands", () => Interface.Open<LandsMenu>(), Roles.Quiet, "map") { Name = "lands", Padding = 6f },
                                        new Button("Things", OpenThings, Roles.Quiet, "flower") { Name = "things", Padding = 6f },
                                        new Button("", Close, Roles.Quiet, "close") { Name = "close", Tip = "Done", Padding = 6f, IsSecondary = true },
                                    },
                                },
                                new Row { Gap = 4f, Along = Align.Center, Children = { _colors.Take(13) } },
                                new Row { Gap = 4f, Along = Align.Center, Across = Align.Center, Children = { _colors.Skip(13), _kept } },
                            },
                        },
                    },
                },
            },
        };
    }

    /// <summary>
    /// Decided while the screen is built: the text names mouse buttons, the row shows the two
    /// shoulder keys.
    /// </summary>
    private Widget HowTo() => !World.Input.UsesGamepad
        ? new Label("Click to put a cube, click with the right button to take one away", Roles.Caption) { Wrap = false, Grow = 1f }
        : new Row { Gap = 14f, Grow = 1f, Across = Align.Center, Children = { Named(Key.PadRightShoulder, "Put a cube"), Named(Key.PadLeftShoulder, "Take one away") } };

    private static Row Named(Key key, string text) =>
        new() { Gap = 6f, Across = Align.Center, Children = { KeyMark.Of(key), new Label(text, Roles.Caption) { Wrap = false } } };

    private void OpenThings()
    {
        Close();
        Interface.Open<BuilderScreen>();
    }

    /// <summary>
    /// Data keeps the number as a byte for Mark to compare.
    /// </summary>
    private Button Choice(byte color, Widget shown) => new("", () => Choose(color), Roles.Tile)
    {
        Name = $"cube {color}",
        Data = color,
        Padding = 5f,
        Children = { shown },
    };

    private void Choose(byte color)
    {
        Chosen = color;
        // The selection doesn't follow Chosen by itself, so each change of it here needs this
        // call.
        Mark();
        if (World.Input.UsesGamepad)
        {
            // While the panel has the focus, the gamepad's keys can't put cubes.
            Interface.FocusHud(null);
        }
    }

    /// <summary>
    /// Null if no button matches the chosen number.
    /// </summary>
    protected override Widget? FirstFocus => _colors.Find(static b => b.Selected);

    /// <summary>
    /// Equals on an object compares the type as well as the value: a byte 3 doesn't equal an int 3.
    /// Data must therefore have the type of Chosen, or no button would be selected.
    /// </summary>
    private void Mark() => _colors.ForEach(b => b.Selected = Chosen.Equals(b.Data));
}
