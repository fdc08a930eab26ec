/*
 * Checks a name and password, then ties the device to that account through AccountBook.LogIn.
 * Wrong tries are counted per name and client network, and the limit is tested before the database
 * or password is touched.
 */
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Lets the device play with an existing account. Fields: "user_name", "user_password". Reply: OK, or WRONG_USERNAME_OR_PASSWORD.
/// </summary>
[Allow(Who.Device)]
[ReadsOnly]
public sealed class LoginSurvival(KoburaDb db, AccountBook accounts, Passwords passwords, Changes changes, RateLimits rates) : WebAction
{
    private const int MostWrongPasswords = 10;

    private static readonly TimeSpan WrongPasswordPeriod = TimeSpan.FromMinutes(5);

    public override async Task<string> Run(Ask ask)
    {
        string name = Names.Key(ask.Text("user_name")), wrong = $"wrong passwords for {name} from {ask.ClientNetwork}";
        // Cost 0 asks about the limit without using up a try; only the call after a wrong password
        // counts one.
        if (!rates.Allows(wrong, MostWrongPasswords, MostWrongPasswords, WrongPasswordPeriod, cost: 0))
        {
            throw new Refusal("Too many attempts, please wait some minutes");
        }

        var player = await db.Players.AsNoTracking().SingleOrDefaultAsync(p => p.NameKey == name);
        // An unknown name passes null as the hash and gets the same reply as a wrong password.
        // IsRight must reject null, because player!.Id is read next.
        if (!passwords.IsRight(player?.PasswordHash, ask.Text("user_password")))
        {
            rates.Allows(wrong, MostWrongPasswords, MostWrongPasswords, WrongPasswordPeriod);
            return "WRONG_USERNAME_OR_PASSWORD";
        }

        return await changes.Make(player!.Id, async () =>
        {
            await accounts.LogIn(ask.DeviceHash!, player.Id);
            return Reply.Ok();
        }, mayRunAgain: true);
    }
}
