/*
 * Bends a row of points into a smooth line and answers questions about it. Survey must run first,
 * as Land does when its heights are first read: Nearest fails on an empty line, and Beside yields
 * nothing. Land uses Nearest to level the ground around the way, and Planting uses Beside to set
 * objects along it.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

/// <summary>A path that winds softly through its points. Across the path the land is level, along it the land may climb.</summary>
internal sealed class Way(float width, params Vector2[] points)
{
    private const int PiecesBetweenPoints = 8;

    private Vector3[] _line = [];

    public float Width { get; } = width;

    public Color Color { get; init; } = Palette.Sand;

    public Finish Finish { get; init; } = Finish.Airy;

    /// <summary>Colour of the stones at the sides; null for none.</summary>
    public Color? EdgeColor { get; init; } = Palette.Stone;

    /// <summary>Where ways cross, the one with the higher number covers the other.</summary>
    public float DrawingOrder { get; init; } = 0.03f;

    /// <summary>Empty before <see cref="Survey"/>.</summary>
    public IReadOnlyList<Vector3> Line => _line;

    internal void Survey(Func<float, float, float> height)
    {
        var feet = Array.ConvertAll(points, p => new Vector3(p.X, height(p.X, p.Y), p.Y));
        var line = new List<Vector3>();
        for (int i = 0; i + 1 < feet.Length; i++)
        {
            // The first and last span have no point beyond them, so their own end point is used
            // twice.
            var (before, after) = (feet[Math.Max(i - 1, 0)], feet[Math.Min(i + 2, feet.Length - 1)]);
            for (int k = 0; k < PiecesBetweenPoints; k++)
            {
                line.Add(Curve(before, feet[i], feet[i + 1], after, (float)k / PiecesBetweenPoints));
            }
        }

        // The pieces of a span stop at 7 / 8, so the last point is added here. Three points give 2
        // * 8 + 1 = 17 line points.
        line.Add(feet[^1]);
        _line = [.. line];
    }

    public Vector3 Nearest(Vector2 at)
    {
        var (best, least) = (_line[0], float.MaxValue);
        for (int i = 0; i + 1 < _line.Length; i++)
        {
            var (a, b) = (Flat(_line[i]), Flat(_line[i + 1]));
            // Distance is measured on the flat map, and t then also gives the height: for a piece
            // from (0, 0) to (10, 0) that climbs from 1 to 2, the point (3, 5) gets t = 0.3 and
            // height 1.3. A piece without length gives NaN, which fails the comparison below.
            float t = Math.Clamp(Vector2.Dot(at - a, b - a) / (b - a).LengthSquared(), 0f, 1f);
            float away = Vector2.DistanceSquared(at, a + ((b - a) * t));
            if (away < least)
            {
                (best, least) = (Vector3.Lerp(_line[i], _line[i + 1], t), away);
            }
        }

        return best;
    }

    /// <summary>
    /// A positive aside lies to the right of the way's direction, a negative one to the left, and
    /// the yaw faces the way. The distance every must be above zero, or the inner loop never ends.
    /// </summary>
    public IEnumerable<(Vector3 At, float Yaw)> Beside(float every, float aside, float first = 3f)
    {
        float until = first;
        for (int i = 0; i + 1 < _line.Length; i++)
        {
            var way = _line[i + 1] - _line[i];
            var right = Vector3.Normalize(new Vector3(way.Z, 0f, -way.X));
            float length = way.Length();
            for (; until < length; until += every)
            {
                yield return (_line[i] + (way * (until / length)) + (right * aside), Angles.FromRotation(Angles.Look(right * -MathF.Sign(aside))).Y);
            }

            // Carries the rest over to the next piece, so that bends don't disturb the spacing.
            // With first 3, every 5 and pieces of 4 m, objects stand at 3, 8 and 13 m.
            until -= length;
        }
    }

    internal static Vector2 Flat(Vector3 at) => new(at.X, at.Z);

    private static Vector3 Curve(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t)
    {
        // A Catmull-Rom curve: it runs from b at t = 0 to c at t = 1, and a and d only shape the
        // direction at the ends, so neighbouring spans join without a kink.
        var curve = 0.5f * ((2f * b) + ((c - a) * t) + (((2f * a) - (5f * b) + (4f * c) - d) * t * t) + (((3f * b) - a - (3f * c) + d) * t * t * t));

        // Heights are interpolated linearly. A curve would dip before each climb.
        return curve with { Y = b.Y + ((c.Y - b.Y) * t) };
    }
}
