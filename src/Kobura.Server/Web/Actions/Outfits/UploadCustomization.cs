using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Keeps the avatar's look under a name. Fields: outfit_name, equipment (Base64 of the record), imgbase64, idle. Reply: OK,
/// or LIMIT when all places are taken.
/// </summary>
public sealed class UploadCustomization(KoburaDb db) : WebAction
{
    public const int Places = 30;

    public override async Task<string> Run(Ask ask)
    {
        var outfit = new StoredOutfit
        {
            PlayerId = ask.Player.Id,
            Edition = ask.OutfitEdition(),
            Name = ask.OutfitName("outfit_name"),
            Equipment = ask.Base64("equipment", 200_000),
            Preview = ask.Picture("imgbase64"),
            Idle = ask.Number("idle", 0, 10_000),
            Saved = DateTime.UtcNow,
        };
        var numbers = await db.Outfits.Where(o => o.PlayerId == outfit.PlayerId && o.Edition == outfit.Edition).Select(static o => o.Number)
            .ToListAsync().ConfigureAwait(false);
        if (numbers.Count >= Places)
        {
            return "LIMIT";
        }

        outfit.Number = numbers.DefaultIfEmpty().Max() + 1;
        db.Outfits.Add(outfit);
        return Reply.Ok();
    }
}
