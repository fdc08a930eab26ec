/*
 * Makes models for corridor walls: a row of children's paintings on a string, and a rail with
 * coats, bags and scarves. Both methods return a new model that the caller has to place, and the
 * number passed in varies what it shows. Paintings makes the string and papers and calls Draw for
 * the picture on each. Flat shapes are layered by tiny steps in Z, so the order of drawing decides
 * what covers what.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>The paintings and coats stand out so little that players needn't collide with them.</summary>
internal static class CorridorWalls
{
    private const float PictureSpacingMetres = 0.42f;

    public static Model Paintings(int number, int count = 5)
    {
        var m = new Model();
        Span<Color> papers = [Palette.White, Palette.Cream, Palette.Sky, Palette.White, Palette.Blossom];
        Span<Color> pegs = [Palette.Red, Palette.Mustard, Palette.Teal];
        float wide = count * PictureSpacingMetres;
        m.Paint(Palette.WoodDark, Finish.Airy).Sheet(new Vector3(-wide / 2f, 1.93f, 0.022f), Vector3.UnitX * wide, Vector3.UnitY * 0.012f);
        for (int i = 0; i < count; i++)
        {
            // Selects paper, picture and colors, each by a remainder of its own. Number 2 and i =
            // 1 give 7: sky paper, picture 3 and mustard ink. Negative numbers would lead to
            // negative indices.
            int kind = (number * 3) + i;
            // Centers the row and runs from the reader's left, at +X, to the right. Five pictures
            // go from 0.84 to -0.84.
            float x = ((count - 1) / 2f * PictureSpacingMetres) - (i * PictureSpacingMetres);
            float low = 1.5f + (0.03f * Palette.Chance(kind));
            // Papers end at 1.94 whatever their lower edge is, so they differ in length but hang
            // from the same line.
            m.Paint(papers[kind % 5], Finish.Airy).Sheet(new Vector3(x - 0.17f, low, 0.018f), Vector3.UnitX * 0.34f, Vector3.UnitY * (1.94f - low));
            Draw(m, kind, new Vector3(x, low + 0.2f, 0.02f));
            m.Paint(pegs[i % 3], Finish.Airy).Sheet(new Vector3(x - 0.013f, 1.9f, 0.024f), Vector3.UnitX * 0.026f, Vector3.UnitY * 0.07f);
        }

        return m;
    }

    /// <summary>
    /// Fills six hooks, with the kind of thing and its color depending on the number and the hook.
    /// </summary>
    public static Model Coats(int number)
    {
        var m = new Model();
        Span<Color> colors = [Palette.Navy, Palette.Coral, Palette.Mustard, Palette.Teal, Palette.Rose, Palette.Red];
        m.Post(Palette.WoodLight, 0f, 1.5f, 0.02f, 1.7f, 0.11f, 0.03f, 0.01f);
        for (int i = 0; i < 6; i++)
        {
            float x = 0.7f - (i * 0.28f);
            // Steps of 2 through six colors give neighbouring hooks different ones.
            var color = colors[(number + (i * 2)) % 6];
            m.Post(Palette.MetalDark, x, 1.53f, 0.055f, 0.025f, 0.03f, 0.05f);
            // Remainder 3 has no case and leaves the hook empty. With number 0, hooks 0 and 4 hold
            // coats, 1 and 5 bags, 2 a scarf, and 3 nothing.
            switch ((number + i) % 4)
            {
                case 0:
                    m.Paint(color).Lathe(new Vector3(x, 1.04f, 0.1f), [new(0.085f, 0f), new(0.09f, 0.03f), new(0.075f, 0.38f), new(0.03f, 0.48f), new(0f, 0.49f)], 8);
                    foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
                    {
                        m.Rod(color, new Vector3(x + (side * 0.065f), 1.42f, 0.1f), new Vector3(x + (side * 0.115f), 1.12f, 0.11f), 0.03f, 6);
                    }

                    break;
                case 1:
                    m.Post(color, x, 1.06f, 0.1f, 0.22f, 0.28f, 0.12f, 0.03f).Post(Palette.Cream, x, 1.1f, 0.165f, 0.14f, 0.09f, 0.01f);
                    m.Post(color, x, 1.34f, 0.06f, 0.03f, 0.2f, 0.02f);
                    break;
                case 2:
                    // The second end of the scarf is darker, shorter and a little further in
                    // front, which sets it apart from the first.
                    m.Post(color, x - 0.025f, 1.02f, 0.06f, 0.07f, 0.52f, 0.03f, 0.01f).Post(color.Shade(0.9f), x + 0.03f, 1.14f, 0.08f, 0.07f, 0.4f, 0.02f, 0.01f);
                    break;
            }
        }

        return m;
    }

    /// <summary>
    /// Paints one of four pictures around the given middle. The local functions share the parameter
    /// and move it forward with each shape, which doesn't affect the caller's value.
    /// </summary>
    private static void Draw(Model m, int kind, Vector3 at)
    {
        Span<Color> colors = [Palette.Coral, Palette.Teal, Palette.Mustard, Palette.LeafDeep, Palette.Navy];
        // Two places apart in a list of five, so the two colors never match.
        var (ink, other) = (colors[kind % 5], colors[(kind + 2) % 5]);
        switch (kind % 4)
        {
            case 0:
                Sheet(ink, -0.07f, -0.13f, 0.14f, 0.12f);
                Triangle(other, new(0f, 0.08f), new(-0.1f, -0.01f), new(0.1f, -0.01f));
                Disc(Palette.Mustard, 0.1f, 0.12f, 0.035f);
                break;
            case 1:
                Disc(ink, 0f, -0.03f, 0.09f);
                Triangle(ink, new(-0.05f, 0.11f), new(-0.085f, 0f), new(-0.01f, 0.04f));
                Triangle(ink, new(0.05f, 0.11f), new(0.01f, 0.04f), new(0.085f, 0f));
                Disc(Palette.White, -0.035f, -0.01f, 0.018f);
                Disc(Palette.White, 0.035f, -0.01f, 0.018f);
                break;
            case 2:
                Sheet(Palette.LeafDeep, -0.01f, -0.15f, 0.02f, 0.18f);
                for (int i = 0; i < 5; i++)
                {
                    var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5f);
                    Disc(ink, sin * 0.055f, 0.05f + (cos * 0.055f), 0.038f);
                }

                // Drawn after the petals, so that it covers their inner ends.
                Disc(other, 0f, 0.05f, 0.032f);
                break;
            default:
                Sheet(Palette.Sky, -0.14f, -0.14f, 0.28f, 0.24f);
                Triangle(ink, new(-0.13f, 0.05f), new(-0.13f, -0.09f), new(-0.04f, -0.02f));
                Disc(ink, 0.02f, -0.02f, 0.075f);
                Disc(Palette.White, 0.05f, 0f, 0.014f);
                break;
        }

        void Disc(Color color, float x, float y, float radius) => m.Paint(color, Finish.Airy).Disc(Stroke(x, y), Vector3.UnitZ, radius, 9);

        void Sheet(Color color, float x, float y, float width, float height) => m.Paint(color, Finish.Airy).Sheet(Stroke(x, y), Vector3.UnitX * width, Vector3.UnitY * height);

        void Triangle(Color color, Vector2 top, Vector2 left, Vector2 right)
        {
            // Stroke is called just once here, as a call for each corner would put the three at
            // different depths and tilt the triangle.
            var (draft, o) = (m.Paint(color, Finish.Airy), Stroke(0f, 0f));
            draft.Triangle(
                draft.Corner(o + new Vector3(top, 0f), Vector3.UnitZ), draft.Corner(o + new Vector3(left, 0f), Vector3.UnitZ),
                draft.Corner(o + new Vector3(right, 0f), Vector3.UnitZ));
        }

        // Each shape lies a little in front of the previous one.
        Vector3 Stroke(float x, float y)
        {
            at.Z += 0.0006f;
            return at + new Vector3(x, y, 0f);
        }
    }
}
