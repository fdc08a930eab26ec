/*
 * Builds the log-in dialog with a name, a password and advice that depends on the server. The
 * input fields and the log-in button are kept as members, so their content and state stay within
 * reach while the dialog is open.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Accounts;

public sealed partial class LogInDialog
{
    private readonly TextField _name = new("Name") { Name = "log-in-name", MostLetters = 30 };
    private readonly TextField _password = new("Password") { Name = "log-in-password", Password = true, MostLetters = 100 };
    private readonly Button _logIn = new("Log in", null, Roles.Primary, "key") { Name = "log-in" };

    /// <summary>
    /// A null or empty host gives the general text. The advice is read during Build, so the host
    /// must be set before the dialog opens.
    /// </summary>
    private static string Advice => GameState.ServerHost is { Length: > 0 } host
        ? $"You log in at {host}. Whoever runs that server can read your password: write none that you use elsewhere."
        : "Go on with an account that has a name and a password.";

    protected override Widget Build() => new Frame("Log in", Close, "key")
    {
        Width = 440f,
        Body =
        {
            Children =
            {
                new Column
                {
                    Gap = 12f,
                    Children = { new Label(Advice, Roles.Caption) { TextSize = 15f }, _name, _password },
                },
            },
        },
        ButtonRow = { Children = { new Button("Cancel", Close), _logIn } },
    };
}
