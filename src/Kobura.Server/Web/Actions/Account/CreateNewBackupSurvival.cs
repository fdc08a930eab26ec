using Kobura.Protocol;
using Kobura.Protocol.Accounts;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Pacing;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Gives the device's account a name and a password, or makes a second account when the first has a password already.
/// Fields: user_name, user_password, user_gender, user_safe_game (may be empty). The whole reply is one of the three texts below.
/// </summary>
[Allow(Who.Device)]
[ReadsOnly]
[Large]
public sealed class CreateNewBackupSurvival(AccountBook accounts, Backups backups, Passwords passwords, Changes changes, Pace pace, Efforts efforts) : WebAction
{
    private const string Created = "Account successfully created";
    private const string Taken = "Username already exists";
    private const string Failed = "Backup failed, please try again later";

    public override async Task<string> Run(Ask ask)
    {
        string name = ask.Text("user_name");
        string save = ask.Optional("user_safe_game", BackUpRules.Largest);
        string password = ask.Text("user_password");

        // Nothing may be refused once there is an account: the next one would get its number, and what that has done too often today.
        string gender = ask.Optional("user_gender") == "male" ? "male" : "female";

        // Keeping a password is slow on purpose, and anybody may ask for it.
        if (!pace.Allows($"new password {ask.Address}", 50, 5, TimeSpan.FromMinutes(1)))
        {
            efforts.Expect(ask, Unheard.Much);
        }

        Passwords.Check(password, [name, .. await accounts.ReadOf(await accounts.Find(ask.Device!).ConfigureAwait(false)).ConfigureAwait(false)]);
        string hash = passwords.Hash(password);
        if (!Names.IsAllowed(name) || (save.Length > 0 && !Backups.IsWhole(save)))
        {
            return Failed;
        }

        // Nobody's changes wait while all names are looked through, unless it is free.
        if (await accounts.IsTaken(name).ConfigureAwait(false))
        {
            return Taken;
        }

        return await changes.Make(0, async () =>
        {
            if (await accounts.IsTaken(name).ConfigureAwait(false))
            {
                return Taken;
            }

            var player = await accounts.FindOrCreate(ask).ConfigureAwait(false);
            if (player.PasswordHash is not null)
            {
                player = await accounts.Create(ask).ConfigureAwait(false);
            }

            await accounts.Rename(player, name).ConfigureAwait(false);
            player.PasswordHash = hash;
            player.Gender = gender;
            if (save.Length > 0)
            {
                await backups.Save(player, ask.Edition, save).ConfigureAwait(false);
            }

            return Created;
        }, readsAll: true).ConfigureAwait(false);
    }
}
