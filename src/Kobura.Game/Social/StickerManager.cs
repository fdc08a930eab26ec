/*
 * A sticker picker for one text field, hidden until the button from MakeOpener toggles it. The
 * constructor groups the stickers by category, makes a tab for each and shows the first. Show
 * fills the grid, and clicking a sticker there leads to Use, which writes it into the field
 * through StickerSigns.
 */
using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Social;

public sealed class StickerManager : Column
{
    private const float CellSize = 46f;

    private readonly TextField _text;
    /// <summary>
    /// Two rows of cells and a little room: 46 * 2 + 4 = 96.
    /// </summary>
    private readonly ScrollList _stickers = new() { Name = "stickers", CellWidth = CellSize, RowHeight = CellSize, Height = (CellSize * 2f) + 4f };
    private readonly WrapRow _categories = new() { Gap = 1f };
    /// <summary>
    /// A lookup keeps categories in the order in which they first appear, which sets the order of
    /// the tabs. The constructor needs at least one row, as it opens the first category.
    /// </summary>
    private readonly ILookup<string, JSONSticker> _all = ResourceContainer.Instance.Rows<JSONSticker>("JSONWeapon", "jsonSticker").ToLookup(static s => s.category);

    public StickerManager(TextField text)
    {
        (_text, Gap, Visible) = (text, 8f, false);
        StickerSigns.ShowIn(text);
        foreach (var category in _all)
        {
            _categories.Children.Add(new Button("", () => Show(category.Key), Roles.Tab, $"sprite-{category.First().index}") { Name = category.Key, Padding = 4f, IconSize = 21f });
        }

        Children.Add([_categories, _stickers]);
        Show(_all.First().Key);
    }

    public Button MakeOpener() => new("", () => Visible = !Visible, Roles.Button, "smile") { Name = "show-stickers", Tip = "Stickers", Padding = 10f, Width = 46f };

    private static bool IsLocked(string category) => EditionHas.SpecialUnlocks && !AllStaticMemberVariable.DRAGONS.stickers && Stickers.LockedCategories.Contains(category);

    private void Show(string category)
    {
        // Tabs are found by Name, which the constructor sets to the category's key.
        foreach (var button in _categories.Children.OfType<Button>())
        {
            button.Selected = button.Name == category;
        }

        // Locked stickers are only faded, not disabled, so a click still reaches the notice in
        // Use.
        _stickers.Show([.. _all[category]], s => new Button("", () => Use(s), Roles.Quiet, $"sprite-{s.index}")
        {
            Name = s.name, IconSize = 32f, Padding = 4f, Opacity = IsLocked(category) ? 0.4f : 1f,
        });
    }

    private void Use(JSONSticker sticker)
    {
        if (IsLocked(sticker.category))
        {
            Interface!.Notice("Unlock these stickers with your unlock points first", Roles.Failure);
            return;
        }

        AudioManagerArchive.Instance.playAudioClick4Cute();
        StickerSigns.Add(_text, sticker.index);
        // The sign was appended to the end of the text, so the cursor is put there, too, ready for
        // typing on.
        _text.Select(_text.Text.Length, _text.Text.Length);
        _text.Focus();
    }
}
