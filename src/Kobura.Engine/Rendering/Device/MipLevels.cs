/*
 * Builds a chain of ever smaller pictures in one block of memory, finest first and without gaps.
 * Of sizes the block, copies the picture to its start and lets Halve make each level from the one
 * before. The caller must dispose of the block.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>
/// Mip levels are made here because the graphics card would first finish all
/// waiting drawing, which would delay a frame when a new person appears.
/// </summary>
internal static class MipLevels
{
    /// <summary>
    /// Picks two of the four channels, with eight free bits above each, so that four values can be
    /// added without spilling over.
    /// </summary>
    private const uint EvenChannelMask = 0x00FF00FF;

    /// <summary>
    /// A picture of 1024 by 384 has 11 levels, down to 1 by 1.
    /// </summary>
    public static int Count(int width, int height) => 1 + (int)Math.Log2(Math.Max(width, height));

    public static Scratch Of(Picture picture, int count)
    {
        var (width, height) = (picture.Width, picture.Height);
        int total = 0;
        for (int i = 0; i < count; i++)
        {
            total += Math.Max(1, width >> i) * Math.Max(1, height >> i);
        }

        var all = new Scratch(total * 4);
        picture.Pixels.CopyTo(all.Bytes);
        var rest = MemoryMarshal.Cast<byte, uint>(all.Bytes);
        for (int i = 1; i < count; i++)
        {
            var (w, h) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
            var from = rest[..(width * height)];
            // Skips the level just read, so that rest starts where the next one belongs.
            rest = rest[(width * height)..];
            Halve(from, width, height, rest, w, h);
            (width, height) = (w, h);
        }

        return all;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Halve(ReadOnlySpan<uint> from, int width, int height, Span<uint> to, int w, int h)
    {
        // In a picture one pixel wide, the same pixel is read twice instead of one beyond the row.
        int right = width > 1 ? 1 : 0;
        for (int y = 0; y < h; y++)
        {
            var upper = from.Slice(y * 2 * width, width);
            var lower = height > 1 ? from.Slice(((y * 2) + 1) * width, width) : upper;
            for (int x = 0; x < w; x++)
            {
                var (a, b, c, d) = (upper[x * 2], upper[(x * 2) + right], lower[x * 2], lower[(x * 2) + right]);

                // Adding 2 to each sum before dividing by 4 rounds to the nearest: 255, 255, 0 and
                // 0 give 128.
                uint even = ((a & EvenChannelMask) + (b & EvenChannelMask) + (c & EvenChannelMask) + (d & EvenChannelMask) + 0x00020002) >> 2;
                uint odd = ((a >> 8 & EvenChannelMask) + (b >> 8 & EvenChannelMask) + (c >> 8 & EvenChannelMask) + (d >> 8 & EvenChannelMask) + 0x00020002) >> 2;
                to[(y * w) + x] = (even & EvenChannelMask) | ((odd & EvenChannelMask) << 8);
            }
        }
    }
}
