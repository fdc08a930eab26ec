using Kobura.Server.Creations;
using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Offers the paintings for one outfit to who wears another, and the other way round, or ends that. Fields: outfit_id,
/// alternative_outfit_id. Reply: OK†message.
/// </summary>
[Allow(Who.Admin)]
public sealed class CreateAlternative(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var (one, other) = (ask.Text("outfit_id", LinkedOutfit.LongestKey), ask.Text("alternative_outfit_id", LinkedOutfit.LongestKey));
        if (one.Length == 0 || other.Length == 0 || one == other)
        {
            throw new Refusal("Choose two different outfits");
        }

        bool isLinked = false;
        foreach (var (from, to) in ((string, string)[])[(one, other), (other, one)])
        {
            if (await db.Set<LinkedOutfit>().FindAsync(from, to).ConfigureAwait(false) is { } link)
            {
                db.Remove(link);
            }
            else
            {
                db.Add(new LinkedOutfit { Outfit = from, Other = to });
                isLinked = true;
            }
        }

        return Reply.Ok(isLinked ? "Both outfits share their paintings now" : "Both outfits have their own paintings again");
    }
}
