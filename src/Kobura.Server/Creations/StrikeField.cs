/*
 * Adds the number of strikes to a profile as text; a player without strikes gets no strikeInfo key
 * at all.
 */
using System.Globalization;
using Kobura.Server.Accounts;
using Kobura.Server.Data;

namespace Kobura.Server.Creations;

internal sealed class StrikeField : IProfilePart
{
    public Task AddTo(Dictionary<string, object> profile, Player player, string edition)
    {
        if (player.Strikes > 0)
        {
            profile["strikeInfo"] = player.Strikes.ToString(CultureInfo.InvariantCulture);
        }

        return Task.CompletedTask;
    }
}
