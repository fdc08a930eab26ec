using Kobura.Protocol;
using Kobura.Protocol.Accounts;
using Kobura.Server.Accounts;
using Kobura.Server.Pacing;

namespace Kobura.Server.Web.Actions;

/// <summary>Keeps a copy of the save game in place of the last one. Field: user_safe_game. Reply: OK.</summary>
[Large]
public sealed class UpdateBackup(Backups backups, Pace pace) : WebAction
{
    /// <summary>Letters of a player's back-ups. Everybody's changes wait while a large one takes the place of the last, and nobody makes many of those.</summary>
    private const int MostAtOnce = 30_000_000, MostInMinute = 4_000_000;

    public override async Task<string> Run(Ask ask)
    {
        string payload = ask.Text("user_safe_game", BackUpRules.Largest);
        if (!Backups.IsWhole(payload))
        {
            return "The save game is not complete; the last back-up stays";
        }

        if (!pace.Allows($"back-ups of {ask.Player.Id}", MostAtOnce, MostInMinute, TimeSpan.FromMinutes(1), payload.Length))
        {
            throw new Refusal(Unheard.Much);
        }

        await backups.Save(ask.Player, ask.Edition, payload).ConfigureAwait(false);
        return Reply.Ok();
    }
}
