/*
 * Draws one titled list of rows at a time and lets the player work it by pointer or keyboard. Show
 * fills it and takes the focus; OnKey then moves the choice or uses the chosen row, and a click on
 * a row goes through the same Use. Entries and _chosen are the shared state: RowOf reads both to
 * mark the chosen row, so they must be set before the rows are drawn or refreshed. The back button
 * and Escape both go through GoBack, which runs Closed when there is no previous list.
 */
using Kobura.Engine;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

public sealed class ActionList : Panel
{
    private readonly Label _title = new() { Bold = true, Wrap = false, Grow = 1f, Margin = new Edges(6f, 0f) };
    private readonly Button _back = new("", null, Roles.Quiet, "back") { Name = "back-list", Tip = "Back", Padding = 6f, MinHeight = 32f };
    private readonly ScrollList _rows = new() { RowHeight = 38f, Gap = 2f };
    private int _chosen = -1;

    public ActionList()
    {
        (Name, Padding, Visible) = ("action-list", 10f, false);
        _back.Clicked = GoBack;
        var close = new Button("", () => Closed?.Invoke(), Roles.Quiet, "close") { Name = "close-list", Tip = "Close", Padding = 6f, MinHeight = 32f };
        Children.Add(new Column { Gap = 6f, Children = { new Row { Gap = 2f, Children = { _back, _title, close } }, _rows } });
    }

    public IReadOnlyList<ActionRow> Entries { get; private set; } = [];

    public Action? Closed { get; set; }

    /// <summary>Leads to the previous list; null for the first list.</summary>
    private Action? Back { get; set; }

    public override bool CanFocus => true;

    public void Show(string title, IReadOnlyList<ActionRow> entries, Action? back)
    {
        // The same title shown again while open counts as a renewal and keeps scroll offset and
        // choice; anything else starts at the top. The choice is cut to the new length: row 5 of a
        // list that shrinks to 3 becomes 2, and an empty list gives -1, no choice.
        var (offset, chosen) = Visible && _title.Text == title ? (_rows.Offset, Math.Max(_chosen, 0)) : (0f, 0);
        (_title.Text, Entries, Back, _chosen) = (title, entries, back, Math.Min(chosen, entries.Count - 1));
        (Visible, _back.Visible) = (true, back is not null);
        _rows.Show(entries, RowOf);
        _rows.Offset = offset;
        Focus();
    }

    public void Hide()
    {
        Visible = false;
        Clear();
    }

    public void Clear()
    {
        Entries = [];
        _rows.Show(Entries, RowOf);
    }

    protected override bool OnKey(KeyPress key)
    {
        switch (key.Key)
        {
            case Key.Up or Key.Down when Entries.Count > 0:
                // Adding Count before the remainder keeps the index from going negative: Up from
                // row 0 of 4 gives (0 - 1 + 4) % 4 = 3, and Down from 3 gives 0.
                Choose(_chosen < 0 ? 0 : (_chosen + (key.Key == Key.Up ? -1 : 1) + Entries.Count) % Entries.Count);
                return true;
            case Key.Enter or Key.KeypadEnter when _chosen >= 0:
                AudioManagerArchive.Instance.playAudioClick();
                Use(Entries[_chosen]);
                return true;
            case Key.Escape:
                GoBack();
                return true;
            default:
                return false;
        }
    }

    public void GoBack() => (Back ?? Closed)?.Invoke();

    private void Choose(int index)
    {
        _chosen = index;
        _rows.Refresh();
        _rows.Reveal(index);
    }

    private Widget RowOf(ActionRow entry)
    {
        bool isChosen = _chosen >= 0 && Entries[_chosen] == entry;
        var row = new ListRow(entry.IsTicked() ? "check" : entry.Icon, entry.Text, "", () => Use(entry), End(entry)) { Selected = isChosen, Tip = entry.Tip };
        row.Find<Label>()!.Verbatim = entry.Verbatim;
        return row;
    }

    private void Use(ActionRow entry)
    {
        // The index is found by counting the rows before the entry. It is set before entry.Use(),
        // because that may show another list, which sets its own choice.
        _chosen = Entries.TakeWhile(e => e != entry).Count();
        entry.Use();
        // The action may have closed the list, and then the focus must not be drawn back to it.
        if (Visible)
        {
            _rows.Refresh();
            Focus();
        }
    }

    /// <summary>
    /// A note takes precedence over the arrow, so a row with both shows only its note.
    /// </summary>
    private static Widget End(ActionRow entry) =>
        entry.Rows is not null && entry.Note.Length == 0 ? new Icon("forward", 16f)
        : entry.Note.Length > 0 ? new Label(entry.Note, Roles.Caption) { Wrap = false }
        : new Widget();
}
