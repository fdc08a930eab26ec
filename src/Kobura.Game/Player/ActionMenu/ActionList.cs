using Kobura.Engine;
using Kobura.Game.Interface;

namespace Kobura.Game.Player;

/// <summary>
/// A list to choose from while the game goes on: by mouse, or by the arrow keys and Enter as long as the keyboard is on it.
/// </summary>
public sealed class ActionList : Panel
{
    private readonly Label _title = new() { Bold = true, Wrap = false, Grow = 1f };
    private readonly ScrollList _rows = new() { RowHeight = 40f, Gap = 2f };
    private IReadOnlyList<ActionRow> _entries = [];
    private int _chosen = -1;

    public ActionList()
    {
        (Name, Padding, Visible) = ("action-list", new Edges(10f, 8f, 10f, 10f), false);
        Children.Add(new Column
        {
            Gap = 6f,
            Children =
            {
                new Row { Margin = new Edges(8f, 0f, 0f, 0f), Children = { _title, new Button("", Hide, Roles.Quiet, "close") { Name = "close-list", Padding = 6f, MinHeight = 32f } } },
                _rows,
            },
        });
    }

    public IReadOnlyList<ActionRow> Entries => _entries;

    public override bool CanFocus => true;

    public void Show(string title, IReadOnlyList<ActionRow> entries)
    {
        (_title.Text, _entries, _chosen, Visible) = (title, entries, -1, true);
        _rows.Show(entries, RowOf);
        Focus();
    }

    public void Hide()
    {
        Visible = false;
        Clear();
    }

    public void Clear()
    {
        _entries = [];
        _rows.Show(_entries, RowOf);
    }

    protected override bool OnKey(KeyPress key)
    {
        switch (key.Key)
        {
            case Key.Up or Key.Down when _entries.Count > 0:
                Choose(_chosen < 0 ? 0 : (_chosen + (key.Key == Key.Up ? -1 : 1) + _entries.Count) % _entries.Count);
                return true;
            case Key.Enter or Key.KeypadEnter when _chosen >= 0:
                _entries[_chosen].Use();
                return true;
            case Key.Escape:
                Hide();
                return true;
            default:
                return false;
        }
    }

    private void Choose(int index)
    {
        _chosen = index;
        _rows.Refresh();
        _rows.Reveal(index);
    }

    private ListRow RowOf(ActionRow entry) => new(entry.Icon, entry.Text, "", entry.Use, entry.Note.Length > 0 ? new Label(entry.Note, Roles.Caption) { Wrap = false } : new Widget())
    {
        Selected = _chosen >= 0 && _entries[_chosen] == entry,
    };
}
