namespace Kobura.Protocol.Social;

/// <summary>Stickers that stand in texts as a tag with their number.</summary>
public static class Stickers
{
    /// <summary>Categories that edition QZ opens with the special unlock.</summary>
    public static IReadOnlySet<string> Locked { get; } = new HashSet<string> { "Cupcake", "Heart", "Gentle", "Cute", "Cookie", "Japan", "Dessert" };

    public static string Tag(int number) => $"<sprite index={number}>";
}
