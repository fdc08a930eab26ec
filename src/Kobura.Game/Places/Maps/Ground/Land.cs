/*
 * Holds the ground as a grid of heights, which is computed once, when a height is first needed.
 * Survey gives the ways their lines over the levelled ground, then fits each grid corner to the
 * levels and the ways. GroundAt interpolates between those corners, and IsNatural tells which
 * spots are clear of levels and ways.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

/// <summary>The ground of a map. Its natural shape is levelled for places and ways.</summary>
internal sealed partial class Land
{
    private readonly Lazy<float[]> _heights;
    private readonly int _columns;
    private readonly int _rows;

    public Land(float minX, float minZ, float maxX, float maxZ, float cell = 2f)
    {
        (Min, Max, CellMetres) = (new Vector2(minX, minZ), new Vector2(maxX, maxZ), cell);
        (_columns, _rows) = ((int)((maxX - minX) / cell), (int)((maxZ - minZ) / cell));
        // Lazy, because the constructor runs before the init properties that Survey reads are set.
        // Survey itself must not call At or GroundAt, which would ask for the value while it is
        // being made.
        _heights = new Lazy<float[]>(Survey);
    }

    public Vector2 Min { get; }

    public Vector2 Max { get; }

    public float CellMetres { get; }

    /// <summary>
    /// Called from several threads at once during the survey, so it must not change shared state.
    /// </summary>
    public required Func<float, float, float> NaturalHeight { get; init; }

    /// <summary>Colour by position and surface normal.</summary>
    public required Func<Vector3, Vector3, Color> Colors { get; init; }

    public Finish Finish { get; init; } = Finish.Meadow;

    public IReadOnlyList<Level> Levels { get; init; } = [];

    /// <summary>
    /// The survey writes the line into these objects, so a way that is shared with another land
    /// would take the heights of whichever was surveyed last.
    /// </summary>
    public IReadOnlyList<Way> Ways { get; init; } = [];

    public Vector3 GroundAt(float x, float z)
    {
        // Stopping just short of the last corner keeps i + 1 and j + 1 inside the grid. A point
        // outside the land gets the height of the nearest border.
        float u = Math.Clamp((x - Min.X) / CellMetres, 0f, _columns - 0.001f);
        float v = Math.Clamp((z - Min.Y) / CellMetres, 0f, _rows - 0.001f);
        var (i, j) = ((int)u, (int)v);
        (u, v) = (u - i, v - j);

        // Each cell consists of two triangles, which share the diagonal from (i, j) to (i + 1, j + 1).
        float low = At(i, j);
        float high = At(i + 1, j + 1);
        // With u = 0.75, v = 0.25 and heights of 1 at low, 3 at (i + 1, j) and 2 at high, y is 1 +
        // 1.5 - 0.25 = 2.25.
        float y = u > v ? low + (u * (At(i + 1, j) - low)) + (v * (high - At(i + 1, j))) : low + (v * (At(i, j + 1) - low)) + (u * (high - At(i, j + 1)));
        return new Vector3(x, y, z);
    }

    public Vector3 GroundAt(Vector2 at) => GroundAt(at.X, at.Y);

    public bool IsNatural(Vector2 at, float margin = 1f)
    {
        // The ways have no lines before the survey.
        _ = _heights.Value;
        return Levels.All(l => Vector2.Distance(l.Middle, at) > l.Radius + margin)
            && Ways.All(w => Vector2.Distance(Way.Flat(w.Nearest(at)), at) > (w.Width / 2f) + margin);
    }

    private float At(int i, int j) => _heights.Value[(j * (_columns + 1)) + i];

    private float[] Survey()
    {
        foreach (var way in Ways)
        {
            way.Survey(Levelled);
        }

        float[] heights = new float[(_columns + 1) * (_rows + 1)];
        // Each task writes only its own row, so no lock is needed.
        Parallel.For(0, _rows + 1, j =>
        {
            for (int i = 0; i <= _columns; i++)
            {
                var at = Min + (new Vector2(i, j) * CellMetres);
                float y = Levelled(at.X, at.Y);
                foreach (var way in Ways)
                {
                    var near = way.Nearest(at);
                    // Three quarters of a cell are added so that grid corners just outside the way
                    // are level too. For a 2 m way and 2 m cells, the way's height holds up to 2.5
                    // m from its middle and fades out by 6.5 m. Later ways override earlier ones.
                    float away = Vector2.Distance(Way.Flat(near), at) - (way.Width / 2f) - (CellMetres * 0.75f);
                    y = Blend(near.Y, y, away / 4f);
                }

                heights[(j * (_columns + 1)) + i] = y;
            }
        });
        return heights;
    }

    private float Levelled(float x, float z)
    {
        float y = NaturalHeight(x, z);
        foreach (var level in Levels)
        {
            y = Blend(level.Height, y, (Vector2.Distance(level.Middle, new Vector2(x, z)) - level.Radius - (CellMetres * 0.75f)) / level.Slope);
        }

        return y;
    }

    private static float Blend(float from, float to, float t)
    {
        t = Math.Clamp(t, 0f, 1f);
        // A smooth step without a crease at either end: t = 0.25 moves only about 16% of the way.
        return from + ((to - from) * t * t * (3f - (2f * t)));
    }
}
