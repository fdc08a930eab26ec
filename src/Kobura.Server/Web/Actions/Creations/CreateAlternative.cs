using Kobura.Protocol.Looks;
using Kobura.Server.Creations;
using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Links two outfits, so that paintings for one can be used on the other, or removes the link. Fields: "outfit_id", "alternative_outfit_id";
/// "material" to link only one of their materials. Reply: OK†message.
/// </summary>
[Allow(Who.Admin)]
public sealed class CreateAlternative(KoburaDb db) : WebAction
{
    // Leaves room for the name of a material.
    private const int MostOutfitKeyCharacters = LinkedOutfit.MostKeyCharacters - 20;

    public override async Task<string> Run(Ask ask)
    {
        var (one, other) = (ask.Text("outfit_id", MostOutfitKeyCharacters), ask.Text("alternative_outfit_id", MostOutfitKeyCharacters));
        if (one.Length == 0 || other.Length == 0 || one == other)
        {
            throw new Refusal("Choose two different outfits");
        }

        string material = ask.Optional("material");
        if (material.Length > 0 && !ClothMaterials.All.Contains(material))
        {
            throw new Refusal("Clothes have no such material");
        }

        bool isLinked = await db.Set<LinkedOutfit>().FindAsync(ClothMaterials.Of(one, material), ClothMaterials.Of(other, material)) is null;
        foreach (string each in material.Length > 0 ? [material] : ClothMaterials.All.Append(""))
        {
            var (here, there) = (ClothMaterials.Of(one, each), ClothMaterials.Of(other, each));
            foreach (var (from, to) in ((string, string)[])[(here, there), (there, here)])
            {
                var link = await db.Set<LinkedOutfit>().FindAsync(from, to);
                if (link is null && isLinked)
                {
                    db.Add(new LinkedOutfit { Outfit = from, Other = to });
                }
                else if (link is not null && !isLinked)
                {
                    db.Remove(link);
                }
            }
        }

        return Reply.Ok(isLinked ? "Both outfits share their paintings now" : "Both outfits have their own paintings again");
    }
}
