namespace Kobura.Protocol.Cards;

/// <summary>Names of the themes that card pages can wear.</summary>
public static class CardThemes
{
    public const string First = "Purple", Edition = "QZ";

    public static IReadOnlyList<string> All { get; } = ["Green", First, Edition, "Red"];
}
