/*
 * Builds a meadow with hills and a winding path up to a school. DrawLand gives only the ground,
 * and DrawSchool adds the building, trees and tufts as a second model. Both rely on GroundAt for
 * heights and PathX for the path's middle, which keeps the two models aligned though they are
 * drawn separately.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.School;
using Kobura.Game.Places.Town;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Intro;

internal static class SchoolHill
{
    private const int Rows = 36;
    private const int ColumnsPerSide = 10;

    private const float HalfPathWidth = 1.15f;
    private static readonly Vector2 School = new(-57f, 92f);

    /// <summary>
    /// Hills are smooth bumps whose heights add up where they overlap. Width is the distance at
    /// which a hill has fallen to about 37 % of its height.
    /// </summary>
    private static readonly (Vector2 At, float Height, float Width)[] Hills =
    [
        (School, 14f, 30f), (new(58f, 105f), 13f, 34f), (new(6f, 150f), 12f, 42f), (new(-130f, 170f), 25f, 52f),
        (new(120f, 190f), 27f, 50f), (new(30f, 225f), 22f, 45f), (new(-50f, 230f), 25f, 50f),
    ];

    /// <summary>This must be quick, since the very first frame needs it.</summary>
    public static Model DrawLand()
    {
        var m = new Model();
        Meadow(m);
        return m;
    }

    public static Model DrawSchool()
    {
        var m = new Model();
        m.Put(FarSchool.Prop, GroundAt(School.X, School.Y) + new Vector3(0f, 0.4f, 0f), 158f);
        Grove(m);
        // The extra 0.3 m keeps tufts from hanging over the path's edge.
        Ground.Tufts(m, new Vector2(-9f, 5.5f), new Vector2(9f, 18f), 130, 5200, static at => MathF.Abs(at.X - PathX(at.Y)) > HalfPathWidth + 0.3f);
        m.Thing("props/tree-cherry", GroundAt(8.2f, 12f), 30f);
        m.Thing("props/tree-cherry", GroundAt(-14.5f, 16f), 100f);
        return m;
    }

    /// <summary>
    /// Sums the hills, then fades them in by Z: nothing up to 12, half at 27 and everything from 42
    /// on. The school's own hill adds 14 m at its middle and about 5.2 m at a distance of 30 m.
    /// </summary>
    public static Vector3 GroundAt(float x, float z)
    {
        float y = 0f;
        foreach (var (at, height, width) in Hills)
        {
            y += height * MathF.Exp(-Vector2.DistanceSquared(at, new Vector2(x, z)) / (width * width));
        }

        // The ground is flat where people stand.
        return new Vector3(x, y * Math.Clamp((z - 12f) / 30f, 0f, 1f), z);
    }

    /// <summary>
    /// The square bends the path towards the school, and the sine adds a curve that is zero at both
    /// ends. At Z = 22 the path is at about 5.4, at Z = 44 at -14.25, and from Z = 88 it stays at
    /// -57.
    /// </summary>
    private static float PathX(float z)
    {
        float t = Math.Clamp(z / (School.Y - 4f), 0f, 1f);
        return (School.X * t * t) + (9f * MathF.Sin(t * MathF.PI * 2f));
    }

    /// <summary>The path and the meadows share their edges, so that there are no gaps at any distance.</summary>
    private static void Meadow(Model m)
    {
        var draft = m.Paint(Palette.Grass, Finish.Meadow);
        // Column 0 is exactly the path's edge. The exponent crowds columns near the path, where
        // detail shows: at Z = 0, column 5 is about 16 m out and column 10 about 71 m.
        static float Reach(float z, int k) => HalfPathWidth + ((70f + (1.5f * z)) * MathF.Pow(k / (float)ColumnsPerSide, 2.2f));
        Strip(draft, ColumnsPerSide, static (z, k) => PathX(z) - Reach(z, k), Grass);
        Strip(draft, ColumnsPerSide, static (z, k) => PathX(z) + Reach(z, k), Grass);
        // With one column, k is 0 or 1, which gives the left and the right edge. Past the school
        // the strip goes on as grass, since the meadows leave it open.
        Strip(draft, 1, static (z, k) => PathX(z) + (((k * 2) - 1) * HalfPathWidth), static at => at.Z < School.Y ? Palette.Paving : Grass(at));
    }

    private static Color Grass(Vector3 at)
    {
        float tone = 0.5f + (0.5f * MathF.Sin((at.X * 0.09f) + (1.7f * MathF.Sin(at.Z * 0.06f))) * MathF.Cos(at.Z * 0.1f));
        return Color.Lerp(Palette.GrassDeep, Palette.Grass, tone);
    }

    /// <param name="across">Gives the X coordinate for a Z coordinate and the number of a column.</param>
    private static void Strip(Shapes.Draft draft, int columns, Func<float, int, float> across, Func<Vector3, Color> paint)
    {
        int first = draft.CornerCount;
        for (int j = 0; j <= Rows; j++)
        {
            // Rows lie close together near the viewer and far apart in the distance, from Z = -1
            // to 269, with the middle row at about 58. All strips need the same rows for their
            // edges to meet.
            float z = -1f + (270f * MathF.Pow(j / (float)Rows, 2.2f));
            for (int i = 0; i <= columns; i++)
            {
                var at = GroundAt(across(z, i), z);
                var normal = Vector3.Normalize(new Vector3(at.Y - GroundAt(at.X + 1f, z).Y, 1f, at.Y - GroundAt(at.X, z + 1f).Y));
                draft.Corner(at, normal, paint(at));
                if (i > 0 && j > 0)
                {
                    int c = first + (j * (columns + 1)) + i;
                    draft.Quad(c, c - 1, c - columns - 2, c - columns - 1);
                }
            }
        }
    }

    private static void Grove(Model m)
    {
        for (int i = 0; i < 18; i++)
        {
            // The whole-number division puts trees in pairs, one on either side of the path, from
            // Z = 30 to 82.
            float z = 30f + (i / 2 * 6.5f);
            m.Thing("props/far-tree-cherry", GroundAt(PathX(z) + (i % 2 == 0 ? -4.5f : 4.5f), z), i * 61f, 0.9f + (0.2f * Palette.Chance(i)));
        }

        for (int i = 0; i < 60; i++)
        {
            float z = 45f + (150f * Palette.Chance(i + 100));
            float x = (Palette.Chance(i + 300) - 0.5f) * 2.1f * z;
            // Places near the path or the school are skipped, not moved, so fewer than 60 trees
            // may be planted.
            if (MathF.Abs(x - PathX(z)) > 9f && Vector2.Distance(new Vector2(x, z), School) > 24f)
            {
                Trees.PlantFar(m, GroundAt(x, z), 1.1f + (0.8f * Palette.Chance(i + 500)), i);
            }
        }
    }
}
