namespace Kobura.Game.Player;

// The list beside the buttons, from which the player chooses what a page offers.
public sealed partial class ActionMenu
{
    /// <summary>The list that was opened first, whichever of those that it leads to is shown now.</summary>
    private string _opened = "";

    private Action? _renew;

    public bool IsListOpen => Bar.List.Visible;

    /// <summary>Whether that list is open, and none to which it leads.</summary>
    public bool Shows(string title) => IsListOpen && Bar.List.Title == title;

    /// <summary>Makes the rows of the open list anew: what they tell has changed.</summary>
    public void RenewList() => _renew?.Invoke();

    /// <summary>Shows a list in place of the one that was there. One without rows stays closed.</summary>
    /// <param name="rows">Makes its rows, anew when the player comes back from a list to which one of them leads.</param>
    /// <param name="back">Leads to the list from which this one was opened, if any.</param>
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

    /// <summary>For a button that opens a list: closes that again, but takes the place of any other.</summary>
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
            // It stands below a list.
            Enter(Page.Word);
        }
    }
}
