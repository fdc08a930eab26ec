using System.Globalization;
using Kobura.Protocol;
using Kobura.Protocol.Building;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Lands;
using Kobura.Server.Pacing;
using Kobura.Server.SmallAvatars;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Keeps what stands in the player's own room, so that the next one begins with it. Fields: content; known, the last such number that the game had, 0
/// for none. Reply: OK†when it was kept, as a number that grows.
/// </summary>
[Large]
public sealed class UpdateDefaultMapIfPossible(LandBook lands, AccountBook accounts, KoburaDb db, Pace pace) : WebAction
{
    /// <summary>Games send it less than twice a minute while somebody builds.</summary>
    private const int MostAtOnce = 40, MostInMinute = 10;

    public override void Prepare(Ask ask)
    {
        if (!pace.Allows($"land {ask.Device}", MostAtOnce, MostInMinute, TimeSpan.FromMinutes(1)))
        {
            throw new Refusal(Unheard.Much);
        }
    }

    public override async Task<string> Run(Ask ask)
    {
        long? known = long.TryParse(ask.Optional("known"), NumberStyles.None, CultureInfo.InvariantCulture, out long last) ? last : null;

        // Who plays at school builds on another machine each day. But who came in with the password may not be the owner: only what was kept from there gives
        // way, and all else becomes a copy.
        string from = $"land from {ask.Device}";
        var own = !await accounts.IsNewcomer(ask).ConfigureAwait(false) ? null
            : await db.Set<Clock>().FindAsync(ask.Player.Id, from).ConfigureAwait(false)
                ?? db.Add(new Clock { PlayerId = ask.Player.Id, Name = from, Ends = DateTime.UnixEpoch }).Entity;
        var land = await lands.BeginWith(ask.Player, ask.Text("content", CubeText.Longest), own?.Ends.Ticks ?? known).ConfigureAwait(false);
        own?.Ends = land.Saved;
        return Reply.Ok(land.Saved.Ticks.ToString(CultureInfo.InvariantCulture));
    }
}
