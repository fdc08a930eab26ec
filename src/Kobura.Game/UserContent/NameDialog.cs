/*
 * Asks for a name in a dialog that closes on "Cancel" or once Named accepts the name; until then
 * it stays open and shows the fault that Named returned.
 */
using Kobura.Engine;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.UserContent;

[Screen("name")]
public sealed class NameDialog : Screen
{
    private readonly TextField _name = new("Name") { Name = "name-field", MostLetters = 60 };
    private readonly Label _fault = new("", Roles.Caption) { Name = "name-fault" };
    private readonly Button _yes = new("Keep it", null, Roles.Primary) { Name = "yes" };

    public override ScreenKind Kind => ScreenKind.Dialog;

    /// <summary>
    /// Read when the dialog is built, so set it before that.
    /// </summary>
    public string Title { get; set; } = "Give it a name";

    /// <summary>
    /// Put into the field each time the dialog is shown.
    /// </summary>
    public string Proposed { get; set; } = "";

    /// <summary>Called with the name. Returns what is wrong with it, or null if it was accepted.</summary>
    public Func<string, string?> Named { get; set; } = static _ => null;

    protected override Widget Build()
    {
        _name.Entered = _ => Agree();
        _yes.Clicked = Agree;
        return new Frame(Title, Close, "pencil")
        {
            Width = 440f,
            Body = { Children = { new Column { Gap = 12f, Children = { _name, _fault } } } },
            ButtonRow = { Children = { new Button("Cancel", Close), _yes } },
        };
    }

    protected override void OnShown()
    {
        _name.SetSilently(Proposed);
        _name.Focus();
    }

    /// <summary>
    /// Called by the button and by the enter key in the field. The name is trimmed first, so spaces
    /// alone reach Named as an empty text, and it is up to Named to refuse that.
    /// </summary>
    private void Agree()
    {
        if (Named(_name.Text.Trim()) is { } fault)
        {
            AudioManagerArchive.Instance.playAudioFail();
            _fault.Text = fault;
        }
        else
        {
            Close();
        }
    }
}
