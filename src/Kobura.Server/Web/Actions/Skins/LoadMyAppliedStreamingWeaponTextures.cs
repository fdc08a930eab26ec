using Kobura.Server.Range;

namespace Kobura.Server.Web.Actions;

/// <summary>The skins on a blaster. Field: "weapon". Reply: OK†number of the right skin†number of the left skin; 0 for none.</summary>
[ReadsOnly]
public sealed class LoadMyAppliedStreamingWeaponTextures(BlasterSides sides) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Ok(await sides.SkinsOf(ask.Player, BlasterSides.ReadName(ask)));
}
