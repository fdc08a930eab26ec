/*
 * Draws a rug at a place on the floor, in a pattern that follows from its colours and radius. Draw
 * picks one of five patterns, has it drawn around the origin in a model of its own and then moves
 * that model to x and z. The patterns drawn here are stacks of flat shapes, where a higher one
 * hides part of those below, so the small steps in height matter as much as the sizes.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>The colours and the size of a rug select its pattern.</summary>
public static class Rugs
{
    public static void Draw(Model m, float x, float z, float radius, Color color, Color rim)
    {
        var rug = new Model();
        // The same arguments give the same pattern. Colours 200, 100, 50 with a rim green of 80
        // and radius 1.5 give 200 + 300 + 250 + 160 + 15 = 925, so remainder 0 and the wreath. The
        // cast drops fractions, so radius 1.55 also counts as 15.
        switch ((color.R + (color.G * 3) + (color.B * 5) + (rim.G * 2) + (int)(radius * 10f)) % 5)
        {
            case 0:
                Wreath(rug, radius, color, rim);
                break;
            case 1:
                Braid(rug, radius, color, rim);
                break;
            case 2:
                Patchwork(rug, radius, color, rim);
                break;
            case 3:
                Daisy(rug, radius, color, rim);
                break;
            default:
                rug.Put(Furniture.Runner(radius * 1.25f, radius * 1.75f, color, rim), Vector3.Zero, 90f);
                break;
        }

        m.Put(rug, new Vector3(x, 0f, z));
    }

    private static void Wreath(Model m, float radius, Color color, Color rim)
    {
        for (int i = 0; i < 28; i++)
        {
            // These spots reach to 0.97 + 0.075 = 1.045 of the radius. The rim disc above hides
            // their inner parts and leaves a scalloped edge.
            Spot(rim.Shade(0.93f), 0.97f, i / 28f, radius * 0.075f, 0.034f, 8);
        }

        Ring(rim, 1f, 0.038f);
        Ring(color, 0.86f, 0.042f);
        Ring(Color.Lerp(color, rim, 0.45f), 0.8f, 0.046f);
        Ring(color, 0.76f, 0.05f);
        for (int i = 0; i < 16; i++)
        {
            Spot(Color.Lerp(color, rim, i % 2 == 0 ? 0.7f : 0.35f), 0.61f, i / 16f, radius * (i % 2 == 0 ? 0.07f : 0.045f), 0.054f, 10);
        }

        // This disc can share the height 0.054 with the spots around it, since they reach in only
        // to 0.61 - 0.07 = 0.54 and it ends at 0.42.
        Ring(Color.Lerp(color, rim, 0.3f), 0.42f, 0.054f);
        Ring(color.Shade(0.94f), 0.37f, 0.058f);
        for (int i = 0; i < 6; i++)
        {
            Spot(rim, 0.16f, i / 6f, radius * 0.09f, 0.062f, 12);
        }

        Ring(color, 0.08f, 0.066f);

        // Draws a full disc, which looks like a ring once a smaller one covers its middle.
        void Ring(Color tone, float part, float y) => m.Paint(tone, Finish.Airy).Disc(new Vector3(0f, y, 0f), Vector3.UnitY, radius * part, 28);

        void Spot(Color tone, float part, float turn, float size, float y, int sides)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            m.Paint(tone, Finish.Airy).Disc(new Vector3(sin * radius * part, y, cos * radius * part), Vector3.UnitY, size, sides);
        }
    }

    private static void Braid(Model m, float radius, Color color, Color rim)
    {
        const int Rows = 9, Sides = 30;
        for (int row = 0; row < Rows; row++)
        {
            float part = 1f - (row / (float)Rows), y = 0.03f + (row * 0.004f);
            var tone = (row % 3) switch { 0 => color, 1 => rim, _ => Color.Lerp(color, rim, 0.5f) };
            var draft = m.Paint(tone.Vary(row), Finish.Airy);
            int heart = draft.Corner(new Vector3(0f, y, 0f), Vector3.UnitY);
            // There is one corner more than Sides: the last repeats the first position and closes
            // the oval. The triangles count on corners being numbered in the order they are added.
            for (int i = 0; i <= Sides; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
                // The factor for z works out as 0.7 * part, so each row is an oval 0.7 times as
                // deep as it is wide.
                int corner = draft.Corner(new Vector3(cos * radius * part, y, sin * radius * (part - 0.3f + (0.3f * (1f - part)))), Vector3.UnitY);
                if (i > 0)
                {
                    draft.Triangle(heart, corner - 1, corner);
                }
            }
        }
    }

    private static void Patchwork(Model m, float radius, Color color, Color rim)
    {
        const int Columns = 5, Rows = 4;
        float side = radius * 0.32f;
        var rug = new Model();
        rug.Paint(rim.Shade(0.95f), Finish.Airy).Floor(-side * 2.65f, -side * 2.15f, side * 2.65f, side * 2.15f, 0.03f);
        for (int i = 0; i < Columns * Rows; i++)
        {
            // Whole division gives the row, and subtracting 2 and 1.5 centres the grid: patch 7 is
            // in column 2, row 1, at x 0 and z -0.5 * side.
            var at = new Vector3(((i % Columns) - 2f) * side, 0.035f, ((i / Columns) - 1.5f) * side);
            var tone = Color.Lerp(color, i % 3 == 0 ? rim : i % 3 == 1 ? Palette.Cream : color.Shade(0.8f), 0.15f + (0.5f * Palette.Chance(i + 40)));
            // Patches 0.95 of a side wide leave seams of 0.05, where the rim-coloured base shows.
            float half = side * 0.475f;
            rug.Paint(tone, Finish.Airy).Floor(at.X - half, at.Z - half, at.X + half, at.Z + half, at.Y);
            if (i % 4 == 1)
            {
                rug.Paint(rim, Finish.Airy).Disc(at + new Vector3(0f, 0.004f, 0f), Vector3.UnitY, half * 0.5f, 12);
            }
        }

        m.Put(rug, Vector3.Zero, 7f);
    }

    private static void Daisy(Model m, float radius, Color color, Color rim)
    {
        for (int i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9f);
            var at = new Vector3(sin * radius * 0.68f, 0.03f + (0.002f * i), cos * radius * 0.68f);
            m.Paint(rim.Shade(0.95f), Finish.Airy).Disc(at, Vector3.UnitY, radius * 0.32f, 18);
            // Raised by 0.02, the lowest of these discs is at 0.05, above the highest rim disc at
            // 0.046, so no petal's border cuts across a neighbour's middle.
            m.Paint(color, Finish.Airy).Disc(at + new Vector3(0f, 0.02f, 0f), Vector3.UnitY, radius * 0.27f, 18);
        }

        m.Paint(color, Finish.Airy).Disc(new Vector3(0f, 0.07f, 0f), Vector3.UnitY, radius * 0.6f, 28);
        m.Paint(rim, Finish.Airy).Disc(new Vector3(0f, 0.075f, 0f), Vector3.UnitY, radius * 0.3f, 24);
        m.Paint(Color.Lerp(rim, color, 0.3f), Finish.Airy).Disc(new Vector3(0f, 0.08f, 0f), Vector3.UnitY, radius * 0.2f, 20);
    }
}
