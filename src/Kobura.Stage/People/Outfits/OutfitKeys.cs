using System.Globalization;

namespace Kobura.Stage.People;

internal static class OutfitKeys
{
    /// <summary>Start of the key of a hero's outfit, which is downloaded.</summary>
    public const string Made = "QEV_";

    /// <summary>The number of the outfit that a key stands for; null for outfits that come with the game.</summary>
    public static int? IdOf(string key) =>
        key.StartsWith(Made, StringComparison.Ordinal) && int.TryParse(key[Made.Length..].Split('_')[0], CultureInfo.InvariantCulture, out int id) ? id : null;

    /// <summary>The same key if the game has its outfit; otherwise the key of an outfit whose name begins alike, if there is one.</summary>
    public static string Plain(string key)
    {
        if (IdOf(key) is null && PeopleTemplates.OutfitNamed(key.Split('/')[^1]) is null)
        {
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
