/*
 * Holds the colours of the card pages' styles. Of turns a style's name into a whole theme, while
 * ClothOf gives one further colour for the same name; the two keep separate lists and treat a name
 * they don't know differently.
 */
using Kobura.Engine;
using Kobura.Protocol.Cards;
using Kobura.Stage.Interface;

namespace Kobura.Game.Cards;

internal static class TCG_ManagerTheme
{
    /// <summary>
    /// The keys are matched with their case. A new style needs an entry here and a case in ClothOf,
    /// or its cloth gets the fallback colour.
    /// </summary>
    private static readonly Dictionary<string, EditionColors> All = new()
    {
        ["Purple"] = new("Purple")
        {
            Main = Color.FromHex("#8A3FD1"),
            MainTint = Color.FromHex("#EBDDFA"),
            Surface = Color.FromHex("#FDFBFF"),
            Inset = Color.FromHex("#F2EBFA"),
            Line = Color.FromHex("#E0D2F0"),
            Ink = Color.FromHex("#200441"),
            QuietInk = Color.FromHex("#6F5A8C"),
        },
        ["Green"] = new("Green")
        {
            Main = Color.FromHex("#2F8F2A"),
            MainTint = Color.FromHex("#D9F5CC"),
            Surface = Color.FromHex("#FCFFFA"),
            Inset = Color.FromHex("#EBF7E5"),
            Line = Color.FromHex("#CFE6C4"),
            Ink = Color.FromHex("#0F2500"),
            QuietInk = Color.FromHex("#55704A"),
        },
        ["Red"] = new("Red")
        {
            Main = Color.FromHex("#C22B57"),
            MainTint = Color.FromHex("#F9D9E0"),
            Surface = Color.FromHex("#FFFBFC"),
            Inset = Color.FromHex("#F9EBEE"),
            Line = Color.FromHex("#EECFD6"),
            Ink = Color.FromHex("#380523"),
            QuietInk = Color.FromHex("#865468"),
        },
    };

    /// <summary>Null for the game's own theme.</summary>
    public static Theme? Of(string style) => All.TryGetValue(style, out var colors) ? GameTheme.For(colors) : null;

    /// <summary>
    /// Answers for any name: one without a case gets the last colour, where Of returns null for a
    /// name without an entry.
    /// </summary>
    public static Color ClothOf(string style) => Color.FromHex(style switch
    {
        "Green" => "#2C7A4B",
        "Red" => "#8E2B4C",
        CardThemes.GameColors => "#A8406F",
        _ => "#573A94",
    });
}
