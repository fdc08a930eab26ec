using Kobura.Protocol.Texts;

namespace Kobura.Protocol.SmallAvatars;

/// <summary>The uniforms of small avatars. Some are free for all players, the shop sells the others in their order.</summary>
public static class SmallUniforms
{
    /// <summary>Number of free uniforms.</summary>
    public const int Free = 7;

    /// <summary>Prefix of the profile's fields that unlock uniforms. The number follows.</summary>
    public const string LockName = "vw_outfit_unlocked_";

    private const string Prefix = "MIMZU_", SecondCloth = "_CLOTH_2";

    private static readonly string[] Keys =
        [.. TextTable.Read("wardrobe").Rows.Select(static row => row[0]).Where(static key => IsOne(key) && !key.EndsWith(SecondCloth, StringComparison.Ordinal))];

    public static bool IsOne(string key) => key.StartsWith(Prefix, StringComparison.Ordinal);

    /// <summary>Splits a key into the uniform's key and the number of its cloth.</summary>
    public static (string Uniform, int Cloth) Split(string key) => key.EndsWith(SecondCloth, StringComparison.Ordinal) ? (key[..^SecondCloth.Length], 2) : (key, 1);

    public static string Join(string uniform, int cloth) => cloth == 2 ? uniform + SecondCloth : uniform;

    /// <summary>The profile's field that unlocks a uniform; empty for free uniforms.</summary>
    public static string Lock(string key)
    {
        int place = Array.IndexOf(Keys, Split(key).Uniform);
        return place < Free ? "" : LockOf(place - Free + 1);
    }

    /// <summary>Key of a uniform in the shop, by its number from 1; null if there is none.</summary>
    public static string? OfShop(int number) => Keys.ElementAtOrDefault(Free + number - 1);

    public static string LockOf(int number) => LockName + number;
}
