/*
 * Keeps the icon file in step with the emblem that ProgramIcon paints. The test paints each size,
 * packs the PNG pictures into an ICO file in memory and compares it byte by byte with Kobura.ico
 * beside the test program. If they differ, it writes the new file there and fails with a message
 * that says which file to replace.
 */
using Kobura.Engine;
using Xunit;

namespace Kobura.GameTests.Foundation;

public class ProgramIconTests
{
    private static readonly int[] PixelSizes = [16, 32, 48, 256];

    [Fact]
    public void The_program_has_the_emblem_as_its_icon()
    {
        byte[] painted = IcoFile([.. PixelSizes.Select(static size => PictureFiles.EncodePng(ProgramIcon.Paint(size)))]);
        if (!painted.AsSpan().SequenceEqual(File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "Kobura.ico"))))
        {
            string file = Path.Combine(AppContext.BaseDirectory, "Kobura-new.ico");
            File.WriteAllBytes(file, painted);
            Assert.Fail($"The emblem has changed: replace src/Kobura/Kobura.ico by {file}");
        }
    }

    /// <summary>
    /// The pictures must come in the order of PixelSizes, since sizes and pictures are matched by
    /// index.
    /// </summary>
    private static byte[] IcoFile(byte[][] pictures)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write([0, 0, 1, 0, (byte)PixelSizes.Length, 0]);
        // The pictures begin after a header of 6 bytes and an entry of 16 bytes for each size: 6 +
        // 16 * 4 = 70. Each further start adds the length of the picture before it.
        int start = 6 + (16 * PixelSizes.Length);
        for (int i = 0; i < PixelSizes.Length; i++)
        {
            // Width and height, where 0 stands for 256; then one colour plane and 32 bits a pixel.
            writer.Write([(byte)PixelSizes[i], (byte)PixelSizes[i], 0, 0, 1, 0, 32, 0]);
            writer.Write(pictures[i].Length);
            writer.Write(start);
            start += pictures[i].Length;
        }

        foreach (byte[] picture in pictures)
        {
            writer.Write(picture);
        }

        return stream.ToArray();
    }
}
