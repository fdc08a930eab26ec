/*
 * Paints small white pictures whose alpha alone carries the shape, so that a tint gives them their
 * colour. A shape is either an outline or a test for a point; the outline overload turns the first
 * into the second, and the other overload samples the test for each pixel. The textures are
 * painted once, when the class is initialised.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>White textures for particles and decals, to be tinted.</summary>
internal static class Signs
{
    private const int SidePixels = 64;

    public static readonly Texture Star = Paint("star", Emblem.Star);
    public static readonly Texture Heart = Paint("heart", Emblem.Heart);
    public static readonly Texture Flower = Paint("flower", Emblem.Flower);
    public static readonly Texture Drop = Paint("drop", Emblem.Drop);
    public static readonly Texture Snow = Paint("snow", Emblem.Snow);
    public static readonly Texture Square = Paint("square", [new(-0.7f, -0.7f), new(0.7f, -0.7f), new(0.7f, 0.7f), new(-0.7f, 0.7f)]);
    public static readonly Texture Ring = Paint("ring", static p => MathF.Abs(p.Length() - 0.84f) < 0.11f);

    public static readonly Texture Splat = Paint("splat", static p =>
    {
        float turn = MathF.Atan2(p.Y, p.X);
        // The distance swings around 0.62 and stays between 0.32 and 0.92. The factors 7 and 4
        // must be whole numbers, or a seam would show where Atan2 jumps from π to -π.
        float reach = 0.62f + (0.17f * MathF.Cos((7f * turn) + 0.6f)) + (0.13f * MathF.Cos((4f * turn) - 1f));
        return p.Length() < reach || Vector2.Distance(p, new(0.75f, 0.62f)) < 0.1f || Vector2.Distance(p, new(-0.8f, -0.5f)) < 0.08f;
    });

    public static readonly Texture Drops = Paint("drops", static p =>
        p.Length() < 0.5f || Vector2.Distance(p, new(0.68f, 0.3f)) < 0.16f || Vector2.Distance(p, new(-0.35f, 0.72f)) < 0.13f
            || Vector2.Distance(p, new(-0.6f, -0.52f)) < 0.19f || Vector2.Distance(p, new(0.4f, -0.76f)) < 0.1f);

    private static Texture Paint(string name, Vector2[] outline) => Paint(name, p =>
    {
        bool isInside = false;
        for (int i = 0; i < outline.Length; i++)
        {
            var (a, b) = (outline[i], outline[(i + 1) % outline.Length]);
            // Counts the edges to the right of p; an odd count means inside. In the square, (0, 0)
            // has one such edge and (-1, 0) has two. Level edges fail the first test, so the
            // division never meets a zero.
            isInside ^= (a.Y > p.Y) != (b.Y > p.Y) && p.X < a.X + ((p.Y - a.Y) / (b.Y - a.Y) * (b.X - a.X));
        }

        return isInside;
    });

    private static Texture Paint(string name, Func<Vector2, bool> isInside)
    {
        var picture = new Picture(SidePixels, SidePixels);
        for (int i = 0; i < SidePixels * SidePixels; i++)
        {
            int hits = 0;
            for (int k = 0; k < 4; k++)
            {
                float x = (i % SidePixels) + 0.25f + (k % 2 * 0.5f);
                float y = (i / SidePixels) + 0.25f + (k / 2 * 0.5f);
                // Maps the picture to -1.08 to 1.08 with Y up, so a shape of radius 1 keeps clear
                // of the border. Four samples per pixel give alphas in steps of 0.25.
                hits += isInside(new Vector2((x / SidePixels * 2f) - 1f, 1f - (y / SidePixels * 2f)) * 1.08f) ? 1 : 0;
            }

            picture[i % SidePixels, i / SidePixels] = Color.White.WithAlpha(hits / 4f);
        }

        return new Texture(picture, name);
    }
}
