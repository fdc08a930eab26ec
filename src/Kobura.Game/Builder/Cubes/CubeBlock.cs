using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Building;

namespace Kobura.Game.Builder;

/// <summary>What shows of a part of the cubes, as one mesh with edges that catch the light, and the few boxes that are solid there.</summary>
internal sealed class CubeBlock(CubeGrid grid, int left, int foot, int back)
{
    public const int Size = 8;

    private const float Edge = 0.045f;

    private static readonly (Vector3 Normal, Vector3 Right, Vector3 Up)[] Faces =
    [
        (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ), (-Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY),
        (Vector3.UnitY, Vector3.UnitZ, Vector3.UnitX), (-Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ),
        (Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY), (-Vector3.UnitZ, Vector3.UnitY, Vector3.UnitX),
    ];

    /// <summary>Where the front looks after so many quarter turns.</summary>
    private static readonly Vector3[] Fronts = [Vector3.UnitZ, Vector3.UnitX, -Vector3.UnitZ, -Vector3.UnitX];

    private readonly List<Vector3> _points = [];
    private readonly List<Vector2> _places = [];
    private readonly List<Vector3> _normals = [];
    private readonly List<Color> _colors = [];
    private readonly List<int> _corners = [];

    /// <summary>Null where no cube is.</summary>
    public Mesh? Draw()
    {
        foreach (var (x, y, z) in Places())
        {
            if (grid[x, y, z] is > 0 and var cube)
            {
                var kind = CubeKind.Of(cube)!;
                var front = Fronts[CubeKind.TurnOf(cube)];
                foreach (var face in Faces)
                {
                    // Nobody looks at the floor from below.
                    var (n, at) = (face.Normal, new Vector3(x, y, z));
                    if (y + n.Y >= 0f && grid[x + (int)n.X, y + (int)n.Y, z + (int)n.Z] == 0)
                    {
                        var look = n.Y != 0f ? kind.Top : kind.Front is { } picture && n == front ? picture : kind.Side;
                        Add(at + new Vector3(0.5f), face, look, look.Color.Vary(CubeGrid.NumberOf(x, y, z), 0.035f));
                    }
                }
            }
        }

        return _points.Count == 0 ? null : new Mesh([.. _points], [.. _normals], [.. _corners], "cubes") { Colors = [.. _colors], TexCoords = [.. _places] };
    }

    /// <summary>As few boxes as reach.</summary>
    public IEnumerable<(Vector3 Center, Vector3 Size)> Solids()
    {
        var done = new HashSet<(int, int, int)>();
        foreach (var (x, y, z) in Places())
        {
            if (!IsFree(x, y, z))
            {
                continue;
            }

            int right = x + 1, ahead = z + 1, top = y + 1;
            while (right < left + Size && IsFree(right, y, z))
            {
                right++;
            }

            while (ahead < back + Size && Row(y, ahead))
            {
                ahead++;
            }

            while (top < foot + Size && Enumerable.Range(z, ahead - z).All(k => Row(top, k)))
            {
                top++;
            }

            for (int i = x; i < right; i++)
            {
                for (int j = y; j < top; j++)
                {
                    for (int k = z; k < ahead; k++)
                    {
                        done.Add((i, j, k));
                    }
                }
            }

            var size = new Vector3(right - x, top - y, ahead - z);
            yield return (new Vector3(x, y, z) + (size / 2f), size);

            bool Row(int high, int k) => Enumerable.Range(x, right - x).All(i => IsFree(i, high, k));
        }

        bool IsFree(int x, int y, int z) => grid[x, y, z] > 0 && !done.Contains((x, y, z));
    }

    private IEnumerable<(int X, int Y, int Z)> Places()
    {
        for (int y = foot; y < foot + Size; y++)
        {
            for (int z = back; z < back + Size; z++)
            {
                for (int x = left; x < left + Size; x++)
                {
                    yield return (x, y, z);
                }
            }
        }
    }

    private void Add(Vector3 middle, (Vector3 Normal, Vector3 Right, Vector3 Up) face, CubeFace look, Color color)
    {
        Span<Vector2> turns = [new(-1f, -1f), new(1f, -1f), new(1f, 1f), new(-1f, 1f)];
        Span<byte> open = stackalloc byte[4];
        for (int i = 0; i < 4; i++)
        {
            open[i] = Openness(middle + face.Normal, face.Right * turns[i].X, face.Up * turns[i].Y);
        }

        Span<Vector3> outer = stackalloc Vector3[4], inner = stackalloc Vector3[4];
        for (int i = 0; i < 4; i++)
        {
            outer[i] = middle + (((face.Right * turns[i].X) + (face.Up * turns[i].Y) + face.Normal) * 0.5f);
            inner[i] = middle + (((((face.Right * turns[i].X) + (face.Up * turns[i].Y)) * (1f - (2f * Edge))) + face.Normal) * 0.5f);
        }

        Quad([inner[0], inner[1], inner[2], inner[3]], middle, look, face.Normal, color, [open[0], open[1], open[2], open[3]]);
        for (int i = 0; i < 4; i++)
        {
            int j = (i + 1) % 4;
            Quad([outer[i], outer[j], inner[j], inner[i]], middle, look, face.Normal, color.Shade(face.Normal.Y > 0f ? 1.09f : 0.93f), [open[i], open[j], open[j], open[i]]);
        }
    }

    /// <summary>Corners between other cubes lie in a soft shade.</summary>
    private byte Openness(Vector3 before, Vector3 aside, Vector3 up)
    {
        int near = (IsCube(before + aside) ? 1 : 0) + (IsCube(before + up) ? 1 : 0);
        return (byte)(255 - (42 * (near == 2 ? 3 : near + (IsCube(before + aside + up) ? 1 : 0))));
    }

    private bool IsCube(Vector3 at) => at.Y < 0f || grid[(int)MathF.Floor(at.X), (int)MathF.Floor(at.Y), (int)MathF.Floor(at.Z)] > 0;

    private void Quad(ReadOnlySpan<Vector3> points, Vector3 middle, CubeFace look, Vector3 normal, Color color, ReadOnlySpan<byte> open)
    {
        // Who stands before it sees the picture upright.
        int first = _points.Count;
        var right = normal.Y != 0f ? Vector3.UnitX : Vector3.Cross(normal, Vector3.UnitY);
        var down = normal.Y != 0f ? Vector3.UnitZ : -Vector3.UnitY;
        for (int i = 0; i < 4; i++)
        {
            _points.Add(points[i]);
            _places.Add(look.Place(new Vector2(Vector3.Dot(points[i] - middle, right) + 0.5f, Vector3.Dot(points[i] - middle, down) + 0.5f)));
            _normals.Add(normal);
            _colors.Add(color with { A = open[i] });
        }

        _corners.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
    }
}
