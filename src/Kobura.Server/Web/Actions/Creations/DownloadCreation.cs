using System.Globalization;
using Kobura.Server.Creations;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Fields: kind, id; known, if the game has the data and asks only whether it may still be shown: 1, or when it got it, as ticks of
/// universal time. Reply: OK†the data, empty if that is known and hasn't changed since.
/// </summary>
public sealed class DownloadCreation(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var (kind, id) = (ask.Kind(), ask.CreationId());
        if (long.TryParse(ask.Optional("known"), NumberStyles.None, CultureInfo.InvariantCulture, out long known)
            && (await creations.Seen(ask.Player, kind, id).ConfigureAwait(false)).Saved.Ticks is var saved && (known == 1 || known >= saved))
        {
            return Reply.Ok("");
        }

        return Reply.Ok(await creations.Download(ask.Player, kind, id).ConfigureAwait(false));
    }
}
