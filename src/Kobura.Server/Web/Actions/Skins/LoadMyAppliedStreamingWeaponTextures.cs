using Kobura.Server.Range;

namespace Kobura.Server.Web.Actions;

/// <summary>Tells which skins are on a blaster. Field: weapon. Reply: OK†number of the one on the right†on the left; 0 for none.</summary>
[ReadsOnly]
public sealed class LoadMyAppliedStreamingWeaponTextures(BlasterSides sides) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Ok(await sides.Of(ask.Player, BlasterSides.NameOf(ask)));
}
