/*
 * Reads hero numbers out of outfit keys and swaps an unknown key for a wardrobe key that starts
 * alike.
 */
using System.Globalization;

namespace Kobura.Stage.People;

internal static class OutfitKeys
{
    /// <summary>Start of the keys of heroes' outfits, which are downloaded. The outfit's number follows.</summary>
    public const string HeroPrefix = "QEV_";

    /// <summary>
    /// Null unless a whole number follows the prefix: "QEV_12_A" gives 12.
    /// </summary>
    public static int? HeroIdOf(string key) =>
        key.StartsWith(HeroPrefix, StringComparison.Ordinal) && int.TryParse(key[HeroPrefix.Length..].Split('_')[0], CultureInfo.InvariantCulture, out int id) ? id : null;

    public static string KnownOrSimilar(string key)
    {
        if (HeroIdOf(key) is null && PeopleTemplates.FindOutfitKey(key.Split('/')[^1]) is null)
        {
            // Tries the full key first, then drops one "_" part per round. A stem without "_" is
            // not tried.
            for (string stem = key; stem.Contains('_'); stem = stem[..stem.LastIndexOf('_')])
            {
                if (Wardrobe.Shared.Keys.FirstOrDefault(k => k.StartsWith(stem, StringComparison.Ordinal)) is { } found)
                {
                    return found;
                }
            }
        }

        return key;
    }
}
