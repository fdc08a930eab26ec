/*
 * Decodes picture files into raw RGBA pixels, encodes pixels as PNG or JPEG, and scales pictures.
 * Decoding checks the file's compressed texts and the stated size before it allocates pixels. Both
 * encoders share one method that lends the pixel array to the library. Scaling computes each
 * target pixel as an average of samples from the source.
 */
using SkiaSharp;

namespace Kobura.Engine;

public static class PictureFiles
{
    private const int LongestSidePixels = 8192;

    // Each compressed text in a picture file can be a thousand times as long in memory.
    private const int MostCompressedTexts = 20;

    /// <summary>Null if the file is damaged or the picture is too large.</summary>
    public static unsafe Picture? Decode(byte[] file)
    {
        if (file.AsSpan().Count("zTXt"u8) + file.AsSpan().Count("iTXt"u8) > MostCompressedTexts)
        {
            // Works on a copy, because hiding the texts overwrites bytes and the caller's array
            // must stay as it was.
            file = [.. file];
            Hide("zTXt"u8, file);
            Hide("iTXt"u8, file);
        }

        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        // A file without a usable codec gives null here and fails the pattern too. The size check
        // comes before the allocation, which is thus at most 8192 x 8192 x 4 bytes = 256 MiB.
        if (codec?.Info is not { Width: > 0 and <= LongestSidePixels, Height: > 0 and <= LongestSidePixels } size)
        {
            return null;
        }

        var info = new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        byte[] pixels = new byte[info.BytesSize];
        fixed (byte* at = pixels)
        {
            return codec.GetPixels(info, (nint)at) == SKCodecResult.Success ? new Picture(size.Width, size.Height, pixels) : null;
        }
    }

    /// <summary>Marks all texts of one kind as an unknown kind, which decoders skip.</summary>
    private static void Hide(ReadOnlySpan<byte> kind, Span<byte> file)
    {
        // Each slice still points into the same array, so the write reaches the caller's bytes.
        // Searching on behind the match makes the loop end.
        for (int at; (at = file.IndexOf(kind)) >= 0; file = file[(at + kind.Length)..])
        {
            file[at] = (byte)'n';
        }
    }

    public static byte[] EncodePng(Picture picture) =>
        Encode(picture, SKAlphaType.Unpremul, static map => map.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, 4)));

    public static byte[] EncodeJpeg(Picture picture, int quality = 85) =>
        Encode(picture, SKAlphaType.Opaque, map => map.Encode(new SKJpegEncoderOptions(quality)));

    private static unsafe byte[] Encode(Picture picture, SKAlphaType alpha, Func<SKPixmap, SKData?> encode)
    {
        // The map only borrows the pixels, so encoding must finish while the array is pinned.
        fixed (byte* at = picture.Pixels)
        {
            using var map = new SKPixmap(new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, alpha), (nint)at);
            using var file = encode(map);
            return file?.ToArray() ?? throw new InvalidOperationException($"A picture of {picture.Width}x{picture.Height} can't be written");
        }
    }

    public static Picture Fit(Picture picture, int longest)
    {
        // For a longest side of 1000, 4000x1000 becomes 1000x250, and 4000x2 becomes 1000x1
        // because no side may drop to 0. A picture that already fits is returned as the same
        // instance, not as a copy.
        float scale = (float)longest / Math.Max(picture.Width, picture.Height);
        return scale >= 1f ? picture : Resize(picture, Math.Max(1, (int)(picture.Width * scale)), Math.Max(1, (int)(picture.Height * scale)));
    }

    public static Picture Resize(Picture picture, int width, int height)
    {
        var result = new Picture(width, height);
        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
            {
                result[x, y] = Average(picture, x, y, width, height);
            }
        }

        return result;
    }

    private static Color Average(Picture picture, int x, int y, int width, int height)
    {
        // Samples per axis: shrinking to a quarter takes 4, so 16 in all. Enlarging still takes 2,
        // and beyond an eighth some source pixels are left out.
        int steps = Math.Clamp((int)MathF.Ceiling(MathF.Max((float)picture.Width / width, (float)picture.Height / height)), 2, 8);
        float r = 0, g = 0, b = 0, a = 0;
        for (int i = 0; i < steps * steps; i++)
        {
            // From width 100 to 50, x = 3 samples at 6.5 and 7.5, so source pixels 6 and 7. The
            // Min below guards the far edge against rounding up.
            float u = (x + ((i % steps) + 0.5f) / steps) / width * picture.Width;
            float v = (y + ((i / steps) + 0.5f) / steps) / height * picture.Height;
            var c = picture[Math.Min((int)u, picture.Width - 1), Math.Min((int)v, picture.Height - 1)];
            (r, g, b, a) = (r + (c.R * c.A), g + (c.G * c.A), b + (c.B * c.A), a + c.A);
        }

        // Colours are weighted by alpha, so clear pixels don't tint the edges: one opaque red
        // among three clear samples stays full red with alpha 63.
        return a == 0 ? Color.Clear : new Color((byte)(r / a), (byte)(g / a), (byte)(b / a), (byte)(a / (steps * steps)));
    }
}
