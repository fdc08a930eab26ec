using Kobura.Protocol.Texts;

namespace Kobura.Protocol.SmallAvatars;

/// <summary>The uniforms of small avatars: some are everybody's, the others come from the shop in their order.</summary>
public static class SmallUniforms
{
    /// <summary>Uniforms that everybody has.</summary>
    public const int Free = 7;

    /// <summary>The start of the names of what unlocks them, before the number.</summary>
    public const string LockName = "vw_outfit_unlocked_";

    private const string Prefix = "MIMZU_", SecondCloth = "_CLOTH_2";

    private static readonly string[] Keys =
        [.. TextTable.Read("wardrobe").Rows.Select(static row => row[0]).Where(static key => IsOne(key) && !key.EndsWith(SecondCloth, StringComparison.Ordinal))];

    /// <summary>Whether a key of the wardrobe is a uniform for small avatars.</summary>
    public static bool IsOne(string key) => key.StartsWith(Prefix, StringComparison.Ordinal);

    /// <summary>The uniform's key and which of its two cloths this is.</summary>
    public static (string Uniform, int Cloth) Split(string key) => key.EndsWith(SecondCloth, StringComparison.Ordinal) ? (key[..^SecondCloth.Length], 2) : (key, 1);

    public static string Join(string uniform, int cloth) => cloth == 2 ? uniform + SecondCloth : uniform;

    /// <summary>What the player must have got from the shop to wear it, as the profile's field says it; empty for what is everybody's.</summary>
    public static string Lock(string key)
    {
        int place = Array.IndexOf(Keys, Split(key).Uniform);
        return place < Free ? "" : LockOf(place - Free + 1);
    }

    /// <summary>The key of a uniform of the shop, from 1; null if there are fewer.</summary>
    public static string? OfShop(int number) => Keys.ElementAtOrDefault(Free + number - 1);

    /// <summary>The same for a uniform of the shop, from 1.</summary>
    public static string LockOf(int number) => LockName + number;
}
