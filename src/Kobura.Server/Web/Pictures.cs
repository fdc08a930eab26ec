namespace Kobura.Server.Web;

/// <summary>Pictures that players send.</summary>
public static class Pictures
{
    /// <summary>Characters of the largest one as Base64.</summary>
    public const int Largest = 400_000;

    /// <summary>The field's Base64 text if it holds a JPEG or PNG picture; refuses anything else.</summary>
    public static string Picture(this Ask ask, string field)
    {
        string text = ask.Text(field, Largest);
        byte[] bytes = new byte[text.Length];
        bool isPicture = Convert.TryFromBase64String(text, bytes, out int length) && length > 100
            && (bytes.AsSpan().StartsWith(Jpeg) || bytes.AsSpan().StartsWith(Png));
        return isPicture ? text : throw new Refusal("This is no picture");
    }

    private static ReadOnlySpan<byte> Jpeg => [0xFF, 0xD8, 0xFF];

    private static ReadOnlySpan<byte> Png => [0x89, 0x50, 0x4E, 0x47];
}
