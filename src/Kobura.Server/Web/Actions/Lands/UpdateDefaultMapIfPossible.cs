using System.Globalization;
using Kobura.Protocol.Building;
using Kobura.Server.Accounts;
using Kobura.Server.Lands;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Keeps what stands in the player's own room, so that the next one begins with it. Fields: content; known, the last such number that the game had, 0
/// for none. Reply: OK†when it was kept, as a number that grows; BESIDE†name for who came in with the password lately: it is one of the copies.
/// </summary>
[Large]
public sealed class UpdateDefaultMapIfPossible(LandBook lands, AccountBook accounts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        long? known = long.TryParse(ask.Optional("known"), NumberStyles.None, CultureInfo.InvariantCulture, out long last) ? last : null;
        string content = ask.Text("content", CubeText.Longest);

        if (await accounts.IsNewcomer(ask).ConfigureAwait(false))
        {
            // They may not be the owner, and replace nothing. But who plays at school builds on another machine each day, and looks for it at home.
            string name = string.Create(CultureInfo.InvariantCulture, $"{DateTime.UtcNow:yyyy-MM-dd} {ask.Device![..4]}");
            await lands.KeepBeside(ask.Player, name, content).ConfigureAwait(false);
            return Reply.Fields("BESIDE", name);
        }

        var land = await lands.BeginWith(ask.Player, content, known).ConfigureAwait(false);
        return Reply.Ok(land.Saved.Ticks.ToString(CultureInfo.InvariantCulture));
    }
}
