/*
 * Draws a metal cart with sixteen balls, with one collision box around the whole, so the balls are
 * only part of the picture.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class BallCart
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/ball-cart")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        foreach (float x in (ReadOnlySpan<float>)[-0.5f, 0.5f])
        {
            foreach (float z in (ReadOnlySpan<float>)[-0.3f, 0.3f])
            {
                m.Post(Palette.Metal, x, 0f, z, 0.04f, 0.75f, 0.04f);
            }

            m.Post(Palette.Metal, x, 0.71f, 0f, 0.04f, 0.04f, 0.6f);
        }

        m.Post(Palette.Metal, 0f, 0.15f, 0f, 1f, 0.03f, 0.6f);
        m.Post(Palette.Metal, 0f, 0.71f, 0.3f, 1f, 0.04f, 0.04f);
        m.Post(Palette.Metal, 0f, 0.71f, -0.3f, 1f, 0.04f, 0.04f);
        Span<Color> balls = [Palette.Clay, Palette.White, Palette.Mustard, Palette.Red];
        for (int i = 0; i < 16; i++)
        {
            // Four columns, two rows in depth and two layers. Ball 13 is in column 1, the front
            // row and the upper layer, at (-0.1225, 0.54, 0.13), and gets colour 91 % 4 = 3, red.
            m.Paint(balls[(i * 7) % 4]).Ball(new Vector3(((i % 4) - 1.5f) * 0.245f, 0.31f + (i / 8 * 0.23f), i / 4 % 2 == 0 ? -0.13f : 0.13f), 0.122f, 1);
        }

        m.SolidPost(Vector3.Zero, 1.06f, 0.8f, 0.66f);
    }
}
