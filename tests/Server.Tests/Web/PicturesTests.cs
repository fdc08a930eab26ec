/*
 * Gives image files to Pictures.Rewrite and checks that it either returns the picture as a newly
 * written file or throws a Refusal. Two valid pictures are drawn once for the class, and the tests
 * extend them, cut them or put texts into them. Most calls go through Renew, which encodes the
 * file as Base64 and passes the usual limit.
 */
using System.Diagnostics;
using Kobura.Server.Creations.Kinds;
using Kobura.Server.Web;
using Kobura.Tests.Shared;
using SkiaSharp;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class PicturesTests
{
    private static readonly byte[] Jpeg = Draw(SKEncodedImageFormat.Jpeg, 300), Png = Draw(SKEncodedImageFormat.Png, 300);

    [Fact]
    public void Pictures_come_back_without_other_data_in_the_file()
    {
        Assert.All([Jpeg, Png], static file =>
        {
            byte[] renewed = Convert.FromBase64String(Renew([.. file, .. "a secret"u8]));
            // The first three bytes identify the format here, so a JPEG has to stay a JPEG and a
            // PNG a PNG.
            Assert.Equal(file[..3], renewed[..3]);
            Assert.Equal(-1, renewed.AsSpan().IndexOf("a secret"u8));
            using var before = SKBitmap.Decode(file);
            using var after = SKBitmap.Decode(renewed);
            // JPEG loses a little with each encoding, so the middle pixel may differ by up to 4.
            Assert.Equal(before.GetPixel(150, 150).Red, after.GetPixel(150, 150).Red, 4.0);
        });
    }

    [Fact]
    public void Incomplete_damaged_and_too_large_pictures_are_refused()
    {
        byte[] large = Draw(SKEncodedImageFormat.Png, 2100);
        byte[][] files = [[], [1, 2, 3], Jpeg[..(Jpeg.Length / 2)], Png[..(Png.Length / 2)], Jpeg[..20], large, "GIF89a"u8.ToArray()];
        Assert.All(files, static file => Assert.Throws<Refusal>(() => Renew(file)));
        // The same JPEG is valid under the usual limit, so here only the limit of 100 characters
        // can be the reason.
        Assert.Throws<Refusal>(() => Pictures.Rewrite(Convert.ToBase64String(Jpeg), 100));
    }

    [Fact]
    public void A_small_file_that_would_become_large_is_refused()
    {
        // The file is small: it repeats a few rows. The server stores each row as its difference from the row above, which takes far more bytes.
        const int Width = 85, Rows = 12;
        // The fixed seed gives the same colours, and so the same file size, in each run.
        var random = new Random(1);
        var paints = Enumerable.Range(0, Rows).Select(_ => Enumerable.Range(0, Width).Select(_ => new SKColor((uint)random.Next() | 0xFF000000)).ToArray()).ToArray();
        using var bitmap = new SKBitmap(Width, 990);
        int row = 0;
        for (int y = 0; y < bitmap.Height; y++)
        {
            // The step is 1 to 11 and never a multiple of 12, so two neighbouring rows always
            // differ. Rows 0 to 11 of the picture advance by 1, the next twelve by 2, and so on.
            row = (row + 1 + (y / Rows % (Rows - 1))) % Rows;
            for (int x = 0; x < Width; x++)
            {
                bitmap.SetPixel(x, y, paints[row][x]);
            }
        }

        using var map = bitmap.PeekPixels();
        // Without filters, equal rows stay equal bytes, which the compression can replace by
        // references to earlier ones.
        using var data = map.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.None, 9));
        Assert.InRange(data!.Size, 1000, 20_000);
        Assert.Throws<Refusal>(() => Renew(data.ToArray()));
    }

    [Fact]
    public void Texts_beside_a_picture_are_never_unpacked()
    {
        byte[] file = PackedTexts.Put(Png, 150);
        long begun = Stopwatch.GetTimestamp();
        string picture = Pictures.Rewrite(Convert.ToBase64String(file), 2_400_000);
        Assert.InRange(Stopwatch.GetElapsedTime(begun).TotalSeconds, 0, 1);
        // The result equals that of the plain picture, so nothing of the added texts is left.
        Assert.Equal(Renew(Png), picture);
    }

    private static string Renew(byte[] file) => Pictures.Rewrite(Convert.ToBase64String(file), Pictures.MostBase64Characters);

    private static byte[] Draw(SKEncodedImageFormat format, int size)
    {
        using var bitmap = new SKBitmap(size, size);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Orange);
        canvas.DrawCircle(size / 2f, size / 2f, size / 3f, new SKPaint { Color = SKColors.Teal });
        using var data = bitmap.Encode(format, 90);
        return data.ToArray();
    }
}
