using System.Security.Cryptography;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>Clothes of another player, chosen at random. Reply: OK†Base64 of the look; refused while no other player has any.</summary>
[ReadsOnly]
public sealed class GetRandomOutfit(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var others = db.Records.Where(r => r.Edition == ask.Edition && r.PlayerId != ask.Player.Id && r.Equipment != "").OrderBy(static r => r.PlayerId);
        long last = await others.Select(static r => r.PlayerId).LastOrDefaultAsync();
        if (last == 0)
        {
            throw new Refusal("Nobody else has an outfit yet");
        }

        long from = RandomNumberGenerator.GetInt32((int)Math.Min(last, int.MaxValue - 1)) + 1L;
        return Reply.Ok(WornOutfits.EquipmentForOthers(await others.Where(r => r.PlayerId >= from).Select(static r => r.Equipment).FirstAsync()));
    }
}
