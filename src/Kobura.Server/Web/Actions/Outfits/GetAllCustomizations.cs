using System.Globalization;
using Kobura.Server.Creations;
using Kobura.Server.Creations.Kinds;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// A page of the player's outfits, the newest first. Fields: pagination (from 1), searchName (part of the name, may be
/// empty). Reply: JSON.
/// </summary>
[ReadsOnly]
public sealed class GetAllCustomizations(CreationLists creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var page = await creations.List(new CreationQuery(OutfitKind.Word, ask.SharedEdition())
        {
            Owner = ask.Player.Id,
            Search = ask.Optional("searchName"),
            Page = ask.Number("pagination", 1, 1000) - 1,
        }).ConfigureAwait(false);
        return Reply.Record(new
        {
            jsonCustomizations = page.Rows.Select(static row => new
            {
                ID = row.Creation.Id.ToString(CultureInfo.InvariantCulture),
                Number = row.Creation.Number.ToString(CultureInfo.InvariantCulture),
                OutfitName = row.Creation.Name,
                Idle = row.Creation.Text,
                Date = row.Creation.Saved.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture),
                ImgPreview = row.Picture,
            }),
        });
    }
}
