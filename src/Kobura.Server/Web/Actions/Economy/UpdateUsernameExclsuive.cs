using Kobura.Server.Accounts;
using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>Gives a name of one letter or digit to a player who has bought the right. Field: "user_name". Reply: OK†name, or USERNAME_EXISTS.</summary>
public sealed class UpdateUsernameExclsuive(KoburaDb db, AccountBook accounts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string name = ask.Text("user_name");
        if (name.Length != 1 || !char.IsAsciiLetterOrDigit(name[0]))
        {
            throw new Refusal("Choose one letter or digit");
        }

        if (!await db.Owns(ask.Player.Id, Possession.Exclusive, "exclusive_unlocked_1"))
        {
            throw new Refusal("Unlock this first");
        }

        return await accounts.Rename(ask.Player, name) ? Reply.Ok(name) : "USERNAME_EXISTS";
    }
}
