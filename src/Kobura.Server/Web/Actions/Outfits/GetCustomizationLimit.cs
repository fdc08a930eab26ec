using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>Reply: OK†how many places for outfits are taken, such as "3/30".</summary>
[ReadsOnly]
public sealed class GetCustomizationLimit(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string edition = ask.OutfitEdition();
        int taken = await db.Outfits.CountAsync(o => o.PlayerId == ask.Player.Id && o.Edition == edition).ConfigureAwait(false);
        return Reply.Ok($"{taken}/{UploadCustomization.Places}");
    }
}
