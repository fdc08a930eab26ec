using System.Globalization;
using Kobura.Server.Creations;
using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// The data of a creation. Fields: "kind", "id"; "known", only if the game asks without a click of the player: the time of the game's copy as ticks
/// of universal time, 0 for no copy, 1 for a copy of unknown time. Reply: OK†the data, empty if the game's copy is still valid.
/// </summary>
[ReadsOnly]
public sealed class DownloadCreation(CreationStore creations, Changes changes) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var (kind, id) = (ask.Kind(), ask.CreationId());
        bool isOnPurpose = !long.TryParse(ask.Optional("known"), NumberStyles.None, CultureInfo.InvariantCulture, out long known);
        if (known > 0 && (await creations.Seen(ask.Player, kind, id, isOnPurpose)).Saved.Ticks is var saved && (known == 1 || known >= saved))
        {
            return Reply.Ok("");
        }

        // Counts the first download in a short transaction. The data may be large, so it is read outside, where nobody's changes wait for it.
        if (await creations.IsNewTo(ask.Player, id))
        {
            await changes.Make(ask.Player.Id, () => creations.CountDownload(ask.Player, kind, id, isOnPurpose));
        }

        return Reply.Ok(await creations.Download(ask.Player, kind, id, isOnPurpose));
    }
}
