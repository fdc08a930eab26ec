namespace Kobura.Protocol.Social;

/// <summary>The stickers in texts. Each is a tag with a number.</summary>
public static class Stickers
{
    /// <summary>Edition QZ needs the special unlock for these.</summary>
    public static IReadOnlySet<string> LockedCategories { get; } = new HashSet<string> { "Cupcake", "Heart", "Gentle", "Cute", "Cookie", "Japan", "Dessert" };

    public static string Tag(int number) => $"<sprite index={number}>";
}
