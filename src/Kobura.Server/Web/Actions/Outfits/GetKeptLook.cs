using Kobura.Server.Creations;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// A saved look from a player's page. Games draw it themselves, since an uploaded picture could show anything. Field: "id". Reply: OK†Base64.
/// </summary>
[ReadsOnly]
public sealed class GetKeptLook(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        long id = ask.CreationId();
        var look = await db.Set<Creation>().Where(c => c.Id == id && c.Kind == AvatarSlots.Kind.Name)
            .Join(db.Set<CreationContent>(), static c => c.Id, static c => c.CreationId, static (c, content) => new { c.PlayerId, content.Data })
            .SingleOrDefaultAsync() ?? throw new Refusal("Nothing is kept there yet");
        return Reply.Ok(look.PlayerId == ask.Player.Id ? look.Data : WornOutfits.EquipmentForOthers(look.Data));
    }
}
