using System.Globalization;
using Kobura.Server.Creations;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Stores a new private creation. Fields: "kind", "name", "data" (Base64); "picture" (Base64) for kinds that have one; "category" and "text" may be
/// missing. Reply: OK†its id, or LIMIT when all places are taken.
/// </summary>
[Large]
[Once]
public sealed class UploadCreation(CreationStore creations, Wording wording) : CreationAction(wording)
{
    protected override async Task<string> Run(Ask ask, CreationKind kind, string data, string picture)
    {
        var draft = new CreationDraft(ask.CreationName("name", Wording), data, picture)
        {
            Category = ask.Optional("category", 60),
            Text = ask.Optional("text"),
        };
        var kept = await creations.Upload(ask.Player, kind, ask.SharedEdition(kind), draft);
        return kept is null ? "LIMIT" : Reply.Ok(kept.Id.ToString(CultureInfo.InvariantCulture));
    }
}
