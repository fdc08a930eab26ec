using Kobura.Server.Accounts;
using Kobura.Server.Data;

namespace Kobura.Server.Social.Contests;

internal sealed class ContestNews(ContestBook contests) : IProfilePart
{
    public Task AddTo(Dictionary<string, object> profile, Player player, string edition) => contests.SendWinnerLetters(player.Id);
}
