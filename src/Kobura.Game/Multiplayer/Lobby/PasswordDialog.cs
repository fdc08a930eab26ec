using Kobura.Engine;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Lobby;

/// <summary>Asks for a room's password. Only the server knows it; a wrong one can be corrected.</summary>
[Screen("room-password")]
public sealed partial class PasswordDialog : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    /// <summary>Tries a password, and gives the server's answer to the function.</summary>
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
