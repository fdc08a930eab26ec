/*
 * Shows 600 made-up items in a grid that a search text and a kind narrow down, with a preview of
 * the chosen one. OnBuilt connects the widgets, fills the grid and chooses the first item, so
 * _chosen is set before anything can be bought. Fill leaves the choice alone, even if the item is
 * no longer in the grid.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

[Screen("example-crowded")]
public sealed partial class ExampleCrowded : Screen
{
    private static readonly string[] Kinds = ["shirt", "hair", "shoe", "glasses", "bag", "crown"];
    private static readonly string[] Words = ["Sailor", "Winter", "Cloud", "Clover", "Garden", "Maple", "River", "Starry", "Festival", "Club"];

    /// <summary>
    /// Computed from the number, so the items are the same each time. Item 3 is "Winter glasses 4"
    /// for 40 + 111 = 151 coins.
    /// </summary>
    private readonly List<Item> _items = [.. Enumerable.Range(0, 600).Select(static i => new Item(i, Words[i * 7 % 10], Kinds[i % 6], 40 + (i * 37 % 260)))];
    private Item? _chosen;

    protected override void OnBuilt()
    {
        _search.Changed = _ => Fill();
        _kinds.Changed = _ => Fill();
        _buy.Clicked = () => Interface.Ask(
            "Buy it?", $"{_chosen!.Title} costs {_chosen.Price} coins.", "Buy", () => Interface.Notice("It hangs in your wardrobe now", Roles.Success), "Not yet");
        _color.Changed = color => _picture.Color = color;
        Fill();
        Choose(_items[0]);
    }

    private void Fill()
    {
        // Index 0 means all kinds, so the kinds are shifted by one: index 2 is "hair".
        string kind = _kinds.Index == 0 ? "" : Kinds[_kinds.Index - 1];
        var shown = _items.Where(i => (kind.Length == 0 || i.Icon == kind) && i.Title.Contains(_search.Text, StringComparison.OrdinalIgnoreCase)).ToList();
        _grid.Show(shown, Card);
        _nothing.Visible = shown.Count == 0;
    }

    private void Choose(Item item)
    {
        _chosen = item;
        _picture.Shape = item.Icon;
        _name.Text = item.Title;
        _price.Text = $"<icon=coin> {item.Price}";
        _grid.Refresh();
    }

    private sealed record Item(int Number, string Word, string Icon, int Price)
    {
        public string Title => $"{Word} {Icon} {Number + 1}";
    }
}
