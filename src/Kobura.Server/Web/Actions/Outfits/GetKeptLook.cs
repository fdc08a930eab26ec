using Kobura.Server.Creations;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// What a player keeps on a hanger, for everybody. Games draw it themselves: the picture that came with it can show anything. Field: id,
/// as the player's page tells it. Reply: OK†Base64 of the look.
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
        return Reply.Ok(look.PlayerId == ask.Player.Id ? look.Data : WornOutfits.Told(look.Data));
    }
}
