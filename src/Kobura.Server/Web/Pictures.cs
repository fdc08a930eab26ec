using System.Buffers.Binary;
using Kobura.Protocol.Social;
using SkiaSharp;

namespace Kobura.Server.Web;

/// <summary>
/// Pictures that players send. Reading one can take half a second: an action does so in <see cref="WebAction.Prepare"/>, where
/// nobody else waits for it.
/// </summary>
public static class Pictures
{
    /// <summary>Characters of the largest one as Base64.</summary>
    public const int Largest = 400_000;

    /// <summary>The longest side in pixels, and the quality of JPEG files.</summary>
    private const int LongestSide = 2048, Quality = 88;

    /// <summary>A rewritten picture can have this many times the bytes of the original, and some more. Tiny files that unpack to huge ones are refused.</summary>
    private const int MostGrowth = 3, Head = 4096;

    private static ReadOnlySpan<byte> JpegStart => [0xFF, 0xD8, 0xFF];

    private static ReadOnlySpan<byte> PngStart => [0x89, 0x50, 0x4E, 0x47];

    /// <summary>The field's Base64 text if it holds a JPEG or PNG picture; refuses anything else.</summary>
    public static string Picture(this Ask ask, string field) => Renew(ask.Text(field, Largest), Largest);

    private static bool IsPicture(string base64) => base64.StartsWith("/9j/", StringComparison.Ordinal) || base64.StartsWith("iVBOR", StringComparison.Ordinal);

    /// <summary>
    /// The same picture written anew, so that nothing but its pixels reaches others. Refuses what can't be read as a JPEG or PNG
    /// picture, and what needs far more room than anybody may send.
    /// </summary>
    public static string Renew(string base64, int largest)
    {
        byte[] file = new byte[base64.Length];
        if (!IsPicture(base64) || !Convert.TryFromBase64String(base64, file, out int length) || Renew(file.AsSpan(0, length)) is not { } renewed)
        {
            throw new Refusal("This is no picture");
        }

        return renewed.Length <= Math.Min(largest, (length * MostGrowth) + Head) ? Convert.ToBase64String(renewed) : throw new Refusal("This picture is too large");
    }

    /// <summary>A PNG file of these pixels, four bytes each.</summary>
    public static unsafe byte[] Png(byte[] pixels, int width, int height)
    {
        fixed (byte* at = pixels)
        {
            using var map = new SKPixmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)at);
            return Write(map, isJpeg: false)!;
        }
    }

    /// <summary>
    /// The PNG file without its texts. They can be compressed a thousand times, and unpacking them could take all memory of a small server.
    /// </summary>
    private static SKData Drawn(ReadOnlySpan<byte> file)
    {
        // Bytes of the file's signature, and of the length, name and checksum of each chunk.
        const int Start = 8, Frame = 12;
        if (!file.StartsWith(PngStart) || file.Length < Start)
        {
            return SKData.CreateCopy(file);
        }

        byte[] drawn = new byte[file.Length];
        file[..Start].CopyTo(drawn);
        var (at, end) = (Start, Start);
        while (at <= file.Length - Frame && BinaryPrimitives.ReadUInt32BigEndian(file[at..]) is var length && length <= file.Length - Frame - at)
        {
            var part = file.Slice(at, (int)length + Frame);
            at += part.Length;

            // Chunks with a small initial are optional. Only transparency is kept.
            if (char.IsAsciiLetterUpper((char)part[4]) || part[4..].StartsWith("tRNS"u8))
            {
                part.CopyTo(drawn.AsSpan(end));
                end += part.Length;
            }
        }

        return SKData.CreateCopy(drawn.AsSpan(0, end));
    }

    private static unsafe byte[]? Renew(ReadOnlySpan<byte> file)
    {
        bool isJpeg = file.StartsWith(JpegStart);
        if (!isJpeg && !file.StartsWith(PngStart))
        {
            return null;
        }

        using var data = Drawn(file);
        using var codec = SKCodec.Create(data);
        if (codec?.Info is not { Width: > 0 and <= LongestSide, Height: > 0 and <= LongestSide } size)
        {
            return null;
        }

        var info = new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, isJpeg ? SKAlphaType.Opaque : SKAlphaType.Unpremul);
        byte[] pixels = new byte[info.BytesSize];
        fixed (byte* at = pixels)
        {
            // Refuses incomplete pictures, as the missing part would show as holes.
            if (codec.GetPixels(info, (nint)at) != SKCodecResult.Success)
            {
                return null;
            }

            using var map = new SKPixmap(info, (nint)at);
            return Write(map, isJpeg);
        }
    }

    private static byte[]? Write(SKPixmap map, bool isJpeg)
    {
        // PNG at the usual level 6 takes up to 2.5 s.
        using var file = isJpeg ? map.Encode(new SKJpegEncoderOptions(Quality)) : map.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, 4));
        return file?.ToArray();
    }
}
