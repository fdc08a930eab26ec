using Kobura.Game.Foundation;

namespace Kobura.Game.Player;

/// <summary>The list beside the buttons, from which the player chooses what a mode offers.</summary>
public sealed partial class ActionMenu
{
    public bool IsListOpen => Bar.List.Visible;

    /// <summary>Shows these entries in place of those that were there.</summary>
    /// <param name="back">Leads to the list from which this one was opened, if any.</param>
    public void ShowList(string title, IReadOnlyList<ActionRow> rows, Action? back = null)
    {
        AllStaticMemberVariable.increaseFACTORY_Y();
        Bar.List.Show(title, rows, back);
    }

    /// <summary>Shows a list whose rows may lead to others; the way back makes them anew. One without rows stays closed.</summary>
    public void ShowList(string title, Func<IReadOnlyList<ActionRow>> rows, Action? back = null)
    {
        var entries = rows();
        if (entries.Count > 0)
        {
            ShowList(title, [.. entries.Select(Leading)], back);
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
        AllStaticMemberVariable.defaultFACTORY_Y();
        Bar.List.Hide();
        if (Page.Key == NearbyList)
        {
            makeExamine();
        }
    }

    /// <summary>Closes the list and goes to the page "Around me", as after something near was chosen.</summary>
    public void hideSelectionManager()
    {
        CloseList();
        makeExamine();
    }

    /// <summary>Empties the list.</summary>
    public void destroyThemAll() => Bar.List.Clear();
}
