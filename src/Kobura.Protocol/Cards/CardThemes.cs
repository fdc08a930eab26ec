namespace Kobura.Protocol.Cards;

public static class CardThemes
{
    public const string First = "Purple", Edition = "QZ";

    public static IReadOnlyList<string> All { get; } = ["Green", First, Edition, "Red"];
}
