using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>Notes what the avatar wears from now on. Field: equipment, Base64 of the record. Reply: OK.</summary>
public sealed class AddEquipment(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string worn = ask.Worn();
        var record = await db.RecordOf(ask).ConfigureAwait(false);
        (record.Equipment, record.Seen) = (worn, DateTime.UtcNow);
        return Reply.Ok();
    }
}
