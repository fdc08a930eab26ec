using Kobura.Server.Creations;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>The picture of what a player keeps on a hanger, for everybody. Field: id, as the player's page tells it. Reply: OK†Base64 of a JPEG or PNG.</summary>
[ReadsOnly]
public sealed class GetKeptLook(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        long id = ask.CreationId();
        string? picture = await db.Set<Creation>().Where(c => c.Id == id && c.Kind == AvatarSlots.Kind.Name)
            .Join(db.Set<CreationContent>(), static c => c.Id, static c => c.CreationId, static (_, content) => content.Picture).SingleOrDefaultAsync().ConfigureAwait(false);
        return picture is null ? throw new Refusal("There is no picture") : Reply.Ok(picture);
    }
}
