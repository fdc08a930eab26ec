using Kobura.Server.Accounts;
using Kobura.Server.Data;

namespace Kobura.Server.Social.Contests;

/// <summary>Sends winners a letter at their next start. It adds no field to the profile.</summary>
internal sealed class ContestNews(ContestBook contests) : IProfilePart
{
    public Task AddTo(Dictionary<string, object> profile, Player player, string edition) => contests.SendWinnerLetters(player.Id);
}
