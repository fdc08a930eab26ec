namespace Kobura.Protocol.Cards;

/// <summary>Names of the themes for card pages.</summary>
public static class CardThemes
{
    public const string First = "Purple", Edition = "QZ";

    public static IReadOnlyList<string> All { get; } = ["Green", First, Edition, "Red"];
}
