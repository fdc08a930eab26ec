namespace Kobura.Protocol.Social;

/// <summary>The stickers in texts. Each is a tag with a number.</summary>
public static class Stickers
{
    /// <summary>In edition QZ, players must unlock the stickers of these categories.</summary>
    public static IReadOnlySet<string> LockedCategories { get; } = new HashSet<string> { "Cupcake", "Heart", "Gentle", "Cute", "Cookie", "Japan", "Dessert" };

    public static string Tag(int number) => $"<sprite index={number}>";
}
