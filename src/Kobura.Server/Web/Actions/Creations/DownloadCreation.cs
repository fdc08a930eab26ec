using System.Globalization;
using Kobura.Server.Creations;
using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Fields: kind, id; known, if the game asks by itself and not because the player wants to look at it: 0, or if it has the data and asks only
/// whether it may still be shown, 1 or when it got it, as ticks of universal time. Reply: OK†the data, empty if that is known and hasn't changed since.
/// </summary>
[ReadsOnly]
public sealed class DownloadCreation(CreationStore creations, Changes changes) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var (kind, id) = (ask.Kind(), ask.CreationId());
        bool isLooked = !long.TryParse(ask.Optional("known"), NumberStyles.None, CultureInfo.InvariantCulture, out long known);
        if (known > 0 && (await creations.Seen(ask.Player, kind, id, isLooked)).Saved.Ticks is var saved && (known == 1 || known >= saved))
        {
            return Reply.Ok("");
        }

        // Only the first time changes something. Nobody's changes wait while a large one is read.
        if (await creations.IsNewTo(ask.Player, id))
        {
            await changes.Make(ask.Player.Id, () => creations.CountDownload(ask.Player, kind, id, isLooked));
        }

        return Reply.Ok(await creations.Download(ask.Player, kind, id, isLooked));
    }
}
