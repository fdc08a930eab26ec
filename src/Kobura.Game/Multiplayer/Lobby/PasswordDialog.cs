/*
 * Asks for a room's password and hands it, trimmed, to Try, whose answer returns to Hear; a
 * refusal is explained and the button works again.
 */
using Kobura.Engine;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Lobby;

[Screen("room-password")]
public sealed partial class PasswordDialog : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    /// <summary>Sends a password to the server, and passes the answer to the given function.</summary>
    public Action<string, Action<RoomRefusal>> Try { get; set; } = static (_, _) => { };

    protected override void OnBuilt()
    {
        _password.Changed = text => _yes.Enabled = text.Length > 0;
        _password.Entered = _ => Agree();
        _yes.Clicked = Agree;
    }

    protected override void OnShown() => _password.Focus();

    private void Agree()
    {
        // The Enter key leads here too, so the button's state guards both ways: it is off without
        // text and once a try is sent.
        if (_yes.Enabled)
        {
            _yes.Enabled = false;
            Try(_password.Text.Trim(), Hear);
        }
    }

    private void Hear(RoomRefusal answer)
    {
        if (answer != RoomRefusal.None)
        {
            _yes.Enabled = true;
            Reasons.Tell(World, answer);
        }
    }
}
