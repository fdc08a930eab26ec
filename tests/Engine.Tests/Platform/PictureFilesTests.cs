/*
 * Checks that pictures come through PNG, JPEG and resizing as expected, and that broken files give
 * null while overloaded ones are still read quickly.
 */
using System.Diagnostics;
using Kobura.Engine;
using Kobura.Tests.Shared;
using Xunit;

namespace Kobura.EngineTests.Platform;

public sealed class PictureFilesTests
{
    [Fact]
    public void Pictures_survive_the_way_through_a_file_and_broken_files_give_none()
    {
        var picture = new Picture(20, 10);
        picture[3, 4] = new Color(200, 100, 50);
        byte[] png = PictureFiles.EncodePng(picture);
        Assert.Equal(picture.Pixels, PictureFiles.Decode(png)!.Pixels);
        Assert.Equal((20, 10), (PictureFiles.Decode(PictureFiles.EncodeJpeg(picture))!.Width, picture.Height));
        // The signature and header chunk of a PNG take 33 bytes, so 40 bytes end inside the next
        // chunk, before any pixels are complete.
        Assert.Null(PictureFiles.Decode(png[..40]));
        Assert.Null(PictureFiles.Decode([1, 2, 3]));
        Assert.Equal((5, 5), (PictureFiles.Resize(picture, 5, 5).Width, PictureFiles.Resize(picture, 5, 5).Height));
    }

    [Fact]
    public void Thin_lines_across_a_tall_picture_keep_their_weight_when_it_shrinks()
    {
        var picture = new Picture(1, 64);
        for (int y = 0; y < 64; y += 8)
        {
            picture[0, y] = Color.White;
        }

        // One row in eight is white and opaque, so a mean over eight rows gives an alpha of 255 /
        // 8 = 31. Picking single rows would give 255 or 0.
        Assert.All(PictureFiles.Resize(picture, 1, 8).Pixels.Chunk(4), static p => Assert.Equal(255 / 8, p[3]));
    }

    [Theory]
    [InlineData("zTXta\0\0")]
    [InlineData("iTXta\0\u0001\0\0\0")]
    public void Many_texts_beside_a_picture_are_never_unpacked(string text)
    {
        byte[] file = PackedTexts.Put(PictureFiles.EncodePng(new Picture(20, 10)), 150, text);
        // The time limit is what shows that the 150 texts stay packed.
        long begun = Stopwatch.GetTimestamp();
        Assert.NotNull(PictureFiles.Decode(file));
        Assert.InRange(Stopwatch.GetElapsedTime(begun).TotalSeconds, 0, 1);
    }
}
