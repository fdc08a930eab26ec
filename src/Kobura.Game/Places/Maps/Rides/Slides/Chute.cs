/*
 * Turns a few points into a smooth half-open trough that can be drawn and ridden. The constructor
 * samples a curve through the points and adds up the distances along it. At looks up a place by
 * metres from the top, and SkinPoint moves from that lowest line up the curved wall. Drawing uses
 * the same SkinPoint as riders do, so a change there moves both the surface and the people on it.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal sealed class Chute
{
    public const float Radius = 0.62f;

    private const int PiecesPerSpan = 10;

    private const float RimDegrees = 78f;

    private readonly Vector3[] _points;
    private readonly float[] _distances;

    /// <summary>
    /// Needs at least two points, since At works on a piece between two samples. Four points make 3
    /// spans of 10 samples plus the end, 31 in all.
    /// </summary>
    public Chute(params ReadOnlySpan<Vector3> through)
    {
        var all = new List<Vector3>();
        for (int i = 0; i < through.Length - 1; i++)
        {
            // The first and last points stand in for their missing neighbours at the ends.
            var (before, from, to, after) = (through[Math.Max(0, i - 1)], through[i], through[i + 1], through[Math.Min(through.Length - 1, i + 2)]);
            for (int k = 0; k < PiecesPerSpan; k++)
            {
                all.Add(Curve(before, from, to, after, k / (float)PiecesPerSpan));
            }
        }

        // Each span stops at nine tenths, because the next one begins with its end point; the very
        // last point has to be added here.
        _points = [.. all, through[^1]];
        _distances = new float[_points.Length];
        for (int i = 1; i < _points.Length; i++)
        {
            _distances[i] = _distances[i - 1] + Vector3.Distance(_points[i - 1], _points[i]);
        }
    }

    public float Length => _distances[^1];

    public Vector3 Top => _points[0];

    /// <summary>The lowest point of the trough at a distance from the top in metres, and the direction of the slide there.</summary>
    public (Vector3 At, Vector3 Way) At(float far)
    {
        // Finds the last sample not beyond the distance. With distances 0, 1 and 3, a far of 2
        // gives piece 1 and part 0.5. Values before the top or past the end are held to the end
        // points.
        int i = Math.Clamp(Array.FindLastIndex(_distances, l => l <= far), 0, _points.Length - 2);
        float part = Math.Clamp((far - _distances[i]) / (_distances[i + 1] - _distances[i]), 0f, 1f);
        return (Vector3.Lerp(_points[i], _points[i + 1], part), Vector3.Normalize(Vector3.Lerp(Way(i), Way(i + 1), part)));
    }

    public void Draw(Model m, Color inside, Color rim)
    {
        var (inner, outer) = (m.Paint(inside), m.Paint(inside.Shade(0.8f)));
        const int Sides = 8;
        for (int i = 0; i < _points.Length - 1; i++)
        {
            for (int k = 0; k < Sides; k++)
            {
                var (a, b, c, d) = (Corner(i, k), Corner(i, k + 1), Corner(i + 1, k + 1), Corner(i + 1, k));
                var up = Vector3.Normalize(Vector3.Cross(d.At - a.At, b.At - a.At));
                // Whole-number division gives the ten pieces of a span the same shade.
                inner.Color = inside.Vary(i / PiecesPerSpan, 0.05f);
                inner.Quad(inner.Corner(a.At, up), inner.Corner(b.At, up), inner.Corner(c.At, up), inner.Corner(d.At, up));
                // The outer skin lies 0.05 further out and takes its corners in the opposite
                // order, so that it faces away from the trough.
                outer.Quad(Under(a), Under(d), Under(c), Under(b));

                int Under((Vector3 At, Vector3 Out) corner) => outer.Corner(corner.At + (corner.Out * 0.05f), -up);
            }

            m.Rod(rim, Corner(i, 0).At, Corner(i + 1, 0).At, 0.06f, 6).Rod(rim, Corner(i, Sides).At, Corner(i + 1, Sides).At, 0.06f, 6);
            // Without solids at the top, players can step into the swimming ring that lies there.
            if (i >= PiecesPerSpan && i % 2 == 0)
            {
                // A solid covers two pieces, which is why odd pieces are skipped; the extra 0.05
                // of length makes neighbours overlap.
                var (from, to) = (_points[i], _points[Math.Min(i + 2, _points.Length - 1)]);
                m.Solids.Add(new Solid(
                    ((from + to) / 2f) + new Vector3(0f, Radius * 0.4f, 0f),
                    new Vector3(Radius * 2f, Radius * 0.8f, Vector3.Distance(from, to) + 0.05f), Angles.Look(to - from)));
            }

            // Puts a post at the middle sample of a span where the slide is higher than 1.
            if (i % PiecesPerSpan == PiecesPerSpan / 2 && _points[i].Y > 1f)
            {
                m.Rod(Palette.White, _points[i] with { Y = 0f }, _points[i] - new Vector3(0f, 0.08f, 0f), 0.09f, 8);
            }
        }

        (Vector3 At, Vector3 Out) Corner(int place, int side)
        {
            // Sides 0, 4 and 8 give -78, 0 and 78 degrees.
            float angle = (((2f * side / Sides) - 1f) * RimDegrees) / 180f * MathF.PI;
            return SkinPoint(_points[place], Way(place), angle);
        }
    }

    /// <summary>The point of the trough's surface at an angle in radians from its lowest line, and the outward direction there.</summary>
    public static (Vector3 At, Vector3 Out) SkinPoint(Vector3 lowest, Vector3 way, float angle)
    {
        // The way must have length 1 and must not be vertical, or there is no sideways direction.
        // At angle 0 the outward direction is straight down, the two radius terms cancel, and the
        // result is the lowest point itself.
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, way));
        var up = Vector3.Cross(way, right);
        var (sin, cos) = MathF.SinCos(angle);
        var out_ = (right * sin) - (up * cos);
        return (lowest + (up * Radius) + (out_ * Radius), out_);
    }

    /// <summary>
    /// Takes the direction between both neighbours, so it changes gradually from piece to piece; at
    /// the ends it uses the one neighbour there is.
    /// </summary>
    private Vector3 Way(int i) => Vector3.Normalize(_points[Math.Min(i + 1, _points.Length - 1)] - _points[Math.Max(i - 1, 0)]);

    /// <summary>
    /// A Catmull-Rom curve: it gives from at t = 0 and to at t = 1, and spans meet without a kink.
    /// </summary>
    private static Vector3 Curve(Vector3 before, Vector3 from, Vector3 to, Vector3 after, float t) => 0.5f * (
        (2f * from) + ((to - before) * t) + (((2f * before) - (5f * from) + (4f * to) - after) * t * t) + (((3f * from) - before - (3f * to) + after) * t * t * t));
}
