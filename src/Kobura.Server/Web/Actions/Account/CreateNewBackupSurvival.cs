using Kobura.Protocol.Accounts;
using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Gives the device's account a name and a password, or makes a second account when the first has a password already. Fields: "user_name",
/// "user_password", "user_gender", "user_safe_game" (may be empty). The whole reply is one of the three texts below, or FAIL†message.
/// </summary>
[Allow(Who.Device)]
[Large]
public sealed class CreateNewBackupSurvival(AccountBook accounts, Backups backups, Passwords passwords) : WebAction
{
    private const string Created = "Account successfully created";
    private const string Taken = "Username already exists";
    private const string Failed = "Backup failed, please try again later";

    private string _hash = "";

    public override void Prepare(Ask ask) => _hash = passwords.HashNew(ask.Text("user_password"));

    public override async Task<string> Run(Ask ask)
    {
        string name = ask.Text("user_name"), save = ask.Optional("user_safe_game", BackUpRules.MostSaveCharacters), gender = ask.Optional("user_gender");
        if (!Names.IsAllowed(name) || (save.Length > 0 && !Backups.HasValidLength(save)))
        {
            return Failed;
        }

        if (await accounts.IsTaken(name))
        {
            return Taken;
        }

        var player = await accounts.FindOrCreate(ask);
        if (player.PasswordHash is not null)
        {
            player = await accounts.Create(ask);
        }

        if (!await accounts.Rename(player, name))
        {
            throw new Refusal(Taken);
        }

        (player.PasswordHash, player.Gender) = (_hash, gender == "male" ? gender : "female");
        if (save.Length > 0)
        {
            await backups.Save(player, ask.Edition, save);
        }

        return Created;
    }
}
