/*
 * Feeds the flash detector with made-up pictures, frame by frame, and checks whether it reports
 * flashing after the last one. One test switches colours at a given rate, while the other shifts
 * stripes up and down. A picture is a grid of Columns by Rows fields with four bytes each. Look
 * gets the picture together with the direction of view and the time, since a turning player
 * changes the view without any flashing.
 */
using System.Numerics;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Rendering;

public sealed class FlashWatchTests
{
    /// <param name="aSecond">Flashes a second.</param>
    /// <param name="frames">Frames a second.</param>
    /// <param name="turning">Degrees a second by which the player turns.</param>
    [Theory]
    [InlineData(5f, 60, "#000000", "#FFFFFF", 576, true)]
    [InlineData(5f, 12, "#000000", "#FFFFFF", 576, true)]
    [InlineData(4f, 60, "#3C3C3C", "#969696", 80, true)]
    [InlineData(2.5f, 60, "#000000", "#FFFFFF", 576, false)]
    [InlineData(5f, 60, "#646464", "#787878", 576, false)]
    [InlineData(5f, 60, "#F0F0F0", "#FFFFFF", 576, false)]
    [InlineData(5f, 60, "#000000", "#FFFFFF", 32, false)]

    // Colours of equal brightness: red clothes or pumpkins in front of a lawn.
    [InlineData(4f, 60, "#5A8A3C", "#F01414", 80, true)]
    [InlineData(2.5f, 60, "#5A8A3C", "#F01414", 576, false)]
    [InlineData(4f, 60, "#6EA050", "#E07828", 576, false)]

    [InlineData(5f, 60, "#DC5555", "#DC5656", 576, false)]

    // A fast turn changes the whole view, which doesn't count as flashing.
    [InlineData(5f, 60, "#000000", "#FFFFFF", 576, false, 120f)]
    [InlineData(5f, 60, "#000000", "#FFFFFF", 576, true, 30f)]

    [InlineData(5f, 60, "#000000", "#FFFFFF", 576, true, 77f)]
    public void Only_what_is_large_and_fast_and_strong_enough_flashes(float aSecond, int frames, string one, string other, int fields, bool flashes, float turning = 0f)
    {
        var watch = new FlashWatch();
        // The buffer starts as zeros and is used again for each frame, so fields beyond the number
        // under test stay black.
        var pixels = new byte[FlashWatch.Columns * FlashWatch.Rows * 4];
        bool seen = false;
        for (int frame = 0; frame < 3 * frames; frame++)
        {
            double now = (double)frame / frames;
            for (int i = 0; i < fields; i++)
            {
                // One flash is two changes, hence the factor 2. At 5 flashes and 60 frames a
                // second the colours swap every 6 frames. Neighbouring fields are in opposite
                // phase, so the mean of an even number of fields stays the same and can't show the
                // flashing.
                var color = Color.FromHex((int)(now * aSecond * 2d) % 2 == i % 2 ? other : one);
                (pixels[i * 4], pixels[(i * 4) + 1], pixels[(i * 4) + 2]) = (color.R, color.G, color.B);
            }

            // Each look overwrites the result, so what counts is the state at the end of the three
            // seconds.
            seen = watch.Look(pixels, Vector3.Transform(Vector3.UnitZ, Quaternion.CreateFromAxisAngle(Vector3.UnitY, (float)now * turning * MathF.PI / 180f)), now);
        }

        Assert.Equal(flashes, seen);
    }

    /// <summary>Striped clothes that bob up and down count as flashing. Trees that a player walks past don't.</summary>
    [Theory]
    [InlineData(1f, true)]
    [InlineData(0.05f, false)]
    [InlineData(1f, false, 2f)]
    public void Stripes_that_go_to_and_fro_flash_too(float height, bool flashes, float walking = 0f)
    {
        const int PictureHeight = 720, StripeHeight = 12;
        var watch = new FlashWatch();
        var pixels = new byte[FlashWatch.Columns * FlashWatch.Rows * 4];
        bool seen = false;
        for (int frame = 0; frame < 120; frame++)
        {
            // The stripes jump by their own height every 6 frames, which at 60 frames a second
            // swaps black and white 10 times a second, or 5 flashes.
            int aside = frame / 6 % 2 * StripeHeight;
            const float FieldHeight = (float)PictureHeight / FlashWatch.Rows;
            // The detector says how much of a field's height to average, depending on how the
            // player moves, so it must be asked before the picture is made.
            float spot = FieldHeight * watch.FieldShareFor(Vector3.UnitX * walking * frame / 60f, frame / 60d);
            for (int row = 0; row < FlashWatch.Rows * height; row++)
            {
                int top = (int)((row * FieldHeight) + ((FieldHeight - spot) / 2f));
                // The spot can be taller than its field, which puts top below zero. Adding two
                // stripe heights, one full period, keeps the sum positive without moving the
                // pattern. The mean of a spot over whole periods doesn't change when the stripes
                // jump.
                byte mean = (byte)Enumerable.Range(top, (int)spot).Average(y => (y + aside + (2 * StripeHeight)) / StripeHeight % 2 * 255);
                pixels.AsSpan(row * FlashWatch.Columns * 4, FlashWatch.Columns * 4).Fill(mean);
            }

            seen = watch.Look(pixels, Vector3.UnitZ, frame / 60d);
        }

        Assert.Equal(flashes, seen);
    }
}
