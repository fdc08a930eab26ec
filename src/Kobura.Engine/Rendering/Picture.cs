/*
 * Holds an image in memory and passes big pixel arrays on from one picture to the next.
 * RecyclePixels puts an array into a single static slot, and Uninitialized takes it out again if
 * its length fits exactly. Both lock the slot, so they may run on different threads. The reference
 * is weak, so the garbage collector can still free a spare array.
 */
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>Pixels in memory, row by row from the top left, four bytes each (red, green, blue, opacity).</summary>
public sealed class Picture
{
    private static readonly WeakReference<byte[]?> SparePixels = new(null);

    public Picture(int width, int height, byte[]? pixels = null)
    {
        if (width < 1 || height < 1 || (pixels is not null && pixels.Length != width * height * 4))
        {
            throw new ArgumentException($"{width}x{height} does not fit {pixels?.Length ?? 0} bytes");
        }

        Width = width;
        Height = height;
        Pixels = pixels ?? new byte[width * height * 4];
    }

    public int Width { get; }

    public int Height { get; }

    public byte[] Pixels { get; private set; }

    /// <summary>The caller must write all pixels.</summary>
    internal static Picture Uninitialized(int width, int height)
    {
        lock (SparePixels)
        {
            if (SparePixels.TryGetTarget(out byte[]? pixels) && pixels.Length == width * height * 4)
            {
                // Emptying the slot within the lock keeps two pictures from getting the same
                // array.
                SparePixels.SetTarget(null);
                return new Picture(width, height, pixels);
            }
        }

        return new Picture(width, height, GC.AllocateUninitializedArray<byte>(width * height * 4));
    }

    /// <summary>New memory can take long, so a worker gets it.</summary>
    internal static Task<Picture> EmptyFromWorker(int width, int height) => Task.Run(() =>
    {
        var picture = Uninitialized(width, height);
        // A recycled array still holds its old image, and fresh memory isn't zeroed either.
        picture.Pixels.AsSpan().Clear();
        return picture;
    });

    /// <summary>The pixels must not be used any more.</summary>
    public void RecyclePixels()
    {
        lock (SparePixels)
        {
            SparePixels.SetTarget(Pixels);
        }

        // Later access through this picture then fails, instead of changing pixels that another
        // picture may have taken over.
        Pixels = [];
    }

    public Picture Half()
    {
        // Odd sizes are rounded down and a side of 1 stays 1, so 5x1 becomes 2x1.
        var half = new Picture(Math.Max(1, Width / 2), Math.Max(1, Height / 2));
        MipLevels.Halve(MemoryMarshal.Cast<byte, uint>(Pixels), Width, Height, MemoryMarshal.Cast<byte, uint>(half.Pixels.AsSpan()), half.Width, half.Height);
        return half;
    }

    public Color this[int x, int y]
    {
        get
        {
            // In a picture 10 pixels wide, x = 3 and y = 2 give (20 + 3) * 4 = byte 92.
            int i = ((y * Width) + x) * 4;
            return new Color(Pixels[i], Pixels[i + 1], Pixels[i + 2], Pixels[i + 3]);
        }

        set
        {
            int i = ((y * Width) + x) * 4;
            Pixels[i] = value.R;
            Pixels[i + 1] = value.G;
            Pixels[i + 2] = value.B;
            Pixels[i + 3] = value.A;
        }
    }
}
