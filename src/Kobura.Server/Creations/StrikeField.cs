using System.Globalization;
using Kobura.Server.Accounts;
using Kobura.Server.Data;

namespace Kobura.Server.Creations;

/// <summary>Tells players how many of their creations were refused.</summary>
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
