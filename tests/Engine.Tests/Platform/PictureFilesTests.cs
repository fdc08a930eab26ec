using Kobura.Engine;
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
        Assert.Null(PictureFiles.Decode(png[..40]));
        Assert.Null(PictureFiles.Decode([1, 2, 3]));

        // Texts that can be packed into a few bytes each, and take all memory.
        Assert.NotNull(PictureFiles.Decode([.. png, .. "zTXt"u8]));
        Assert.Null(PictureFiles.Decode([.. png, .. Enumerable.Repeat("zTXtiTXt"u8.ToArray(), 500).SelectMany(static t => t)]));
        Assert.Equal((5, 5), (PictureFiles.Resize(picture, 5, 5).Width, PictureFiles.Resize(picture, 5, 5).Height));
    }
}
