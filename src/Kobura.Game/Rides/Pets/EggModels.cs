/*
 * Draws eleven painted eggs, a jagged open shell for each and a nest, and registers them in the
 * catalogue under the paths from Egg, Shell and Nest. AddTo picks two colours and one of three
 * patterns per egg and hands them to the drawing callbacks. Outline gives the egg's profile, and
 * the patterns reach it through OnEgg and Corner, so a change there moves egg and paint together.
 * The open shell has a bowl formula of its own.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

internal static class EggModels
{
    public const string Nest = "eggs/nest";

    private const int TypeCount = 11;

    private static readonly Color[] Shells =
    [
        Palette.Cream, Palette.Blossom, Palette.Sky, Palette.LeafLight, Palette.Mustard, Palette.Coral, Color.FromHex("#C9B6E8"), Palette.Teal, Palette.Sand,
        Palette.Rose, Color.FromHex("#A9AFBF"),
    ];

    /// <summary>
    /// Types count from 1. Numbers outside the range take the nearest end, so 0 gives eggs/1 and 15
    /// gives eggs/11.
    /// </summary>
    public static string Egg(int type) => $"eggs/{Math.Clamp(type, 1, TypeCount)}";

    public static string Shell(int type) => Egg(type) + "/shell";

    [CatalogueFamily("eggs")]
    public static void AddTo(Catalogue catalogue)
    {
        for (int i = 0; i < TypeCount; i++)
        {
            // Shifting by 4 among 11 entries never lands on the egg's own entry. For i = 8 the
            // paint is entry 12 % 11 = 1 and the pattern is 8 % 3 = 2, the small speckles.
            var (main, dots, pattern) = (Shells[i], Shells[(i + 4) % TypeCount], i % 3);
            catalogue.AddThing(Egg(i + 1), m => DrawEgg(m, main, dots, pattern));
            catalogue.AddThing(Shell(i + 1), m => DrawShell(m, main));
        }

        catalogue.AddThing(Nest, static m =>
        {
            for (int i = 0; i < 90; i++)
            {
                // Steps of 2.4 radians, about 137 degrees, scatter successive twigs around the
                // ring, while y climbs from 0.015 to about 0.124.
                float turn = i * 2.4f, far = turn + 0.55f + (0.3f * Palette.Chance(i)), y = 0.015f + (0.11f * i / 90f);
                float wide = 0.2f + (0.05f * i / 90f) + (0.045f * Palette.Chance(i + 100));
                m.Rod(
                    (i % 3 == 0 ? Palette.Sand : i % 3 == 1 ? Palette.WoodLight : Palette.Wood).Vary(i, 0.12f),
                    new(MathF.Sin(turn) * wide, y, MathF.Cos(turn) * wide),
                    new(MathF.Sin(far) * (wide + 0.03f), y + (0.05f * Palette.Chance(i + 200)), MathF.Cos(far) * (wide + 0.03f)), i % 3 == 0 ? 0.007f : 0.012f, 5, 0.006f);
            }

            m.Paint(Palette.Sand).Ball(new Vector3(0f, 0.03f, 0f), new Vector3(0.24f, 0.05f, 0.24f), 2);
        });
    }

    private static void DrawEgg(Model m, Color main, Color paint, int pattern)
    {
        m.Paint(main).Lathe(Vector3.Zero, [.. Enumerable.Range(0, 19).Select(static i => Outline(i / 18f))], 36);
        switch (pattern)
        {
            case 0:
                for (int i = 0; i < 14; i++)
                {
                    Spot(m, paint, i * 2.4f, 0.2f + (i / 20f), 0.026f + (i % 3 * 0.009f));
                }

                break;
            case 1:
                foreach (float belt in (ReadOnlySpan<float>)[0.36f, 0.6f])
                {
                    for (int i = 0; i < 24; i++)
                    {
                        Zig(m, belt > 0.5f ? paint.Shade(1.12f) : paint, i, belt);
                    }
                }

                break;
            default:
                for (int i = 0; i < 46; i++)
                {
                    Spot(m, paint.Vary(i, 0.1f), i * 2.4f, 0.1f + (i / 58f), 0.007f + (0.011f * Palette.Chance(i + 60)));
                }

                break;
        }
    }

    /// <summary>Half the egg's width (X) and the height (Y) at a point between its foot (0) and its tip (1).</summary>
    private static Vector2 Outline(float part)
    {
        var (sin, cos) = MathF.SinCos(part * MathF.PI);
        // The taper falls from 1.12 at the foot to 0.86 at the tip, which makes the egg fuller
        // below. Halfway up the result is about (0.144, 0.2).
        return new(sin * 0.145f * (1.12f - (0.26f * part)), 0.2f - (cos * 0.2f));
    }

    private static Vector3 OnEgg(float angle, float part)
    {
        // Factor that puts the painted pattern just above the shell.
        const float Above = 1.012f;

        var (sin, cos) = MathF.SinCos(angle);
        var at = Outline(part);
        return new(sin * at.X * Above, 0.2f + ((at.Y - 0.2f) * Above), cos * at.X * Above);
    }

    private static int Corner(Shapes.Draft draft, float angle, float part)
    {
        var at = OnEgg(angle, part);
        // The normal is that of an ellipsoid with half axes 0.14 and 0.2, whose squares are the
        // divisors. It leaves out the taper of Outline, so it is approximate.
        return draft.Corner(at, Vector3.Normalize(new Vector3(at.X / 0.0196f, (at.Y - 0.2f) / 0.04f, at.Z / 0.0196f)));
    }

    private static void Spot(Model m, Color color, float angle, float part, float radius)
    {
        const int Sides = 14;
        var draft = m.Paint(color);
        // Turns the radius into an angle and a share of the profile. The floor of 0.03 limits the
        // angle near foot and tip, where the width goes to zero.
        float around = radius / MathF.Max(0.03f, Outline(part).X), along = radius / 0.56f;
        int heart = Corner(draft, angle, part);
        int last = 0;
        // The fifteenth corner repeats the first position and so closes the fan of 14 triangles.
        for (int i = 0; i <= Sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
            int next = Corner(draft, angle + (sin * around), part + (cos * along));
            if (i > 0)
            {
                draft.Triangle(heart, last, next);
            }

            last = next;
        }
    }

    private static void Zig(Model m, Color color, int number, float part)
    {
        const float PieceRadians = MathF.Tau / 24f, ZigzagHeightShare = 0.045f, LineWidthShare = 0.055f;
        var draft = m.Paint(color);
        // Even pieces rise and odd ones fall, so each starts at the height where the one before
        // ended. The belt closes because 24 is even.
        var (a, b) = number % 2 == 0 ? (part, part + ZigzagHeightShare) : (part + ZigzagHeightShare, part);
        for (int i = 0; i < 4; i++)
        {
            // Each piece is halved in both directions. Otherwise the shell would show through.
            var (left, low) = (i % 2 * 0.5f, i / 2 * LineWidthShare / 2f);
            var (from, to) = (a + ((b - a) * left) + low, a + ((b - a) * (left + 0.5f)) + low);
            float start = (number + left) * PieceRadians, end = (number + left + 0.5f) * PieceRadians;
            draft.Quad(Corner(draft, start, from), Corner(draft, end, to), Corner(draft, end, to + (LineWidthShare / 2f)), Corner(draft, start, from + (LineWidthShare / 2f)));
        }
    }

    private static void DrawShell(Model m, Color main)
    {
        const int Teeth = 18;
        // The bowl is drawn twice over the same points: coloured with normals outward, then white
        // with normals turned inward.
        foreach (var (color, side) in (ReadOnlySpan<(Color, float)>)[(main, 1f), (Palette.White, -1f)])
        {
            var shell = m.Paint(color);
            for (int i = 0; i < Teeth; i++)
            {
                for (int row = 0; row < 4; row++)
                {
                    shell.Quad(Corner(i, row), Corner(i + 1, row), Corner(i + 1, row + 1), Corner(i, row + 1));
                }
            }

            int Corner(int tooth, int row)
            {
                // The remainder gives corner 18 the same random part as corner 0, and as 18 is
                // even the tooth height matches too. An odd number of teeth would leave a step in
                // the rim.
                float edge = 0.36f + (tooth % 2 * 0.1f) + (0.05f * Palette.Chance(tooth % Teeth));
                var (sin, cos) = MathF.SinCos(tooth * MathF.Tau / Teeth);
                var (wide, down) = MathF.SinCos(edge * MathF.PI * row / 4f);
                var at = new Vector3(sin * wide * 0.15f, 0.17f - (down * 0.17f), cos * wide * 0.15f);
                return shell.Corner(at, new Vector3(sin * wide, -down, cos * wide) * side);
            }
        }
    }
}
