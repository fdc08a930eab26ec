namespace Kobura.Protocol.Looks;

/// <summary>What an outfit's cloth consists of. Players paint, find and wear pictures for each material.</summary>
public static class ClothMaterials
{
    /// <summary>
    /// Stands between the names of paintings that are worn together: each later one covers those materials on which it has paint.
    /// </summary>
    public const char And = '+';

    /// <summary>Their words, in the order of menus.</summary>
    public static readonly IReadOnlyList<string> All = ["top", "skirt", "sleeves", "legs", "shoes", "collar", "apron"];

    /// <summary>The key by which paintings for one material of an outfit are found. An empty material stands for the whole outfit.</summary>
    public static string Of(string outfit, string material) => material.Length == 0 ? outfit : $"{outfit} {material}";
}
