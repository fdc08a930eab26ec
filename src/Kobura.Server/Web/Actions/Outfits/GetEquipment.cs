using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// The clothes of a player. Field: "user_name". Reply to getEquipment: Base64 of the record, empty while there is none; to
/// readEquipment: OK†Base64 of the record, or a refusal.
/// </summary>
[Answers("getEquipment", "readEquipment")]
[ReadsOnly]
public sealed class GetEquipment(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string name = Names.Key(ask.Text("user_name"));
        string? worn = await db.Records
            .Where(r => r.Equipment != "" && db.Players.Any(p => p.Id == r.PlayerId && p.NameKey == name))
            .OrderByDescending(static r => r.Seen).Select(static r => r.Equipment).FirstOrDefaultAsync();
        return ask.Func == "getEquipment" ? WornOutfits.EquipmentForOthers(worn ?? "")
            : worn is not null ? Reply.Ok(WornOutfits.EquipmentForOthers(worn))
            : throw new Refusal("This player can't be seen yet");
    }
}
