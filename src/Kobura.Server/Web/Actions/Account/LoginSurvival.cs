using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Pacing;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Lets the device play with an existing account. Fields: user_name, user_password. Reply: OK, or
/// WRONG_USERNAME_OR_PASSWORD.
/// </summary>
[Allow(Who.Device)]
[ReadsOnly]
public sealed class LoginSurvival(KoburaDb db, AccountBook accounts, Passwords passwords, Changes changes, Pace pace) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string name = Names.Key(ask.Text("user_name"));
        string password = ask.Text("user_password");
        CheckPace(name, ask.Address);

        var player = await db.Players.AsNoTracking().SingleOrDefaultAsync(p => p.NameKey == name).ConfigureAwait(false);
        if (!passwords.IsRight(player?.PasswordHash, password))
        {
            return "WRONG_USERNAME_OR_PASSWORD";
        }

        return await changes.Make(player!.Id, async () =>
        {
            await accounts.LogIn(ask.Device!, player.Id).ConfigureAwait(false);
            return Reply.Ok();
        }).ConfigureAwait(false);
    }

    /// <summary>Guessing is slow from one address, and for one name from all addresses together.</summary>
    private void CheckPace(string name, string address)
    {
        var minute = TimeSpan.FromMinutes(1);
        if (!pace.Allows($"login {name} {address}", 10, 1, minute) || !pace.Allows($"login {name}", 100, 10, minute)
            || !pace.Allows($"login {address}", 50, 5, minute))
        {
            throw new Refusal("Too many attempts, please wait some minutes");
        }
    }
}
