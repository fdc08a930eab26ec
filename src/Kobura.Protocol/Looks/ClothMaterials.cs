namespace Kobura.Protocol.Looks;

public static class ClothMaterials
{
    /// <summary>Stands between paintings that are worn together. Each material shows the last painting that covers it.</summary>
    public const char PaintingSeparator = '+';

    public static readonly IReadOnlyList<string> All = ["top", "skirt", "sleeves", "legs", "shoes", "collar", "apron"];

    /// <summary>The key for paintings of one material of an outfit. An empty material stands for the whole outfit.</summary>
    public static string Of(string outfit, string material) => material.Length == 0 ? outfit : $"{outfit} {material}";
}
