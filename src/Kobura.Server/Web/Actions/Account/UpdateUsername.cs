using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Changes the user name. Field: "user_name". Reply to updateUsername: OK†name or
/// USERNAME_EXISTS; to changeUsername: OK or USERNAME_ALRADY_EXISTS.
/// </summary>
[Answers("updateUsername", "changeUsername")]
public sealed class UpdateUsername(AccountBook accounts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        bool fromAccountScreen = ask.Func == "changeUsername";
        string name = ask.Text("user_name").Trim();
        if (!Names.IsAllowed(name))
        {
            throw new Refusal(Names.IsUndrawable(name) ? "The game can't draw all of these characters. Write the name in kana" : "Use 3 to 30 letters and digits");
        }

        if (!await accounts.Rename(ask.Player, name))
        {
            return fromAccountScreen ? "USERNAME_ALRADY_EXISTS" : "USERNAME_EXISTS";
        }

        return fromAccountScreen ? Reply.Ok() : Reply.Ok(name);
    }
}
