using Kobura.Protocol.Accounts;
using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>Stores a copy of the save game. Field: "user_safe_game". Reply: OK, or a text for the player if the save game is incomplete.</summary>
[Large]
public sealed class UpdateBackup(Backups backups) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string payload = ask.Text("user_safe_game", BackUpRules.MostSaveCharacters);
        if (!Backups.HasValidLength(payload))
        {
            return "The save game is not complete; the last back-up stays";
        }

        await backups.Save(ask.Player, ask.Edition, payload);
        return Reply.Ok();
    }
}
