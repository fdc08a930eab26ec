/*
 * Builds the widgets of the keys menu. Content sets up the frame around a list that is still
 * empty, and FillList fills it with a heading row for each group and an Entry for each control.
 * FillList needs _keeper, so it can't run before OnBuilt has set it. It rebuilds the whole list
 * each time.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed partial class KeysMenu
{
    /// <summary>
    /// Shared by the column titles and the key buttons, which keeps them in line.
    /// </summary>
    private const float KeyWidth = 100f;

    /// <summary>
    /// This order sets the columns. Entry looks up a key by the number of its slot, not by the
    /// position here.
    /// </summary>
    private static readonly (ControlSlot Slot, string Title)[] Slots =
        [(ControlSlot.Key, "Key"), (ControlSlot.Spare, "Or"), (ControlSlot.Gamepad, "Gamepad")];

    private readonly Column _list = new() { Gap = 4f };
    private readonly Button _reset = new("All as at first", null, Roles.Button, "undo") { Name = "reset-keys", Grow = 1f };

    protected override Widget Content()
    {
        Frame.ButtonRow.Children.Add(_reset);
        return new Column
        {
            Gap = 8f,
            Children =
            {
                new Label(
                    "Choose a key and press another. Delete takes it away, Esc keeps it. A gamepad's D-pad must be held to be chosen; its sticks walk and look around.",
                    Roles.Caption),
                new ScrollView { Name = "page", Grow = 1f, Children = { _list } },
            },
        };
    }

    private void FillList()
    {
        _list.Children.Clear();
        foreach (var group in Controls.All.GroupBy(static c => c.Group))
        {
            // The list is empty only before the first group, so that one gets no space above and
            // later ones get 14.
            var head = new Row { Gap = 6f, Margin = new Edges(0f, _list.Children.Count > 0 ? 14f : 0f, 0f, 0f), Children = { new Label(group.Key, Roles.Heading) { Grow = 1f } } };
            foreach (var (_, title) in Slots)
            {
                head.Children.Add(new Label(title, Roles.Caption) { Width = KeyWidth, TextAlign = Align.Center, Wrap = false });
            }

            _list.Children.Add(head);
            foreach (var control in group)
            {
                _list.Children.Add(Entry(control));
            }
        }

        // Reset clears KEYS, so the button is off while there is nothing to clear.
        _reset.Enabled = _keeper.Config.controls.KEYS.Count > 0;
    }

    private Row Entry(Control control)
    {
        var row = new Row { Gap = 6f, MinHeight = 42f, Children = { new Label(control.Text) { Grow = 1f } } };
        var keys = Controls.KeysOf(_keeper.Config, control);
        foreach (var (slot, _) in Slots)
        {
            // The loop variable is new in each turn, so each button reports its own slot.
            row.Children.Add(new KeyButton(control, slot, keys[(int)slot]) { Width = KeyWidth, MinHeight = 36f, Chosen = key => Choose(control, slot, key) });
        }

        return row;
    }
}
