using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Downloads;

/// <summary>Outfits to download. Once loaded, they are worn by their keys like all others.</summary>
[GameStateHolder]
public static class QevAssetManager
{
    private static readonly DownloadStore Store = new("assets_qev");

    static QevAssetManager() => GameState.SetStartValues(typeof(QevAssetManager));

    // An earlier game in this process may have left its downloaded outfits in the shared wardrobe.
    private static void StartValues() => Wardrobe.Shared.Remove(static key => OutfitKeys.HeroIdOf(key) is not null);

    /// <summary>Gives the outfit's key, after a download if necessary; null if that fails.</summary>
    public static async Task<string?> loadAsset(int id)
    {
        if (StoredKey(id) is { } known)
        {
            return known;
        }

        var reply = await WebApi.Ask("downloadQevOutfit", [new("id", id.ToString(CultureInfo.InvariantCulture))]).ConfigureAwait(false);
        var listing = Records.TryFromJson<JSONQevListings>(reply.Text)?.jsonQevListings.FirstOrDefault();
        if (listing is null || listing.id != id || BundleText.Read(listing.outfit_base64_content()) is not { } file
            || Ciphers.Sha256(file) != listing.asset_hash || OutfitBundle.AddToWardrobe(id, file) is not { } key)
        {
            return null;
        }

        try
        {
            Store.Write(NameOf(id), file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The outfit can be worn without the file; next time it is downloaded again.
        }

        return key;
    }

    public static bool doesFileExists(int id) => Store.Has(NameOf(id));

    /// <summary>
    /// The present key of a downloaded outfit, which differs from a saved key if the server has changed the outfit since. Null for other outfits, and
    /// if the outfit isn't on this machine.
    /// </summary>
    internal static string? CurrentKey(string key) =>
        OutfitKeys.HeroIdOf(key) is not { } id ? null : Wardrobe.Shared.Keys.FirstOrDefault(k => OutfitKeys.HeroIdOf(k) == id) ?? StoredKey(id);

    private static string NameOf(int id) => "qev" + id.ToString(CultureInfo.InvariantCulture);

    private static string? StoredKey(int id)
    {
        string? key = null;
        return GameState.IsRunning && Store.Read(NameOf(id), file => (key = OutfitBundle.AddToWardrobe(id, file)) is not null) is not null ? key : null;
    }
}
