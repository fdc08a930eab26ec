using Kobura.Server.Creations;
using Kobura.Server.Creations.Kinds;
using Kobura.Server.Range;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Puts one of the player's own skins on a side of a blaster. Fields: "id", "weapon", "weapon_index" (0 right, 1 left). Reply: OK†message.
/// </summary>
public sealed class ApplyStreamingWeaponTexture(BlasterSides sides, CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        long skin = ask.CreationId();

        // Refuses skins of other players.
        await creations.Visible(ask.Player, CreationKind.Find(BlasterSkinKind.KindName)!, skin);
        await sides.Put(ask.Player, BlasterSides.ReadName(ask), ask.Number("weapon_index", 0, BlasterSides.SideCount - 1), skin);
        return Reply.Ok("It is on your blaster");
    }
}
