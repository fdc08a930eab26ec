/*
 * Sets the shop picture of an outfit: Prepare reads the picture into a field, then Run looks the
 * outfit up and writes both to its OutfitPhoto row.
 */
using Kobura.Server.Data;
using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>Gives an outfit of the shop a new picture. Fields: "id", "base64_preview". Reply: OK†message.</summary>
[Allow(Who.Admin)]
[Large]
public sealed class UploadNewQevAssetOutfit(KoburaDb db) : WebAction
{
    private string _picture = "";

    public override void Prepare(Ask ask) => _picture = ask.Picture("base64_preview");

    public override async Task<string> Run(Ask ask)
    {
        int id = ask.Number("id", 1, int.MaxValue);
        string outfit = Outfits.Hash(id);
        if (outfit.Length == 0)
        {
            throw new Refusal("There is no such outfit");
        }

        // The outfit's id is the key of the row, so a second upload overwrites the first picture
        // instead of adding another row.
        if (await db.Set<OutfitPhoto>().FindAsync(id) is { } photo)
        {
            (photo.Outfit, photo.Picture) = (outfit, _picture);
        }
        else
        {
            db.Add(new OutfitPhoto { Id = id, Outfit = outfit, Picture = _picture });
        }

        return Reply.Ok("The picture is in the shop");
    }
}
