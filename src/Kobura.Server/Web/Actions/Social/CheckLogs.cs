using System.Globalization;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Whether there is something new to read; games ask it now and then, which also tells friends that the player is here. Reply: OK†number of unread letters.</summary>
[ReadsOnly]
public sealed class CheckLogs(Letters letters, Whereabouts whereabouts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        whereabouts.Note(ask.Player.Id);
        int unread = await letters.Unread(ask.Player.Id);
        return Reply.Ok(unread.ToString(CultureInfo.InvariantCulture));
    }
}
