using Kobura.Protocol.Texts;

namespace Kobura.Protocol.SmallAvatars;

/// <summary>The uniforms of small avatars. The first ones are free, the shop sells the others in their order.</summary>
public static class SmallUniforms
{
    public const int Free = 7;

    public const string LockName = "vw_outfit_unlocked_";

    private const string Prefix = "MIMZU_", SecondCloth = "_CLOTH_2";

    private static readonly string[] Keys =
        [.. TextTable.Read("wardrobe").Rows.Select(static row => row[0]).Where(static key => IsOne(key) && !key.EndsWith(SecondCloth, StringComparison.Ordinal))];

    public static bool IsOne(string key) => key.StartsWith(Prefix, StringComparison.Ordinal);

    public static (string Uniform, int Cloth) Split(string key) => key.EndsWith(SecondCloth, StringComparison.Ordinal) ? (key[..^SecondCloth.Length], 2) : (key, 1);

    public static string Join(string uniform, int cloth) => cloth == 2 ? uniform + SecondCloth : uniform;

    /// <summary>The profile's field that unlocks a uniform; empty for free uniforms.</summary>
    public static string Lock(string key)
    {
        int place = Array.IndexOf(Keys, Split(key).Uniform);
        return place < Free ? "" : LockOf(place - Free + 1);
    }

    /// <summary>Key of a uniform by its number in the shop, from 1.</summary>
    public static string? OfShop(int number) => Keys.ElementAtOrDefault(Free + number - 1);

    public static string LockOf(int number) => LockName + number;
}
