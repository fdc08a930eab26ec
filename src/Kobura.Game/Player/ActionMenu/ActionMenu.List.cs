/*
 * Opens, renews and closes the menu's list, and remembers which list the player started from.
 * ShowList builds the rows and hands them to Bar.List; rows with a list below them are made to
 * open it with a way back.
 */
namespace Kobura.Game.Player;

public sealed partial class ActionMenu
{
    /// <summary>
    /// Changes only when a list without a way back is shown, so Shows stays true for the first
    /// title in the lists below it.
    /// </summary>
    private string _firstListTitle = "";

    private Action? _renew;

    public bool IsListOpen => Bar.List.Visible;

    /// <summary>Whether the list with this title is open, or one to which it leads.</summary>
    public bool Shows(string title) => IsListOpen && _firstListTitle == title;

    public void RenewList() => _renew?.Invoke();

    public void ShowList(string title, Func<IReadOnlyList<ActionRow>> rows, Action? back = null)
    {
        // Rows are built anew at each call, so a renewal shows the present state. If none come,
        // whatever is open stays.
        var entries = rows();
        if (entries.Count > 0)
        {
            (_firstListTitle, _renew) = (back is null ? title : _firstListTitle, () => ShowList(title, rows, back));
            Bar.List.Show(title, [.. entries.Select(Leading)], back);
        }

        ActionRow Leading(ActionRow row) =>
            row.Rows is { } below ? row with { Use = () => ShowList(row.Text, below, () => ShowList(title, rows, back)) } : row;
    }

    public void ToggleList(string title, Func<IReadOnlyList<ActionRow>> rows)
    {
        // Must be read before CloseList, which hides the list and would make the answer false.
        bool wasOpen = Shows(title);
        CloseList();
        if (!wasOpen)
        {
            ShowList(title, rows);
        }
    }

    public void CloseList(string title)
    {
        if (Shows(title))
        {
            CloseList();
        }
    }

    public void CloseList()
    {
        Bar.List.Hide();
        // Enter sets Page before it may call CloseList again, so that second call no longer finds
        // the list page and the two do not loop.
        if (Page.Key == Page.Word + "/list")
        {
            // This page is only for an open list.
            Enter(Page.Word);
        }
    }
}
