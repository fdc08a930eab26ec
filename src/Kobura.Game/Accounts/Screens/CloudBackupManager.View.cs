/*
 * Lays out the backup page, from the state of the copy through saving and restoring to the ways
 * further back. The row for the previous copy starts hidden, and the state card and the undo
 * column start empty, so at first the page offers only the two main steps. UndoRow makes a row for
 * one file of the game's storage, and Step gives both main buttons the same look.
 */
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Accounts;

public sealed partial class CloudBackupManager
{
    /// <summary>
    /// The minimum height keeps the card from collapsing while it has nothing to show.
    /// </summary>
    private readonly Widget _state = new() { MinHeight = 46f };
    private readonly Button _update = new("Back up now", null, Roles.Primary, "upload") { Name = "update-backup" };
    private readonly Button _load = new("Bring it back", null, Roles.Button, "download") { Name = "load-backup" };

    private readonly Button _loadPreviousCopy = new("Bring the one before it back", null, Roles.Quiet, "download") { Name = "load-backup-before", Grow = 1f };
    private readonly Label _previousCopyDate = new("", Roles.Caption) { Verbatim = true, Wrap = false };
    /// <summary>
    /// While this is hidden, the button inside it can't be pressed, so it must be shown only when
    /// there is a previous copy.
    /// </summary>
    private readonly Row _previousCopyRow = new() { Gap = 8f, Visible = false, Across = Align.Center };

    private readonly Column _undo = new() { Gap = 4f };

    protected override Widget Content()
    {
        // The cast turns the button and the label into one array of widgets, so a single call adds
        // both, with the date after the button.
        _previousCopyRow.Children.Add((Widget[])[_loadPreviousCopy, _previousCopyDate]);
        return new ScrollView
        {
            Children =
            {
                new Column
                {
                    Gap = 16f,
                    Children =
                    {
                        new Label(
                            "Your server can keep one copy of what you have: looks, progress, settings, finds and what you built. Photos and paintings stay on this machine."),
                        new Panel { Role = Roles.Card, Children = { _state } },
                        Step("Keep it safe", "Replaces the copy on the server by what you have now.", _update),
                        Step("Lost something?", "Replaces what you have on this machine by the copy. The game then starts anew.", _load),
                        _previousCopyRow,
                        _undo,
                    },
                },
            },
        };
    }

    /// <summary>
    /// Takes a path relative to the game's storage and uses it for both the date and the button, so
    /// the two always concern the same file. The file should exist by now: for a missing one
    /// GetLastWriteTime doesn't throw but returns a date in the year 1601.
    /// </summary>
    private Row UndoRow(string file) => new()
    {
        Gap = 8f,
        Across = Align.Center,
        Children =
        {
            new Button("Back to what was here before", () => AskToUndo(file), Roles.Quiet, "undo") { Name = "undo-backup", Grow = 1f },
            new Label(Dates.DayAndTime(File.GetLastWriteTime(GameState.Storage.FullPath(file))), Roles.Caption) { Verbatim = true, Wrap = false },
        },
    };

    private static Column Step(string title, string text, Button button) => new()
    {
        Gap = 6f,
        Margin = new Edges(0f, 8f, 0f, 0f),
        Children = { new Label(title, Roles.Heading), new Label(text, Roles.Caption) { TextSize = 15f, Margin = new Edges(0f, 0f, 0f, 6f) }, button },
    };
}
