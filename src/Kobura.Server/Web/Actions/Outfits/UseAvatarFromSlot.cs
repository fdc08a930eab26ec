using System.Text;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.SmallAvatars;

namespace Kobura.Server.Web.Actions;

/// <summary>Dresses the avatar in a saved look. Field: "slot", from 1. Reply: OK†Base64 of the look.</summary>
public sealed class UseAvatarFromSlot(KoburaDb db, Closet closet, CreationStore creations, TimedGifts gifts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        int slot = await db.RequestedSlot(ask, gifts);
        long id = await db.LookIdInSlot(ask, slot) ?? throw new Refusal("Nothing is kept there yet");
        string look = Encoding.UTF8.GetString(Convert.FromBase64String(await creations.Download(ask.Player, AvatarSlots.Kind, id)));

        // Clothes that were free in another edition may cost points in this one.
        string clean = await closet.Clean(ask.Player.Id, ask.Edition, look) ?? throw new Refusal("This look can't be read");
        string worn = Convert.ToBase64String(Encoding.UTF8.GetBytes(clean));
        (await db.RecordOf(ask)).Equipment = worn;
        return Reply.Ok(worn);
    }
}
