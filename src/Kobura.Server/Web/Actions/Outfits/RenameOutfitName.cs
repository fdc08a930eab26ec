using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>Fields: id, newName. Reply: OK†message.</summary>
public sealed class RenameOutfitName(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string name = ask.OutfitName("newName");
        (await db.OwnOutfit(ask).ConfigureAwait(false)).Name = name;
        return Reply.Ok("Renamed to " + name);
    }
}
