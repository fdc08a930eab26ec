/*
 * Lays out the dress page from top to bottom: steppers for uniform and hair, spots for hair and
 * eye colours, and the surprise button. Buttons only pass on a step or an index to the handlers,
 * which change the save game. Labels and colour buttons are kept in fields because Describe fills
 * and marks them after each change.
 */
using Kobura.Engine;
using Kobura.Game.Customization;

namespace Kobura.Game.Resources.Slots;

public sealed partial class DressPage
{
    private readonly Label _uniform = new("") { Name = "uniform", Bold = true, Wrap = false, TextAlign = Align.Center };
    private readonly Label _uniformNumber = new("", Roles.Caption) { TextAlign = Align.Center };
    private readonly Label _hair = new("") { Bold = true, Wrap = false, TextAlign = Align.Center };
    private readonly Label _hairNumber = new("", Roles.Caption) { Name = "hair", TextAlign = Align.Center };

    /// <summary>
    /// In the order of HairColors, as Describe marks a button by its index there.
    /// </summary>
    private readonly List<Button> _hairColors = [];
    private readonly List<Button> _eyes = [];

    private void Build()
    {
        Gap = 12f;
        Children.Add(Stepper("uniform", _uniform, _uniformNumber, StepUniform));
        Children.Add(Stepper("hair", _hair, _hairNumber, StepHair));
        Children.Add(new Label("Hair colour", Roles.Heading) { Margin = new Edges(0f, 8f, 0f, 0f) });
        // The spot shows the colour that Natural makes of it, but the plain one is saved, and
        // Describe looks for that one.
        Children.Add(Spots(_hairColors, HairColors.Select(AvatarLook.Natural), i => Change(worn => worn.SetColor("HAIR", HairColors[i]))));
        Children.Add(new Label("Eyes", Roles.Heading) { Margin = new Edges(0f, 8f, 0f, 0f) });
        // Names and colours are matched by index, so Keys and Values must come in the same order.
        string[] lenses = [.. AvatarLook.Lenses.Keys];
        Children.Add(Spots(_eyes, AvatarLook.Lenses.Values.Select(Color.FromHex), i => Change(worn => worn.lense_KEY = "LENSE_" + lenses[i])));
        // Takes up the spare height, which pushes the button to the bottom.
        Children.Add(new Widget { Grow = 1f });
        Children.Add(new Button("Surprise me", Surprise, Roles.Primary, "dice") { Name = "surprise" });
    }

    private static Panel Stepper(string name, Label title, Label number, Action<int> step) => new()
    {
        Role = Roles.Card,
        Padding = 8f,
        Children =
        {
            new Row
            {
                Gap = 8f,
                Children =
                {
                    new Button("", () => step(-1), Roles.Quiet, "back") { Name = name + "-previous" },
                    new Column { Gap = 0f, Grow = 1f, Children = { title, number } },
                    new Button("", () => step(1), Roles.Quiet, "forward") { Name = name + "-next" },
                },
            },
        },
    };

    /// <summary>
    /// The list must be empty at the start, so that a button's index is also that of its colour.
    /// Each turn has its own i, so each click keeps its own number.
    /// </summary>
    private static WrapRow Spots(List<Button> to, IEnumerable<Color> colors, Action<int> use)
    {
        var row = new WrapRow { Gap = 2f, Margin = new Edges(-6f, 0f) };
        foreach (var color in colors)
        {
            int i = to.Count;
            to.Add(new Button("", () => use(i), Roles.Tile) { Padding = 5f, Children = { new ColorSpot(color) } });
            row.Children.Add(to[i]);
        }

        return row;
    }
}
