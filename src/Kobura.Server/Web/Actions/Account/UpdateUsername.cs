using Kobura.Server.Accounts;
using Kobura.Server.Pacing;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Changes the user name, five times a day at most. Field: user_name. Reply to updateUsername: OK†name or
/// USERNAME_EXISTS; to changeUsername: OK or USERNAME_ALRADY_EXISTS.
/// </summary>
[Answers("updateUsername", "changeUsername")]
public sealed class UpdateUsername(AccountBook accounts, Pace pace) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        bool fromAccountScreen = ask.Func == "changeUsername";
        string name = ask.Text("user_name").Trim();
        if (!Names.IsAllowed(name))
        {
            throw new Refusal("Use 3 to 30 letters and digits");
        }

        if (!pace.Allows($"name {ask.Player.Id}", 5, 5, TimeSpan.FromDays(1)))
        {
            throw new Refusal("You have changed your name often today, try again tomorrow");
        }

        if (!await accounts.Rename(ask.Player, name).ConfigureAwait(false))
        {
            return fromAccountScreen ? "USERNAME_ALRADY_EXISTS" : "USERNAME_EXISTS";
        }

        return fromAccountScreen ? Reply.Ok() : Reply.Ok(name);
    }
}
