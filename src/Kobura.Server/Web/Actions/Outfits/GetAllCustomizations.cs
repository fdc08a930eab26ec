using System.Globalization;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// A page of the player's outfits, the newest first. Fields: pagination (from 1), searchName (part of the name, may be
/// empty). Reply: JSON.
/// </summary>
[ReadsOnly]
public sealed class GetAllCustomizations(KoburaDb db) : WebAction
{
    private const int PageSize = 10;

    public override async Task<string> Run(Ask ask)
    {
        int page = ask.Number("pagination", 1, 1000);
        string search = ask.Optional("searchName").ToLowerInvariant();
        string edition = ask.OutfitEdition();
        var outfits = await db.Outfits.AsNoTracking()
            .Where(o => o.PlayerId == ask.Player.Id && o.Edition == edition && o.Name.ToLower().Contains(search))
            .OrderByDescending(static o => o.Number).Skip((page - 1) * PageSize).Take(PageSize)
            .Select(static o => new { o.Id, o.Number, o.Name, o.Idle, o.Saved, o.Preview })
            .ToListAsync().ConfigureAwait(false);
        return Reply.Record(new
        {
            jsonCustomizations = outfits.Select(static o => new
            {
                ID = Text(o.Id),
                Number = Text(o.Number),
                OutfitName = o.Name,
                Idle = Text(o.Idle),
                Date = o.Saved.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture),
                ImgPreview = o.Preview,
            }),
        });
    }

    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);
}
