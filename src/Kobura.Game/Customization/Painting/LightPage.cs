/*
 * Offers tiles for the shade of each painted part and for the sheen of the hair. The constructor
 * builds them through AddShade and AddSheen, which hand Add one action that writes the choice into
 * the save and one test that tells whether it is chosen. A click writes, saves, shows the avatar
 * again and then refreshes the selection of all tiles, so the save is the only place where the
 * choice is held.
 */
using Kobura.Engine;
using Kobura.Game.Start;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Painting;

internal sealed class LightPage : Column
{
    private static readonly Color[] Shades = [.. "#4F82D8 #3B9A9C #56A368 #8A63C9 #E4718F #DB4A48 #F39A4B #FFD05E".Split(' ').Select(Color.FromHex)];

    private readonly World _world;
    /// <summary>
    /// One action per tile, each setting Selected from the save. All of them run after a click,
    /// because choosing one tile has to deselect another.
    /// </summary>
    private readonly List<Action> _marks = [];

    public LightPage(World world)
    {
        (_world, Gap) = (world, 8f);
        Children.Add(new Label("Colour of the shade", Roles.Heading));
        foreach (var part in PaintedPart.All)
        {
            AddShade(part);
        }

        Children.Add(new Label("What the hair mirrors", Roles.Heading) { Margin = new Edges(0f, 10f, 0f, 0f) });
        var sheens = new WrapRow { Gap = 6f };
        // Number 0 is taken by no sheen, so the entry at index 0 of Sheens.All is saved as 1.
        // Reordering that list changes what existing saves show.
        AddSheen(sheens, 0, "Nothing", null);
        for (int i = 0; i < Sheens.All.Count; i++)
        {
            AddSheen(sheens, i + 1, Sheens.All[i].Name, Sheens.All[i].Sheen);
        }

        Children.Add(sheens);
        Mark();
    }

    /// <summary>
    /// Looked up on every use, so the tiles' actions work on the present save rather than on the
    /// one from when the page was built.
    /// </summary>
    private static JSONMiyaneKoburaCustomization Saved => SaveGame.Instance.newJSON.jsonMiyaneKoburaCustomization;

    private void AddShade(PaintedPart part)
    {
        // The part for eyes stands for the whole face here.
        var row = new Row { Gap = 3f, Children = { new Icon(part.Icon), new Widget { Width = 6f } } };
        Add(row, $"shade-{part.Slot}-none", "As usual", new Icon("close", 28f), () => Saved.updateShadowUsage(part.Slot, false), () => !Saved.getShadowUsage(part.Slot));
        foreach (var color in Shades)
        {
            // The colour is set and its use switched on together, since the tile counts as chosen
            // only if both hold. A saved colour that isn't among Shades leaves the whole row
            // unselected.
            Add(row, $"shade-{part.Slot}-{color.ToHex()}", ColorButton.NameOf(color), new ColorSpot(color), () =>
            {
                Saved.equippedKobura.SetShadow(part.Slot, color);
                Saved.updateShadowUsage(part.Slot, true);
            }, () => Saved.getShadowUsage(part.Slot) && Saved.equippedKobura.GetShadow(part.Slot) == color);
        }

        Children.Add(row);
    }

    private void AddSheen(Widget to, int number, string name, Sheen? sheen) => Add(
        to, "sheen-" + number, name, sheen is null ? new Icon("close", 44f) : new SheenSpot(sheen),
        () => Saved.equippedKobura.cubeMap = number, () => Saved.equippedKobura.cubeMap == number);

    private void Add(Widget to, string name, string? tip, Widget shown, Action choose, Func<bool> isChosen)
    {
        var button = new Button("", null, Roles.Tile) { Name = name, Tip = tip, Padding = 3f, Children = { shown } };
        button.Clicked = () =>
        {
            // The choice must be written first: saving, the avatar and the marks all come after it
            // and would otherwise work with the old one.
            choose();
            SaveGame.Instance.autoSaveReturn();
            MenuAvatar.Show(_world);
            Mark();
        };
        _marks.Add(() => button.Selected = isChosen());
        to.Children.Add(button);
    }

    private void Mark() => _marks.ForEach(static mark => mark());
}
