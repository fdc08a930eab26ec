using System.Globalization;
using Kobura.Server.Creations;
using Kobura.Server.Creations.Kinds;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Keeps the avatar's look under a name. Fields: outfit_name, equipment (Base64 of the record), imgbase64, idle. Reply: OK,
/// or LIMIT when all places are taken.
/// </summary>
[Large]
public sealed class UploadCustomization(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var kind = OutfitKind.Rule;
        var outfit = new CreationDraft(ask.CreationName("outfit_name"), ask.Base64("equipment", kind.LargestData), ask.Picture("imgbase64"))
        {
            Text = ask.Number("idle", 0, 10_000).ToString(CultureInfo.InvariantCulture),
        };
        return await creations.Upload(ask.Player, kind, ask.SharedEdition(), outfit).ConfigureAwait(false) is null ? "LIMIT" : Reply.Ok();
    }
}
