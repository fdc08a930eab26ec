using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>Notes what the avatar wears from now on. Field: equipment, Base64 of the record. Reply: OK.</summary>
public sealed class AddEquipment(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string worn = ask.Worn();
        (await db.RecordOf(ask).ConfigureAwait(false)).Equipment = worn;
        return Reply.Ok();
    }
}
