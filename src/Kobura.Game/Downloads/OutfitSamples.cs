/*
 * Adds one catalogue template for each built-in outfit file, dressed through the same OutfitBundle
 * check as a download, so a file that is refused there appears with an empty outfit key.
 */
using System.Globalization;
using System.Text;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Downloads;

/// <summary>Shows developers the outfits that players can download from the game's own server.</summary>
internal static class OutfitSamples
{
    private const string Start = "server/files/qev";

    [CatalogueFamily("downloaded-outfits")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (string file in BuiltIn.Files("server/files", "qev*.txt"))
        {
            // "server/files/qev12.txt" loses its start and the four characters of ".txt", which
            // leaves 12; a name without a number there would throw.
            int id = int.Parse(file[Start.Length..^4], CultureInfo.InvariantCulture);
            catalogue.AddTemplate($"assets_qev/qev{id}", it =>
                PersonBuilder.Build(
                    it,
                    new Look
                    {
                        Outfit = OutfitBundle.AddToWardrobe(id, Encoding.UTF8.GetBytes(BuiltIn.ReadText(file)!)) ?? "",
                        Hair = id < 5 ? $"HAIR_STYLE_{id + 5}" : "HAIR_STYLE_13",
                    }));
        }
    }
}
