/*
 * Lays out the rename dialog: the old name above the text field, and below them the buttons to
 * cancel or agree.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed partial class RenameDialog
{
    private readonly TextField _name = new("New name") { Name = "new-name", MostLetters = 60 };
    /// <summary>
    /// Disabled at first, since the field starts with the old name.
    /// </summary>
    private readonly Button _yes = new("Rename", null, Roles.Primary) { Name = "yes", Enabled = false };

    protected override Widget Build() => new Frame("Rename", Close)
    {
        Width = 440f,
        Body = { Children = { new Column { Gap = 12f, Children = { new Label($"\"{OldName}\" shall be called:") { Wrap = false }, _name } } } },
        ButtonRow = { Children = { new Button("Cancel", Close), _yes } },
    };
}
