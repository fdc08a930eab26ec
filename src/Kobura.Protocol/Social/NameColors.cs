/*
 * Keeps three colours and converts them to and from one text with single spaces between them.
 */
using System.Text.RegularExpressions;

namespace Kobura.Protocol.Social;

/// <summary>Colours of a player's sign, clan and name, each as "#RRGGBB".</summary>
public sealed partial record NameColors(string Sign, string Clan, string Name)
{
    public static readonly NameColors Usual = new("#1EFF00", "#1EFF00", "#FFFFFF");

    /// <summary>
    /// The pattern is checked first, so anything but three well-formed colours gives null.
    /// </summary>
    public static NameColors? Read(string text) => Written().IsMatch(text) && text.Split(' ') is [var sign, var clan, var name] ? new(sign, clan, name) : null;

    public override string ToString() => $"{Sign} {Clan} {Name}";

    /// <summary>
    /// Unlike $, \z also refuses a line break at the end.
    /// </summary>
    [GeneratedRegex(@"^#[0-9A-Fa-f]{6}( #[0-9A-Fa-f]{6}){2}\z")]
    private static partial Regex Written();
}
