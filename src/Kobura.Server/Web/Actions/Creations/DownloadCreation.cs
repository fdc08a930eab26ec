using Kobura.Server.Creations;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Fields: kind, id; known, 1 if the game has the data and asks only whether it may still be shown. Reply: OK†the data, empty if it
/// is known.
/// </summary>
public sealed class DownloadCreation(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var (kind, id) = (ask.Kind(), ask.CreationId());
        if (ask.Optional("known") == "1")
        {
            await creations.Visible(ask.Player, kind, id).ConfigureAwait(false);
            return Reply.Ok("");
        }

        return Reply.Ok(await creations.Download(ask.Player, kind, id).ConfigureAwait(false));
    }
}
