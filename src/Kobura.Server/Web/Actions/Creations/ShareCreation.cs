using System.Globalization;
using Kobura.Protocol.Creations;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Submits a creation for publication, or makes it private again. Fields: "kind", "id"; "on", 1 or 0. Reply: OK†number of its new
/// <see cref="CreationState"/>. "nobody" follows if it waits for a moderator and the server has none.
/// </summary>
public sealed class ShareCreation(CreationStore creations, KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var (kind, id) = (ask.Kind(), ask.CreationId());
        bool isOn = ask.Number("on", 0, 1) == 1;
        var state = await (isOn ? creations.HandIn(ask.Player, kind, id) : creations.TakeBack(ask.Player, kind, id));
        string number = ((int)state).ToString(CultureInfo.InvariantCulture);
        return state == CreationState.HandedIn && !await db.Staff.AnyAsync() ? Reply.Ok(number, "nobody") : Reply.Ok(number);
    }
}
