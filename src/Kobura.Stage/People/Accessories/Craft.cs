using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>
/// Models something to wear from simple parts, at its place on a modelled body. The ground is at 0 and the top of the hair at 1.45
/// metres; the wearer faces +Z and has the right arm at +X. Wearers choose the colour of dyed parts; painted parts keep their own.
/// </summary>
internal sealed class Craft
{
    private readonly Surface _dyed = new();
    private readonly Surface _painted = new();
    private Surface _current;
    private Color _color = Color.White;

    public Craft() => _current = _dyed;

    /// <summary>Lets the wearer choose the colour of all following parts.</summary>
    /// <param name="shade">Darker below 1.</param>
    public Craft Dye(float shade = 1f)
    {
        (_current, _color) = (_dyed, Color.White.Shade(shade));
        return this;
    }

    public Craft Paint(string color)
    {
        (_current, _color) = (_painted, Color.FromHex(color));
        return this;
    }

    public Craft Ball(Vector3 at, float radius) => Ball(at, new Vector3(radius));

    /// <summary>An ellipsoid; <paramref name="half"/> is half its size, <paramref name="turn"/> its angles in degrees.</summary>
    public Craft Ball(Vector3 at, Vector3 half, Vector3 turn = default, int rows = 8)
    {
        int sides = rows * 3 / 2;
        var ball = new Surface();
        var turned = Angles.ToRotation(turn.X, turn.Y, turn.Z);
        for (int row = 0; row <= rows; row++)
        {
            var (sin, cos) = MathF.SinCos(row * MathF.PI / rows);
            Circle(ball, sides, (s, c) => at + Vector3.Transform(new Vector3(s * sin, cos, c * sin) * half, turned));
        }

        return Close(ball, sides);
    }

    /// <summary>A smooth limb along a path. Wide and Deep are half of its width and depth at a point; 0 makes a round end.</summary>
    /// <param name="front">The direction in which the limb's depth lies.</param>
    public Craft Limb(Vector3 front, params ReadOnlySpan<(Vector3 At, float Wide, float Deep)> path)
    {
        const int Sides = 10;
        int rows = (path.Length - 1) * 4;
        var limb = new Surface();
        for (int row = 0; row <= rows; row++)
        {
            var (at, wide, deep) = On(path, row / 4f);
            var way = On(path, MathF.Min((rows + 0.01f) / 4f, (row / 4f) + 0.05f)).At - On(path, MathF.Max(0f, (row / 4f) - 0.05f)).At;
            var side = Vector3.Normalize(Vector3.Cross(front, way));
            var ahead = Vector3.Normalize(Vector3.Cross(way, side));
            Circle(limb, Sides, (s, c) => at + (side * (s * wide)) + (ahead * (c * deep)));
        }

        return Close(limb, Sides);
    }

    public Craft Limb(Vector3 front, params ReadOnlySpan<(Vector3 At, float Wide)> path)
    {
        var both = new (Vector3, float, float)[path.Length];
        for (int i = 0; i < path.Length; i++)
        {
            both[i] = (path[i].At, path[i].Wide, path[i].Wide);
        }

        return Limb(front, both);
    }

    public Craft Cord(float radius, bool closed, params ReadOnlySpan<Vector3> path)
    {
        Tube.AddTo(_current, path, radius, 8, _color, closed);
        return this;
    }

    public Craft Hoop(Vector3 at, Vector3 axis, float radius, float thick)
    {
        var path = new Vector3[24];
        var side = Vector3.Normalize(Vector3.Cross(axis, MathF.Abs(axis.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY));
        var other = Vector3.Normalize(Vector3.Cross(axis, side));
        for (int i = 0; i < path.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / path.Length);
            path[i] = at + (((side * cos) + (other * sin)) * radius);
        }

        return Cord(thick, true, path);
    }

    /// <param name="steps">Rows of corners between two rings of the loft.</param>
    public Craft Skin(Loft loft, int sides = 28, float steps = 1f)
    {
        loft.AddTo(_current, sides, steps, static (around, along) => new Vector2(around, along), _color);
        return this;
    }

