using Kobura.Engine;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Lobby;

/// <summary>Asks for a room's password. Only the server knows it; a wrong one can be corrected.</summary>
[Screen("room-password")]
public sealed partial class PasswordDialog : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    public string Room { get; set; } = "";

    protected override void OnBuilt()
    {
        _password.Changed = text => _yes.Enabled = text.Length > 0;
        _password.Entered = _ => Agree();
        _yes.Clicked = Agree;
    }

    protected override void OnShown() => _password.Focus();

    private void Agree()
    {
        if (_yes.Enabled && RoomVisit.Instance.Client is { } client)
        {
            _yes.Enabled = false;
            client.Join(Room, _password.Text.Trim(), Hear);
        }
    }

    private void Hear(RoomRefusal answer)
    {
        if (answer != RoomRefusal.None)
        {
            _yes.Enabled = true;
            Interface.Notice(Reasons.Of(answer), Roles.Failure);
        }
    }
}
