namespace Kobura.Protocol.Social;

public static class Stickers
{
    /// <summary>In edition QZ, players must unlock the stickers of these categories.</summary>
    public static IReadOnlySet<string> LockedCategories { get; } = new HashSet<string> { "Cupcake", "Heart", "Gentle", "Cute", "Cookie", "Japan", "Dessert" };

    public static string Tag(int number) => $"<sprite index={number}>";
}
