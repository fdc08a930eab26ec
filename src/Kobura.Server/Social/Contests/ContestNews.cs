using Kobura.Server.Accounts;
using Kobura.Server.Data;

namespace Kobura.Server.Social.Contests;

/// <summary>Adds no field: winners since the last start find a letter.</summary>
internal sealed class ContestNews(ContestBook contests) : IProfilePart
{
    public Task AddTo(Dictionary<string, object> profile, Player player, string edition) => contests.TellWinner(player.Id);
}
