using System.Globalization;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>Finds a creation by its code. Fields: "kind", "code". Reply: OK†its id†its name†its maker; NOT_FOUND for an invalid code.</summary>
public sealed class OpenCreationCode(CreationStore creations, KoburaDb db, RateLimits rates) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        if (!rates.Allows($"code {ask.Player.Id}", 10, 10, TimeSpan.FromMinutes(1)))
        {
            throw new Refusal("Wait a moment, then try it again");
        }

        if (await creations.Open(ask.Player, ask.Kind(), SharingCode.Normalize(ask.Text("code", 20))) is not { } found)
        {
            return "NOT_FOUND";
        }

        string owner = await db.Players.Where(p => p.Id == found.PlayerId).Select(static p => p.Name).SingleAsync();
        return Reply.Ok(found.Id.ToString(CultureInfo.InvariantCulture), found.Name, owner);
    }
}
