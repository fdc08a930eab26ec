using Kobura.Server.Data;
using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>Stores the avatar's present clothes. Field: "equipment", Base64 of the record. Reply: OK.</summary>
public sealed class AddEquipment(KoburaDb db, Closet closet) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string worn = await closet.ReadEquipment(ask);
        var record = await db.RecordOf(ask);
        (record.Equipment, record.Seen) = (worn, DateTime.UtcNow);
        return Reply.Ok();
    }
}
