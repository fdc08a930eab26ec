using StbImageSharp;
using StbImageWriteSharp;

namespace Kobura.Server.Web;

/// <summary>Pictures that players send.</summary>
public static class Pictures
{
    /// <summary>Characters of the largest one as Base64.</summary>
    public const int Largest = 400_000;

    private const int LongestSide = 2048, Quality = 88;

    /// <summary>The field's Base64 text if it holds a JPEG or PNG picture; refuses anything else.</summary>
    public static string Picture(this Ask ask, string field) => Renew(ask.Text(field, Largest));

    /// <summary>
    /// The same picture written anew, so that nothing but its pixels reaches others. Refuses what can't be read as a JPEG or PNG
    /// picture.
    /// </summary>
    public static string Renew(string base64)
    {
        byte[] file = new byte[base64.Length];
        return Convert.TryFromBase64String(base64, file, out int length) && Renew(file.AsSpan(0, length).ToArray()) is { } renewed
            ? Convert.ToBase64String(renewed) : throw new Refusal("This is no picture");
    }

    private static ReadOnlySpan<byte> Jpeg => [0xFF, 0xD8, 0xFF];

    private static ReadOnlySpan<byte> Png => [0x89, 0x50, 0x4E, 0x47];

    private static byte[]? Renew(byte[] file)
    {
        bool isJpeg = file.AsSpan().StartsWith(Jpeg);
        if (!isJpeg && !file.AsSpan().StartsWith(Png))
        {
            return null;
        }

        try
        {
            using var from = new MemoryStream(file);
            if (ImageInfo.FromStream(from) is not { Width: <= LongestSide, Height: <= LongestSide })
            {
                return null;
            }

            var picture = ImageResult.FromMemory(file, StbImageSharp.ColorComponents.RedGreenBlueAlpha);
            using var to = new MemoryStream();
            var writer = new ImageWriter();
            if (isJpeg)
            {
                writer.WriteJpg(picture.Data, picture.Width, picture.Height, StbImageWriteSharp.ColorComponents.RedGreenBlueAlpha, to, Quality);
            }
            else
            {
                writer.WritePng(picture.Data, picture.Width, picture.Height, StbImageWriteSharp.ColorComponents.RedGreenBlueAlpha, to);
            }

            return to.ToArray();
        }
        catch (Exception)
        {
            // The decoder reports broken files with exceptions of many kinds.
            return null;
        }
    }
}
