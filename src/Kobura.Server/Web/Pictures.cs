using System.Buffers.Binary;
using Kobura.Protocol.Social;
using SkiaSharp;

namespace Kobura.Server.Web;

/// <summary>
/// Pictures that players send. Rewriting a picture takes long, so actions do it in <see cref="WebAction.Prepare"/>, where
/// nobody else has to wait.
/// </summary>
public static class Pictures
{
    public const int MostBase64Characters = 400_000;

    private const int MostSidePixels = 2048, JpegQuality = 88;

    /// <summary>A tiny file can have huge contents, so the size of a rewritten picture is limited by that of the original.</summary>
    private const int MostGrowthFactor = 3, MostExtraBytes = 4096;

    private static ReadOnlySpan<byte> JpegStart => [0xFF, 0xD8, 0xFF];

    private static ReadOnlySpan<byte> PngStart => [0x89, 0x50, 0x4E, 0x47];

    public static string Picture(this Ask ask, string field) => Rewrite(ask.Text(field, MostBase64Characters), MostBase64Characters);

    private static bool IsPicture(string base64) => base64.StartsWith("/9j/", StringComparison.Ordinal) || base64.StartsWith("iVBOR", StringComparison.Ordinal);

    /// <summary>Leaves nothing of a file but its pixels.</summary>
    public static string Rewrite(string base64, int largest)
    {
        byte[] file = new byte[base64.Length];
        if (!IsPicture(base64) || !Convert.TryFromBase64String(base64, file, out int length) || Rewrite(file.AsSpan(0, length)) is not { } renewed)
        {
            throw new Refusal("This is no picture");
        }

        return renewed.Length <= Math.Min(largest, (length * MostGrowthFactor) + MostExtraBytes) ? Convert.ToBase64String(renewed) : throw new Refusal("This picture is too large");
    }

    public static unsafe byte[] Png(byte[] pixels, int width, int height)
    {
        fixed (byte* at = pixels)
        {
            using var map = new SKPixmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)at);
            return Write(map, isJpeg: false)!;
        }
    }

    /// <summary>Drops the parts of a PNG file that aren't drawn. Compressed texts among them could fill the server's memory.</summary>
    private static SKData WithoutTexts(ReadOnlySpan<byte> file)
    {
        // The frame of a chunk is its length, name and checksum.
        const int SignatureBytes = 8, ChunkFrameBytes = 12;
        if (!file.StartsWith(PngStart) || file.Length < SignatureBytes)
        {
            return SKData.CreateCopy(file);
        }

        byte[] drawn = new byte[file.Length];
        file[..SignatureBytes].CopyTo(drawn);
        var (at, end) = (SignatureBytes, SignatureBytes);
        while (at <= file.Length - ChunkFrameBytes && BinaryPrimitives.ReadUInt32BigEndian(file[at..]) is var length && length <= file.Length - ChunkFrameBytes - at)
        {
            var part = file.Slice(at, (int)length + ChunkFrameBytes);
            at += part.Length;

            // Chunks whose names begin with a lower-case letter are optional. Of these, only transparency is needed.
            if (char.IsAsciiLetterUpper((char)part[4]) || part[4..].StartsWith("tRNS"u8))
            {
                part.CopyTo(drawn.AsSpan(end));
                end += part.Length;
            }
        }

        return SKData.CreateCopy(drawn.AsSpan(0, end));
    }

    private static unsafe byte[]? Rewrite(ReadOnlySpan<byte> file)
    {
        bool isJpeg = file.StartsWith(JpegStart);
        if (!isJpeg && !file.StartsWith(PngStart))
        {
            return null;
        }

        using var data = WithoutTexts(file);
        using var codec = SKCodec.Create(data);
        if (codec?.Info is not { Width: > 0 and <= MostSidePixels, Height: > 0 and <= MostSidePixels } size)
        {
            return null;
        }

        var info = new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, isJpeg ? SKAlphaType.Opaque : SKAlphaType.Unpremul);
        byte[] pixels = new byte[info.BytesSize];
        fixed (byte* at = pixels)
        {
            // Refuses incomplete pictures, whose missing parts would be transparent.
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
        // Level 4 is faster: the usual level 6 takes up to 2.5 s.
        using var file = isJpeg ? map.Encode(new SKJpegEncoderOptions(JpegQuality)) : map.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, 4));
        return file?.ToArray();
    }
}
