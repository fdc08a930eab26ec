/*
 * Builds the page on which an avatar's look is put together: steppers for idea, uniform and hair,
 * rows of colour spots, and a button for a random look. Each spot passes its index to Change,
 * which gets a function that makes a new look from the current one with a single value replaced.
 */
using Kobura.Engine;
using Kobura.Game.Customization.People;
using Kobura.Game.Interface;

namespace Kobura.Game.Customization.Dressing;

public sealed partial class DressPage
{
    /// <summary>
    /// The steppers need instance methods as their callbacks, so they are created in Build and are
    /// null until it has run.
    /// </summary>
    private Stepper _idea = null!;
    private Stepper _uniform = null!;
    private Stepper _hair = null!;
    private readonly List<Button> _hairColors = [];
    private readonly List<Button> _eyes = [];
    private readonly List<Button> _skins = [];

    private void Build()
    {
        Gap = 12f;
        _idea = new Stepper("idea", StepIdea);
        _uniform = new Stepper("uniform", StepUniform);
        _hair = new Stepper("hair", StepHair);
        var page = new Column { Gap = 7f };
        page.Children.Add(_idea);
        page.Children.Add(_uniform);
        page.Children.Add(_hair);
        page.Children.Add(new Label("Hair colour", Roles.Heading) { Margin = new Edges(0f, 2f, 0f, 0f) });
        page.Children.Add(Spots(_hairColors, HairColors, i => Change(worn => worn with { HairColor = HairColors[i] })));
        page.Children.Add(new Label("Eyes", Roles.Heading) { Margin = new Edges(0f, 2f, 0f, 0f) });
        // The spots are made from the values and the click looks up the key by the same index, so
        // both have to come in the same order.
        string[] lenses = [.. Dresser.Lenses.Keys];
        page.Children.Add(Spots(_eyes, Dresser.Lenses.Values.Select(Color.FromHex), i => Change(worn => worn with { Lens = "LENSE_" + lenses[i] })));
        // A look without a skin value gets no skin row, and _skins stays empty then. Unlike hair,
        // which stores the colour itself, skin stores the index into Skins.All.
        if (_read().Skin is not null)
        {
            page.Children.Add(new Label("Skin", Roles.Heading) { Margin = new Edges(0f, 2f, 0f, 0f) });
            page.Children.Add(Spots(_skins, Skins.All, i => Change(worn => worn with { Skin = i })));
        }

        Children.Add(new ScrollView { Grow = 1f, Children = { page } });
        Children.Add(new Button("Surprise me", Surprise, Roles.Primary, "dice") { Name = "surprise" });
    }

    private static WrapRow Spots(List<Button> to, IEnumerable<Color> colors, Action<int> use)
    {
        var row = new WrapRow { Gap = 3f };
        foreach (var color in colors)
        {
            // The index is the list's length before adding, so the list must be empty at the start
            // for spot 0 to mean colour 0. It is declared inside the loop so that each button's
            // callback keeps its own number.
            int i = to.Count;
            to.Add(new Button("", () => use(i), Roles.Tile) { Padding = 3f, Children = { new ColorSpot(color) } });
            row.Children.Add(to[i]);
        }

        return row;
    }
}
