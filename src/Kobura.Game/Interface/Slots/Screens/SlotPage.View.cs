/*
 * Builds the widgets of a slot page and the card for each slot. The constructor in the other half
 * calls Build once, then gives the buttons their actions; later it steers what is seen through
 * Choose, Show and SetBusy. Cards are made by Card, which the list receives as a function.
 */
using Kobura.Engine;

namespace Kobura.Game.Interface;

public abstract partial class SlotPage
{
    private const float PictureHeight = 148f;

    private readonly TextField _name = new() { Name = "slot-name", Grow = 1f, MostLetters = 60 };
    private readonly Button _save = new("Save", null, Roles.Primary, "save") { Name = "save" };
    /// <summary>
    /// A row is 206 high: 148 for the picture, 12 for the card's padding and 6 for the gap leave 40
    /// for a name of two lines.
    /// </summary>
    private readonly ScrollList _list = new() { Name = "slots", CellWidth = 118f, Gap = 10f, RowHeight = PictureHeight + 58f };
    private readonly Widget _state = new();
    private readonly Button _use = new("", null, Roles.Primary) { Name = "use", Grow = 1f };
    private readonly Button _rename = new("", null, Roles.Button, "pencil") { Name = "rename", Tip = "Rename" };
    private readonly Button _delete = new("", null, Roles.Button, "trash") { Name = "delete", Tip = "Delete" };
    /// <summary>
    /// Holds the three buttons so that they can be hidden or disabled together: Choose hides the
    /// row while nothing is chosen.
    /// </summary>
    private readonly Row _actions = new() { Gap = 10f };

    /// <summary>Between the name and the list: room for a search or a count.</summary>
    protected Column Tools { get; } = new() { Gap = 10f, Visible = false };

    private void Build()
    {
        Gap = 14f;
        _actions.Children.Add(_use);
        _actions.Children.Add(_rename);
        _actions.Children.Add(_delete);
        Children.Add(new Row { Gap = 10f, Children = { _name, _save } });
        Children.Add(Tools);
        // List and state share one place, since Show(Widget) empties the list before it fills the
        // state.
        Children.Add(new Widget { Grow = 1f, Children = { _list, _state } });
        Children.Add(_actions);
    }

    /// <summary>
    /// Reading Picture.Value here is what loads the picture; null, or no picture at all, gives the
    /// icon at the same height. Slots compare by value but their Lazy pictures by reference, so
    /// after a new listing the old chosen slot may match no card until Show has chosen its new
    /// counterpart.
    /// </summary>
    private Button Card(Slot slot) => new("", () => Choose(slot), Roles.Tile)
    {
        Name = slot.Name,
        Tip = slot.Caption.Length > 0 ? $"{slot.Name}\n{slot.Caption}" : slot.Name,
        Selected = slot == _chosen,
        Padding = 6f,
        Children =
        {
            new Column
            {
                Gap = 6f,
                Children =
                {
                    slot.Picture?.Value is { } picture
                        ? new Image(picture) { Height = PictureHeight, Fit = Fit.Cover, Radius = 11f }
                        : new Widget { Height = PictureHeight, Children = { new Icon(_icon, 56f) { Anchor = Engine.Anchor.Center } } },
                    new Label(slot.Name) { Verbatim = true, MostLines = 2, TextSize = 13f, TextAlign = Align.Center },
                },
            },
        },
    };
}
