using System.Globalization;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>Pictures of the player's saved looks. Reply: OK and Base64 of the picture in each of the nine places, empty for an empty place.</summary>
[ReadsOnly]
public sealed class Get3AvatarSlotsV2(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var pictures = await db.Slots(ask)
            .Join(db.Set<CreationContent>(), static c => c.Id, static c => c.CreationId, static (slot, content) => new { slot.Category, content.Picture })
            .ToListAsync();
        return Reply.Ok(Enumerable.Range(1, AvatarSlots.Count)
            .Select(slot => pictures.Find(p => p.Category == slot.ToString(CultureInfo.InvariantCulture))?.Picture ?? ""));
    }
}
