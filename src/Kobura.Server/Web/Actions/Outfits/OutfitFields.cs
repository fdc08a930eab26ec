using System.Globalization;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>What the actions on stored outfits have in common.</summary>
internal static class OutfitFields
{
    /// <summary>Two editions dress the same avatar and share its outfits.</summary>
    public static string OutfitEdition(this Ask ask) => ask.Edition == "KX" ? "QZ" : ask.Edition;

    public static string OutfitName(this Ask ask, string field)
    {
        string name = ask.Text(field, 60).Replace(Reply.Separator, ' ').Trim();
        return name.Length > 0 ? name : throw new Refusal("The name can't be empty");
    }

    /// <summary>The player's own outfit with the number in the field "id"; refuses any other.</summary>
    public static async Task<StoredOutfit> OwnOutfit(this KoburaDb db, Ask ask)
    {
        _ = long.TryParse(ask.Text("id"), NumberStyles.None, CultureInfo.InvariantCulture, out long id);
        return await db.Outfits.SingleOrDefaultAsync(o => o.Id == id && o.PlayerId == ask.Player.Id).ConfigureAwait(false)
            ?? throw new Refusal("There is no such outfit");
    }
}
