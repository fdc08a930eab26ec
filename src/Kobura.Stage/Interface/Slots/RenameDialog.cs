/*
 * Asks for a new name and passes it on trimmed. Whoever opens the dialog has to set OldName before
 * OnBuilt, which copies it into the field.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

[Screen("rename")]
public sealed partial class RenameDialog : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    public string OldName { get; set; } = "";

    public Action<string>? Renamed { get; set; }

    protected override void OnBuilt()
    {
        _name.SetSilently(OldName);
        // Spaces at the ends don't count, so the old name with a space behind it isn't new.
        _name.Changed = text => _yes.Enabled = text.Trim().Length > 0 && text.Trim() != OldName;
        _name.Entered = _ => Agree();
        _yes.Clicked = Agree;
    }

    protected override void OnShown() => _name.Focus();

    private void Agree()
    {
        // The Enter key comes here even while the button is disabled.
        if (_yes.Enabled)
        {
            Close();
            Renamed?.Invoke(_name.Text.Trim());
        }
    }
}
