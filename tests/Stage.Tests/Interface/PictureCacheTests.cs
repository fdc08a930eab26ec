/*
 * Checks that a picture from elsewhere is halved from 2048 × 1024 to 1024 × 512, while a local one
 * keeps its size.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;
using Xunit;

namespace Kobura.GameTests;

public sealed class PictureCacheTests
{
    [Fact]
    public async Task Large_pictures_of_others_are_shown_smaller()
    {
        using var game = new GameFixture();
        byte[] file = PictureFiles.EncodeJpeg(new Picture(2048, 1024));
        var sent = new PictureSource("picture", () => Task.FromResult<byte[]?>(file));
        // The second source has a key of its own, so it can't be answered with the first one's
        // texture.
        foreach (var (source, width) in new[] { (sent, 1024), (sent with { Key = "own", IsLocal = true }, 2048) })
        {
            Texture? shown;
            // Null means still loading unless the picture is broken; a broken one ends the wait
            // and fails the comparison below.
            while ((shown = game.World.Get<PictureCache>().Find(source, out bool isBroken)) is null && !isBroken)
            {
                game.World.Run(0.02f);
                await Task.Delay(1, TestContext.Current.CancellationToken);
            }

            Assert.Equal((width, width / 2), (shown?.Width, shown?.Height));
        }
    }
}
