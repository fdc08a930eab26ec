/*
 * Lays out the dialog that asks for a room's password; the button to go in starts disabled and
 * without an action, as an empty field gives nothing to try.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Multiplayer.Lobby;

public sealed partial class PasswordDialog
{
    private readonly TextField _password = new("Password") { Name = "room-password", Password = true, MostLetters = 40 };
    private readonly Button _yes = new("Go in", null, Roles.Primary) { Name = "yes", Enabled = false };

    protected override Widget Build() => new Frame("Which password?", Close)
    {
        Width = 440f,
        Body = { Children = { _password } },
        ButtonRow = { Children = { new Button("Cancel", Close), _yes } },
    };
}
