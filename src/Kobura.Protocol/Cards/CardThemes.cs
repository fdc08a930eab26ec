/*
 * Names the card themes; All includes Usual and GameColors.
 */
namespace Kobura.Protocol.Cards;

public static class CardThemes
{
    public const string Usual = "Purple", GameColors = "QZ";

    public static IReadOnlyList<string> All { get; } = ["Green", Usual, GameColors, "Red"];
}
