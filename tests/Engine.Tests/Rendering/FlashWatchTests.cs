using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Rendering;

public sealed class FlashWatchTests
{
    /// <summary>A part of the picture goes to and fro between two shades, and its other half shows the opposite.</summary>
    [Theory]
    [InlineData(5f, 60, 0, 255, 144, true)]
    [InlineData(5f, 12, 0, 255, 144, true)]
    [InlineData(4f, 60, 60, 150, 20, true)]
    [InlineData(2.5f, 60, 0, 255, 144, false)]
    [InlineData(5f, 60, 100, 120, 144, false)]
    [InlineData(5f, 60, 240, 255, 144, false)]
    [InlineData(5f, 60, 0, 255, 8, false)]
    public void Only_what_is_large_and_fast_and_strong_enough_flashes(float aSecond, int frames, byte dark, byte bright, int fields, bool flashes)
    {
        var watch = new FlashWatch();
        var pixels = new byte[FlashWatch.Columns * FlashWatch.Rows * 4];
        bool seen = false;
        for (int frame = 0; frame < 3 * frames; frame++)
        {
            double now = (double)frame / frames;
            for (int i = 0; i < fields; i++)
            {
                bool isBright = (int)(now * aSecond * 2d) % 2 == i % 2;
                pixels.AsSpan(i * 4, 3).Fill(isBright ? bright : dark);
            }

            seen = watch.Look(pixels, now);
        }

        Assert.Equal(flashes, seen);
    }
}
