/*
 * Adds the flat parts of the town to a model: lawns, paths, round places and the greenery on them.
 * The heights are layered so that surfaces don't flicker through each other: grass lies at 0,
 * paths at 0.02 and round places at about 0.04, which lets PathBetween run a path's ends under a
 * round place.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Town;

internal static class Ground
{
    private const float GridMetres = 4f;

    public static void Grass(Model m, float minX, float minZ, float maxX, float maxZ, float cell = GridMetres)
    {
        var draft = m.Paint(Palette.Grass, Finish.Meadow);
        // Rounded up, with the corners clamped to the far edge: 10 m with cells of 4 m gives three
        // columns with corners at 0, 4, 8 and 10.
        int columns = (int)MathF.Ceiling((maxX - minX) / cell);
        int rows = (int)MathF.Ceiling((maxZ - minZ) / cell);
        int first = draft.CornerCount;
        for (int j = 0; j <= rows; j++)
        {
            for (int i = 0; i <= columns; i++)
            {
                var at = new Vector3(MathF.Min(minX + (i * cell), maxX), 0f, MathF.Min(minZ + (j * cell), maxZ));
                float tone = 0.5f + (0.5f * MathF.Sin((at.X * 0.11f) + (1.7f * MathF.Sin(at.Z * 0.07f))) * MathF.Cos(at.Z * 0.13f));
                draft.Corner(at, Vector3.UnitY, Maps.Lawn.Tone(Color.Lerp(Palette.GrassDeep, Palette.Grass, tone), at.X, at.Z).Vary((i * 131) + j, 0.02f));
                if (i > 0 && j > 0)
                {
                    // Corners are added row by row, so the same column in the row before is
                    // columns + 1 earlier. A quad needs its three other corners first, hence i and
                    // j above 0.
                    int c = first + (j * (columns + 1)) + i;
                    draft.Quad(c, c - 1, c - columns - 2, c - columns - 1);
                }
            }
        }
    }

    public static void Path(Model m, Vector2 from, Vector2 to, float width, Color? color = null)
    {
        var along = Vector3.Normalize(new Vector3(to.X - from.X, 0f, to.Y - from.Y));
        var right = new Vector3(along.Z, 0f, -along.X);
        float length = Vector2.Distance(from, to);
        var start = new Vector3(from.X, 0.02f, from.Y) - (right * width / 2f);
        m.Paint(color ?? Palette.Paving, FinishOf(color)).FineSheet(start, along * length, right * width, 2f);
        for (int side = 0; side < 2; side++)
        {
            // Side 0 puts the kerb 0.12 m outside the start edge, side 1 right after the far edge.
            // Its top is at 0.05, 3 cm above the path.
            m.Paint(Palette.Stone, Finish.Airy)
                .Plate(start + (right * (side * (width + 0.12f) - 0.12f)) - (Vector3.UnitY * 0.04f), along * length, right * 0.12f, Vector3.UnitY * 0.07f);
        }
    }

    public static void PathBetween(Model m, Vector2 from, float fromRadius, Vector2 to, float toRadius, float width, Color? color = null)
    {
        // The path's corners must lie within the round places.
        var way = Vector2.Normalize(to - from);
        // The corners of an end lie on the circle at √(radius² - (width / 2)²) from the middle;
        // radius 5 and width 6 give 4, less 0.25 to be inside. The radius must be at least half
        // the width, except that one below 0.1 counts as a plain point.
        float Inwards(float radius) => radius < 0.1f ? 0f : MathF.Sqrt((radius * radius) - (width * width / 4f)) - 0.25f;
        Path(m, from + (way * Inwards(fromRadius)), to - (way * Inwards(toRadius)), width, color);
    }

    public static void Round(Model m, Vector2 middle, float radius, Color? color = null)
    {
        var at = new Vector3(middle.X, 0.03f, middle.Y);
        m.Paint(Palette.Stone, Finish.Airy).Lathe(at, [new(radius, 0f), new(radius - 0.3f, 0.012f)], 36);

        // Several rings keep the soft shadow of a bench from spreading to the middle.
        float inner = radius - 0.3f;
        m.Paint(color ?? Palette.Paving, FinishOf(color))
            .Lathe(at, [new(inner, 0.012f), new(inner * 0.8f, 0.012f), new(inner * 0.55f, 0.012f), new(inner * 0.3f, 0.012f), new(0f, 0.012f)], 36);
    }

    private static Finish FinishOf(Color? color) => color == Palette.Sand ? Finish.Airy : Finish.Paving;

    public static void Verge(Model m, Vector2 from, Vector2 to, int seed)
    {
        var way = to - from;
        int count = (int)(way.Length() * 2.2f);
        for (int i = 0; i < count; i++)
        {
            // Each tuft gets its own slot of the way, so they spread evenly yet not regularly; 10
            // m hold 22. A way under about 0.45 m gets none.
            var at = from + (way * ((i + Palette.Chance(seed + i)) / count));
            Flowers.Blades(
                m, new Vector3(at.X, 0f, at.Y), 3, 0.1f + (0.09f * Palette.Chance(seed + i + 70)),
                Color.Lerp(Palette.GrassDeep, Palette.Grass, Palette.Chance(seed + i + 140)), seed + i);
        }
    }

    public static void Tufts(Model m, Vector2 min, Vector2 max, int count, int seed, Func<Vector2, bool>? isFree = null)
    {
        for (int i = 0; i < count; i++)
        {
            var at = new Vector3(
                min.X + ((max.X - min.X) * Palette.Chance(seed + (i * 2))), 0f, min.Y + ((max.Y - min.Y) * Palette.Chance(seed + (i * 2) + 1)));
            // Without a test each spot counts as free. A refused spot isn't replaced, so count is
            // an upper limit.
            if (isFree?.Invoke(new Vector2(at.X, at.Z)) == false)
            {
                continue;
            }

            if (i % 4 == 0)
            {
                Flowers.Scatter(m, at, 0.5f, 0.5f, 5, seed + i);
                continue;
            }

            Flowers.Blades(m, at, 6, 0.2f + (0.1f * Palette.Chance(seed + i)), Color.Lerp(Palette.GrassDeep, Palette.LeafLight, Palette.Chance(seed + i + 9)), seed + i);
        }
    }
}
