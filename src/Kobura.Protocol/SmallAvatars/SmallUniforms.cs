using Kobura.Protocol.Texts;

namespace Kobura.Protocol.SmallAvatars;

/// <summary>The uniforms of small avatars. The first ones are free. The shop sells the rest in the order of the wardrobe.</summary>
public static class SmallUniforms
{
    public const int FreeCount = 7;

    public const string UnlockFieldPrefix = "vw_outfit_unlocked_";

    private const string Prefix = "MIMZU_", SecondClothSuffix = "_CLOTH_2";

    private static readonly string[] Keys =
        [.. TextTable.Read("wardrobe").Rows.Select(static row => row[0]).Where(static key => IsSmallUniform(key) && !key.EndsWith(SecondClothSuffix, StringComparison.Ordinal))];

    public static bool IsSmallUniform(string key) => key.StartsWith(Prefix, StringComparison.Ordinal);

    public static (string Uniform, int Cloth) Split(string key) => key.EndsWith(SecondClothSuffix, StringComparison.Ordinal) ? (key[..^SecondClothSuffix.Length], 2) : (key, 1);

    public static string Join(string uniform, int cloth) => cloth == 2 ? uniform + SecondClothSuffix : uniform;

    /// <summary>The profile's field that unlocks a uniform from the shop; empty for all other clothes.</summary>
    public static string UnlockField(string key)
    {
        int place = Array.IndexOf(Keys, Split(key).Uniform);
        return place < FreeCount ? "" : UnlockFieldInShop(place - FreeCount + 1);
    }

    public static string? KeyInShop(int number) => Keys.ElementAtOrDefault(FreeCount + number - 1);

    public static string UnlockFieldInShop(int number) => UnlockFieldPrefix + number;
}
