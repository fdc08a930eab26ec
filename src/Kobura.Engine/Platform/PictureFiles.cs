using StbImageSharp;
using StbImageWriteSharp;

namespace Kobura.Engine;

/// <summary>Reads and writes PNG and JPEG.</summary>
public static class PictureFiles
{
    private const int LongestSide = 8192;

    /// <summary>The picture in these bytes, or null if there is none that can be read or it is too large.</summary>
    public static Picture? Decode(byte[] file)
    {
        try
        {
            using var stream = new MemoryStream(file);
            if (ImageInfo.FromStream(stream) is not { } info || info.Width > LongestSide || info.Height > LongestSide)
            {
                return null;
            }

            var image = ImageResult.FromMemory(file, StbImageSharp.ColorComponents.RedGreenBlueAlpha);
            return new Picture(image.Width, image.Height, image.Data);
        }
        catch (Exception)
        {
            // The decoder reports broken files with exceptions of many kinds.
            return null;
        }
    }

    public static byte[] EncodePng(Picture picture)
    {
        using var stream = new MemoryStream();
        new ImageWriter().WritePng(picture.Pixels, picture.Width, picture.Height, StbImageWriteSharp.ColorComponents.RedGreenBlueAlpha, stream);
        return stream.ToArray();
    }

    /// <summary>Quality from 1 to 100.</summary>
    public static byte[] EncodeJpeg(Picture picture, int quality = 85)
    {
        using var stream = new MemoryStream();
        new ImageWriter().WriteJpg(picture.Pixels, picture.Width, picture.Height, StbImageWriteSharp.ColorComponents.RedGreenBlueAlpha, stream, quality);
        return stream.ToArray();
    }

    /// <summary>Another size, smooth.</summary>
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
        // Enough samples to cover each source pixel when shrinking; two in each direction blend when enlarging.
        int steps = Math.Clamp((int)MathF.Ceiling((float)picture.Width / width), 2, 8);
        float r = 0, g = 0, b = 0, a = 0;
        for (int i = 0; i < steps * steps; i++)
        {
            float u = (x + ((i % steps) + 0.5f) / steps) / width * picture.Width;
            float v = (y + ((i / steps) + 0.5f) / steps) / height * picture.Height;
            var c = picture[Math.Min((int)u, picture.Width - 1), Math.Min((int)v, picture.Height - 1)];
            (r, g, b, a) = (r + (c.R * c.A), g + (c.G * c.A), b + (c.B * c.A), a + c.A);
        }

        return a == 0 ? Color.Clear : new Color((byte)(r / a), (byte)(g / a), (byte)(b / a), (byte)(a / (steps * steps)));
    }
}
