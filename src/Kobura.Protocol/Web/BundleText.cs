namespace Kobura.Protocol;

/// <summary>
/// How a downloaded file travels in a web reply: as Base64 with other signs in place of the digits. A reply that is not
/// longer than <see cref="LongestRefusal"/> holds no file.
/// </summary>
public static class BundleText
{
    public const int LongestRefusal = 1000;

    private const string Digits = "0123456789";

    /// <summary>Stand for the digits 0 to 9; none of them occurs in Base64.</summary>
    private const string Signs = "!#$%&*@^~?";

    /// <summary>Blanks, which Base64 ignores, lengthen a short file.</summary>
    public static string Write(ReadOnlySpan<byte> file) =>
        Replace(Convert.ToBase64String(file), Digits, Signs).PadRight(LongestRefusal + 1);

    /// <summary>The Base64 text that the reply stands for.</summary>
    public static string ToBase64(string reply) => Replace(reply, Signs, Digits);

    /// <summary>The file, or null when the reply holds none.</summary>
    public static byte[]? Read(string reply)
    {
        if (reply.Length <= LongestRefusal)
        {
            return null;
        }

        try
        {
            return Convert.FromBase64String(ToBase64(reply));
        }
        catch (FormatException)
        {
            return null;
        }
    }

    private static string Replace(string text, string from, string to) => string.Create(text.Length, (text, from, to), static (result, s) =>
    {
        for (int i = 0; i < result.Length; i++)
        {
            int at = s.from.IndexOf(s.text[i]);
            result[i] = at < 0 ? s.text[i] : s.to[at];
        }
    });
}
