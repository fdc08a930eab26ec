namespace Kobura.Game.Player;

// The list beside the buttons, from which the player chooses what a page offers.
public sealed partial class ActionMenu
{
    /// <summary>The title of the first opened list. It stays while lists that its rows open are shown.</summary>
    private string _opened = "";

    private Action? _renew;

    public bool IsListOpen => Bar.List.Visible;

    /// <summary>Whether the list with this title is shown now, and not one that its rows open.</summary>
    public bool Shows(string title) => IsListOpen && Bar.List.Title == title;

    public void RenewList() => _renew?.Invoke();

    /// <summary>Shows a list in place of the previous one. A list without rows stays closed.</summary>
    /// <param name="rows">Makes the list's rows, also when the player comes back from a list that a row has opened.</param>
    public void ShowList(string title, Func<IReadOnlyList<ActionRow>> rows, Action? back = null)
    {
        var entries = rows();
        if (entries.Count > 0)
        {
            (_opened, _renew) = (back is null ? title : _opened, () => ShowList(title, rows, back));
            Bar.List.Show(title, [.. entries.Select(Leading)], back);
        }

        ActionRow Leading(ActionRow row) =>
            row.Rows is { } below ? row with { Use = () => ShowList(row.Text, below, () => ShowList(title, rows, back)) } : row;
    }

    /// <summary>Opens a list, or closes it if it is already open. Any other list is replaced.</summary>
    public void ToggleList(string title, Func<IReadOnlyList<ActionRow>> rows)
    {
        bool wasOpen = IsListOpen && _opened == title;
        CloseList();
        if (!wasOpen)
        {
            ShowList(title, rows);
        }
    }

    public void CloseList()
    {
        Bar.List.Hide();
        if (Page.Key == Page.Word + "/list")
        {
            // This page only stands below an open list.
            Enter(Page.Word);
        }
    }
}
