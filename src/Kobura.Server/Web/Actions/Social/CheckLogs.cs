using System.Globalization;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>The number of unread letters. Games ask regularly, which also shows friends that the player is online. Reply: OK†number.</summary>
[ReadsOnly]
public sealed class CheckLogs(Letters letters, Whereabouts whereabouts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        whereabouts.MarkOnline(ask.Player.Id);
        int unread = await letters.Unread(ask.Player.Id);
        return Reply.Ok(unread.ToString(CultureInfo.InvariantCulture));
    }
}
