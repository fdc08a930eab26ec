using System.Globalization;
using System.Text;
using Kobura.Engine;

namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    /// <summary>Check sum of a text; empty for an empty one.</summary>
    public static string GetMD5Hash(string? text) => string.IsNullOrEmpty(text) ? "" : Ciphers.Md5(text);

    public static string GetMD5Hash(int number) => GetMD5Hash(number.ToString(CultureInfo.InvariantCulture));

    public static string Base64Encode(string plainText) => Convert.ToBase64String(Encoding.UTF8.GetBytes(plainText));

    /// <summary>Throws a <see cref="FormatException"/> for a text that is not Base64.</summary>
    public static string Base64Decode(string base64EncodedData) => Encoding.UTF8.GetString(Convert.FromBase64String(base64EncodedData));

    /// <summary>The colour, or transparent black when the text names none.</summary>
    public static Color getColorFromHex(string text) => Color.TryFromHex(text, out var color) ? color : Color.Clear;

    public static Color getColorFromHexOpacity(string text, float alpha) =>
        Color.TryFromHex(text, out var color) ? color.WithAlpha(alpha) : Color.Clear;

    public static string getSTARS(int n) => n > 0 ? new string('☆', n) : "";

    public static string getAvatarFrameUrl(int n) => $"avatarFrame/AvatarFrame_{(n is > 0 and < 10 ? "0" : "")}{n}";

    /// <summary>The name's first word.</summary>
    public static string getCleanedUserName(string username) => username.Split(' ')[0];

    public static string NameToKeyNPC(string name) => name.Replace(' ', '_');

    public static string KeyToNameNPC(string name) => name.Replace('_', ' ');

    /// <summary>"HAIR_STYLE" becomes "Hair Style " with a blank at the end.</summary>
    public static string firstCharToUpper(string input) => string.Concat(input.Split('_').Select(firstCharToUpper2));

    public static string firstCharToUpper2(string text) =>
        text.Length == 0 ? "" : char.ToUpperInvariant(text[0]) + text[1..].ToLowerInvariant() + " ";

    public static string getShortDayVersion() => CURRENT_DAY switch
    {
        "MONDAY" or "TUESDAY" or "WEDNESDAY" or "THURSDAY" or "FRIDAY" or "SATURDAY" or "SUNDAY" => CURRENT_DAY[..2],
        _ => "ERROR",
    };
}
