namespace Kobura.Game.Player;

// The list beside the buttons, from which the player chooses what a page offers.
public sealed partial class ActionMenu
{
    public bool IsListOpen => Bar.List.Visible;

    /// <summary>Shows a list in place of the one that was there. One without rows stays closed.</summary>
    /// <param name="rows">Makes its rows, anew when the player comes back from a list to which one of them leads.</param>
    /// <param name="back">Leads to the list from which this one was opened, if any.</param>
    public void ShowList(string title, Func<IReadOnlyList<ActionRow>> rows, Action? back = null)
    {
        var entries = rows();
        if (entries.Count > 0)
        {
            Bar.List.Show(title, [.. entries.Select(Leading)], back);
        }

        ActionRow Leading(ActionRow row) =>
            row.Rows is { } below ? row with { Use = () => ShowList(row.Text, below, () => ShowList(title, rows, back)) } : row;
    }

    /// <summary>For a button that opens a list: closes an open list, whichever it is, and shows the own one only if there was none.</summary>
    public void ToggleList(string title, Func<IReadOnlyList<ActionRow>> rows)
    {
        if (IsListOpen)
        {
            CloseList();
        }
        else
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
