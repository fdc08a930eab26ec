namespace Kobura.Protocol;

/// <summary>
/// The format of a downloaded file in a web reply: Base64 with other signs in place of the digits. A reply up to
/// <see cref="MostRefusalCharacters"/> characters has no file.
/// </summary>
public static class BundleText
{
    public const int MostRefusalCharacters = 1000;

    private const string Digits = "0123456789";

    /// <summary>Signs that don't occur in Base64.</summary>
    private const string Signs = "!#$%&*@^~?";

    /// <summary>Short files get additional blanks, which Base64 ignores.</summary>
    public static string Write(ReadOnlySpan<byte> file) =>
        Replace(Convert.ToBase64String(file), Digits, Signs).PadRight(MostRefusalCharacters + 1);

    public static string ToBase64(string reply) => Replace(reply, Signs, Digits);

    public static byte[]? Read(string reply)
    {
        if (reply.Length <= MostRefusalCharacters)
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
