using Kobura.Server.Range;

namespace Kobura.Server.Web.Actions;

/// <summary>Takes all skins off a blaster. Field: "weapon". Reply: OK†message.</summary>
public sealed class ClearCustomizedWeapon(BlasterSides sides) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await sides.Clear(ask.Player, BlasterSides.ReadName(ask));
        return Reply.Ok("It looks as before");
    }
}
