/*
 * Turns the height grid of a land into a plain mesh and into a coloured model with ways, trodden
 * short cuts and daisies. Draw lays the Net of grid cells first, and reading its heights also
 * gives the ways the lines that the later steps follow. Band widens a line into a strip, Drape
 * splits the strip along the triangles of the grid, and Cut does the clipping. The layers lie only
 * millimetres apart, short cuts lowest, then edges, then way surfaces, so their lifts must keep
 * that order.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal sealed partial class Land
{
    private const float DaisyAreaHalfWidthMetres = 75f;
    /// <summary>
    /// Serves three times: ways whose ends are closer than this get no short cuts, a short cut
    /// leaves its way about this far before the crossing, and it joins the other way about this far
    /// to the side.
    /// </summary>
    private const float ShortCutMetresFromCrossing = 7f;

    public Mesh Surface() => Net(static (_, _) => Color.White).ToMesh("land");

    public Model Draw()
    {
        var m = new Model();
        // Must stay ahead of the ways: Net reads the heights, which triggers the survey, and until
        // then each Way.Line is empty.
        m.Paint(Color.White, Finish).Add(Net((at, up) => Lawn.Tone(Colors(at, up), at.X, at.Z)), Matrix4x4.Identity);

        // Edges come first, so that the surface of a crossing way covers them.
        Way[] ways = [.. Ways.OrderBy(static w => w.DrawingOrder)];
        for (int i = 0; i < ways.Length; i++)
        {
            if (ways[i].EdgeColor is { } edge)
            {
                // Each edge lies 0.4 mm above the one before, so that overlapping edges don't
                // flicker. With up to 20 ways the highest edge, at 0.008 + 19 * 0.0004 = 0.0156,
                // stays below the lowest surface at 0.016.
                Band(m.Paint(edge, Finish.Airy), ways[i].Line, (ways[i].Width / 2f) + 0.16f, 0.008f + (i * 0.0004f));
            }
        }

        for (int i = 0; i < ways.Length; i++)
        {
            Band(m.Paint(ways[i].Color, ways[i].Finish), ways[i].Line, ways[i].Width / 2f, 0.016f + (i * 0.0016f));
        }

        if (Finish == Finish.Meadow)
        {
            DrawShortCuts(m);
            // Limits daisies to a square around the map's origin: land from -200 to 200 gets them
            // from -75 to 75, and smaller land up to its own border.
            Lawn.Daisies(m, Vector2.Max(Min, new Vector2(-DaisyAreaHalfWidthMetres)), Vector2.Min(Max, new Vector2(DaisyAreaHalfWidthMetres)), GrassAt);
        }

        return m;
    }

    private void DrawShortCuts(Model m)
    {
        foreach (var way in Ways.Where(static w => Vector3.Distance(w.Line[0], w.Line[^1]) > ShortCutMetresFromCrossing))
        {
            foreach (var (end, step) in (ReadOnlySpan<(int, int)>)[(0, 1), (way.Line.Count - 1, -1)])
            {
                var corner = Way.Flat(way.Line[end]);
                // An end counts as a crossing if it lies on the surface of another way, that is,
                // within half its width of the centre line. The first such way in the list is
                // taken.
                if (Ways.FirstOrDefault(w => w != way && Vector2.Distance(Way.Flat(w.Nearest(corner)), corner) < w.Width / 2f) is not { } other)
                {
                    continue;
                }

                int far = end;
                // Walks back from the crossing until a point is far enough away or the line ends.
                while (far + step >= 0 && far + step < way.Line.Count && Vector2.Distance(Way.Flat(way.Line[far]), corner) < ShortCutMetresFromCrossing)
                {
                    far += step;
                }

                var from = Way.Flat(way.Line[far]);
                // Swapping the coordinates and negating one gives a right angle to the way. With
                // the corner at (0, 0) and from at (0, 7), aside is (7, 0), so the two short cuts
                // aim at 7 m to either side.
                var aside = Vector2.Normalize(new Vector2(from.Y - corner.Y, corner.X - from.X)) * ShortCutMetresFromCrossing;
                var color = Lawn.Track(Colors(GroundAt(corner), Vector3.UnitY));
                foreach (var side in (ReadOnlySpan<Vector2>)[corner + aside, corner - aside])
                {
                    var to = Way.Flat(other.Nearest(side));
                    // The lift of 0.007 keeps the track under the edges, which start at 0.008, so
                    // the ways cover both its ends.
                    Band(m.Paint(color, Finish), [.. Enumerable.Range(0, 9).Select(i => GroundAt(Bend(from, corner, to, i / 8f)))], 0.3f, 0.007f);
                }
            }
        }

        static Vector2 Bend(Vector2 from, Vector2 corner, Vector2 to, float t)
        {
            // Pulls the curve 40% of the way from the straight line towards the corner. From (0,
            // 7) to (7, 0) around (0, 0), pull is (2.1, 2.1) and the middle of the track is (2.8,
            // 2.8).
            var pull = Vector2.Lerp((from + to) / 2f, corner, 0.4f);
            return Vector2.Lerp(Vector2.Lerp(from, pull, t), Vector2.Lerp(pull, to, t), t);
        }
    }

    /// <summary>Null unless undisturbed grass grows there.</summary>
    private Vector3? GrassAt(Vector2 at)
    {
        var ground = GroundAt(at);
        var color = Colors(ground, Vector3.UnitY);
        // Green must lead red and blue by more than 12, the same limit at which Lawn.Tone starts
        // to tint. Levels aren't checked, so a flat place with green ground counts as grass too.
        return color.G > color.R + 12 && color.G > color.B + 12
            && Ways.All(w => Vector2.Distance(Way.Flat(w.Nearest(at)), at) > (w.Width / 2f) + 0.3f) ? ground : null;
    }

    private Shapes.Draft Net(Func<Vector3, Vector3, Color> paint)
    {
        var draft = new Shapes.Draft();
        for (int j = 0; j <= _rows; j++)
        {
            for (int i = 0; i <= _columns; i++)
            {
                var at = new Vector3(Min.X + (i * CellMetres), At(i, j), Min.Y + (j * CellMetres));
                // The normal comes from the height difference of the neighbours on both sides.
                // With 1 m to the left, 2 m to the right and 2 m cells it is (-1, 4, 0) before
                // scaling, leaning to the lower side. At the border the corner itself replaces the
                // missing neighbour.
                var normal = Vector3.Normalize(new Vector3(
                    At(Math.Max(i - 1, 0), j) - At(Math.Min(i + 1, _columns), j), 2f * CellMetres, At(i, Math.Max(j - 1, 0)) - At(i, Math.Min(j + 1, _rows))));
                draft.Corner(at, normal, paint(at, normal));
                if (i > 0 && j > 0)
                {
                    // Corners are numbered row by row, as in the height array, so the other three
                    // corners of this cell exist already. The first and third corner of the quad
                    // are the ends of the diagonal at which GroundAt splits the cell.
                    int c = (j * (_columns + 1)) + i;
                    draft.Quad(c, c - 1, c - _columns - 2, c - _columns - 1);
                }
            }
        }

        return draft;
    }

    private void Band(Shapes.Draft draft, IReadOnlyList<Vector3> line, float half, float lift)
    {
        var last = (Left: default(Vector2), Right: default(Vector2));
        for (int i = 0; i < line.Count; i++)
        {
            // Takes the direction from the previous to the next point, so that neighbouring pieces
            // share one edge and leave no gap in a bend.
            var along = Vector2.Normalize(Way.Flat(line[Math.Min(i + 1, line.Count - 1)] - line[Math.Max(i - 1, 0)]));
            var aside = new Vector2(along.Y, -along.X) * half;
            var at = Way.Flat(line[i]);
            var now = (Left: at - aside, Right: at + aside);
            if (i > 0)
            {
                Drape(draft, [last.Left, last.Right, now.Right, now.Left], lift);
            }

            if (i == 0 || i == line.Count - 1)
            {
                // Rounds off both ends with a half circle of 13 points, which bulges backwards at
                // the start and forwards at the end.
                Drape(draft, [.. Enumerable.Range(0, 13).Select(k => Bow(k * MathF.PI / 12f))], lift);
            }

            last = now;

            Vector2 Bow(float angle) => at + (aside * MathF.Cos(angle)) + (along * (half * (i == 0 ? -1f : 1f) * MathF.Sin(angle)));
        }
    }

    /// <summary>Cuts a flat convex shape where the ground bends, and lays it on the ground.</summary>
    private void Drape(Shapes.Draft draft, Vector2[] shape, float lift)
    {
        var (low, high) = (shape.Aggregate(Vector2.Min), shape.Aggregate(Vector2.Max));
        // Only cells that the shape may touch are visited. Whatever lies outside the land falls in
        // no cell and is not drawn.
        var (from, to) = (Vector2.Max((low - Min) / CellMetres, Vector2.Zero), Vector2.Min((high - Min) / CellMetres, new Vector2(_columns - 1, _rows - 1)));
        for (int j = (int)from.Y; j <= to.Y; j++)
        {
            for (int i = (int)from.X; i <= to.X; i++)
            {
                var corner = Min + (new Vector2(i, j) * CellMetres);
                var piece = Cut(
                    Cut(Cut(Cut(shape, corner, Vector2.UnitX), corner, Vector2.UnitY), corner + new Vector2(CellMetres), -Vector2.UnitX),
                    corner + new Vector2(CellMetres), -Vector2.UnitY);
                // Within one triangle of a cell the ground is a plane, so a piece cut to it lies
                // exactly parallel to the ground. A piece across the diagonal could sink into a
                // ridge.
                Lay(Cut(piece, corner, new Vector2(1f, -1f)));
                Lay(Cut(piece, corner, new Vector2(-1f, 1f)));
            }
        }

        void Lay(Vector2[] piece)
        {
            float area = 0f;
            for (int i = 0; i < piece.Length; i++)
            {
                var (a, b) = (piece[i], piece[(i + 1) % piece.Length]);
                // Adds up twice the signed area; the sign tells in which direction the corners
                // run.
                area += (a.X * b.Y) - (b.X * a.Y);
            }

            // Drops empty pieces and slivers under 2 square centimetres, which arise where a shape
            // only touches a cell.
            if (MathF.Abs(area) < 0.0004f)
            {
                return;
            }

            int first = draft.CornerCount;
            for (int i = 0; i < piece.Length; i++)
            {
                // The corners must be clockwise as seen from above.
                draft.Corner(GroundAt(area < 0f ? piece[i] : piece[^(i + 1)]) + new Vector3(0f, lift, 0f), Vector3.UnitY);
                if (i > 1)
                {
                    // A fan around the first corner, which works only because the piece is convex:
                    // four corners give (0, 1, 2) and (0, 2, 3).
                    draft.Triangle(first, first + i - 1, first + i);
                }
            }
        }
    }

    /// <summary>The part of a shape on the side of a line to which <paramref name="inwards"/> points.</summary>
    private static Vector2[] Cut(Vector2[] shape, Vector2 place, Vector2 inwards)
    {
        if (shape.All(p => Side(p) >= 0f))
        {
            return shape;
        }

        var left = new List<Vector2>(shape.Length + 1);
        for (int i = 0; i < shape.Length; i++)
        {
            var (a, b) = (shape[i], shape[(i + 1) % shape.Length]);
            var (before, after) = (Side(a), Side(b));
            if (before >= 0f)
            {
                left.Add(a);
            }

            // A corner exactly on the line gives 0 and is kept above, so no second one is added
            // here. For sides 3 and -1 the new corner lies at 3 / 4 of the edge.
            if (before * after < 0f)
            {
                left.Add(Vector2.Lerp(a, b, before / (before - after)));
            }
        }

        return [.. left];

        float Side(Vector2 point) => Vector2.Dot(point - place, inwards);
    }
}