    /// <summary>A feather, leaf or ribbon. Wide is half of its width at a point.</summary>
    public Craft Leaf(Vector3 outside, params ReadOnlySpan<(Vector3 At, float Wide, float Thick)> path)
    {
        var points = new Clump.Point[path.Length];
        for (int i = 0; i < path.Length; i++)
        {
            points[i] = new(path[i].At, outside, path[i].Wide, path[i].Thick);
        }

        Clump.AddTo(_current, points, (path.Length - 1) * 3, static (across, along) => new Vector2(across, along), _color, finer: true);
        return this;
    }

    /// <summary>A thin cloth whose places are given by (u, v) from 0 to 1; seen from outside, u leads to the left and v down.</summary>
    public Craft Sheet(int columns, int rows, Func<float, float, Vector3> place, float thick)
    {
        var sheet = new Surface();
        for (int row = 0; row <= rows; row++)
        {
            for (int column = 0; column <= columns; column++)
            {
                sheet.Corner(place(column / (float)columns, row / (float)rows), Vector3.UnitY, new Vector2(column / (float)columns, row / (float)rows), _color);
            }
        }

        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                int a = (row * (columns + 1)) + column;
                sheet.Quad(a, a + columns + 1, a + columns + 2, a + 1);
            }
        }

        sheet.SmoothNormals();

        // The inside, a little shaded.
        int count = sheet.Positions.Count;
        for (int i = 0; i < count; i++)
        {
            // A picture on the cloth reads the same from both sides.
            var at = sheet.TexCoords[i];
            sheet.Corner(sheet.Positions[i] - (sheet.Normals[i] * thick), -sheet.Normals[i], new Vector2(1f - at.X, at.Y), _color.WithAlpha(0.7f));
        }

        int outside = sheet.Indices.Count;
        for (int i = 0; i < outside; i += 3)
        {
            sheet.Triangle(count + sheet.Indices[i], count + sheet.Indices[i + 2], count + sheet.Indices[i + 1]);
        }

        int[] edge =
        [
            .. Enumerable.Range(0, columns).Select(c => c), .. Enumerable.Range(0, rows).Select(r => (r * (columns + 1)) + columns),
            .. Enumerable.Range(0, columns).Select(c => (rows * (columns + 1)) + columns - c), .. Enumerable.Range(0, rows).Select(r => (rows - r) * (columns + 1)),
        ];
        for (int i = 0; i < edge.Length; i++)
        {
            var (a, b) = (edge[i], edge[(i + 1) % edge.Length]);
            sheet.Quad(a, b, count + b, count + a);
        }

        _current.Add(sheet);
        return this;
    }

    /// <param name="outline">The plate's corners as seen from the front: counterclockwise, with X to the left and Y up.</param>
    public Craft Plate(Vector3 at, Vector3 front, float size, float thick, IReadOnlyList<Vector2> outline)
    {
        front = Vector3.Normalize(front);
        var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, front));
        var up = Vector3.Cross(front, side);
        var plate = new Surface();
        foreach (var (wide, deep) in new[] { (0f, -0.8f), (0.86f, -0.8f), (1f, 0f), (0.86f, 0.8f), (0f, 1f) })
        {
            foreach (var corner in outline)
            {
                plate.Corner(at + (((side * corner.X) + (up * corner.Y)) * (size * wide)) + (front * (thick * deep)), front, default, _color);
            }
        }

        return Close(plate, outline.Count);
    }

    /// <summary>Adds what the function makes for the right side, and its mirror image on the left.</summary>
    public Craft Both(Action<Craft> half)
    {
        var right = new Craft { _color = _color };
        half(right);
        foreach (var (to, from) in new[] { (_dyed, right._dyed), (_painted, right._painted) })
        {
            to.Add(from);
            to.Add(from, Matrix4x4.CreateScale(-1f, 1f, 1f));
        }

        return this;
    }

    public Craft Add(Craft other)
    {
        _dyed.Add(other._dyed);
        _painted.Add(other._painted);
        return this;
    }

    public Craft Mirrored() => Placed(Matrix4x4.CreateScale(-1f, 1f, 1f));

    /// <summary>A copy whose dyed parts have this colour, to be joined with copies in other colours.</summary>
    public Craft Dyed(Color color)
    {
        var other = new Craft();
        other._dyed.Add(_dyed);
        for (int i = 0; i < _dyed.Colors.Count; i++)
        {
            var shade = _dyed.Colors[i];
            other._dyed.Colors[i] = new((byte)(shade.R * color.R / 255), (byte)(shade.G * color.G / 255), (byte)(shade.B * color.B / 255), shade.A);
        }

        other._dyed.Add(_painted);
        return other;
    }

    public Craft Placed(in Matrix4x4 to)
    {
        var other = new Craft();
        other._dyed.Add(_dyed, to);
        other._painted.Add(_painted, to);
        return other;
    }

    public Craft Grow(Vector3 from, float factor)
    {
        foreach (var part in new[] { _dyed, _painted })
        {
            for (int i = 0; i < part.Positions.Count; i++)
            {
                part.Positions[i] = from + ((part.Positions[i] - from) * factor);
            }
        }

        return this;
    }

    /// <summary>Binds all parts that aren't bound yet to the bones that the rule gives for each place.</summary>
    public Craft Bind(Func<Vector3, BoneShare> rule)
    {
        _dyed.Bind(rule);
        _painted.Bind(rule);
        return this;
    }

    /// <summary>A mesh whose first part is dyed and whose second is painted.</summary>
    /// <param name="origin">The place on the body that becomes the mesh's origin.</param>
    public Mesh ToMesh(string name, Vector3 origin)
    {
        var all = new Surface();
        all.Add(_dyed, Matrix4x4.CreateTranslation(-origin));
        int dyed = all.Indices.Count;
        all.Add(_painted, Matrix4x4.CreateTranslation(-origin));
        return all.ToMesh(name, [new(0, dyed), new(dyed, all.Indices.Count - dyed)]);
    }

    /// <summary>The dyed part as meshes with less and less detail.</summary>
    public Mesh[] ToMeshes(string name) => [_dyed.ToMesh(name), .. new[] { 6, 24 }.Select(n => EdgeCollapse.Thin(_dyed, _dyed.TriangleCount / n).ToMesh(name))];

    private static (Vector3 At, float Wide, float Deep) On(ReadOnlySpan<(Vector3 At, float Wide, float Deep)> path, float along)
    {
        int i = Math.Clamp((int)along, 0, path.Length - 2);
        float t = along - i;
        var (before, a, b, after) = (path[Math.Max(0, i - 1)], path[i], path[i + 1], path[Math.Min(path.Length - 1, i + 2)]);
        return (Spline(before.At, a.At, b.At, after.At, t), Soft(a.Wide, b.Wide), Soft(a.Deep, b.Deep));

        float Soft(float from, float to) =>
            to == 0f ? from * MathF.Sqrt(MathF.Max(0f, 1f - (t * t))) : from == 0f ? to * MathF.Sqrt(MathF.Max(0f, 1f - ((1f - t) * (1f - t)))) : from + ((to - from) * t);
    }

    private static Vector3 Spline(Vector3 before, Vector3 a, Vector3 b, Vector3 after, float t) =>
        0.5f * ((2f * a) + ((b - before) * t) + (((2f * before) - (5f * a) + (4f * b) - after) * t * t)
            + (((3f * a) - before - (3f * b) + after) * t * t * t));

    private void Circle(Surface surface, int sides, Func<float, float, Vector3> place)
    {
        for (int i = 0; i < sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
            surface.Corner(place(sin, cos), Vector3.UnitY, default, _color);
        }
    }

    /// <summary>Joins circles of corners into a skin that faces outwards, and adds it.</summary>
    private Craft Close(Surface rows, int sides)
    {
        for (int first = 0; first + (2 * sides) <= rows.Positions.Count; first += sides)
        {
            for (int i = 0; i < sides; i++)
            {
                int next = (i + 1) % sides;
                rows.Face(first + i, first + sides + i, first + sides + next);
                rows.Face(first + i, first + sides + next, first + next);
            }
        }

        _current.Add(rows.SmoothNormals());
        return this;
    }
}
