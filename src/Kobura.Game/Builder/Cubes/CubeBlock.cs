/*
 * Turns one block of a CubeGrid, 8 cubes to a side from its lowest corner, into a mesh for drawing
 * and into boxes for collisions. LandMeshes finds the blocks that hold cubes and draws each
 * through a new instance. Draw goes through the six directions: AddFaces picks the uncovered
 * faces, Add splits each into a middle and a rim, and AddCorners appends to the shared lists.
 * Those lists are not cleared, so Draw is for one call per instance. CollisionBoxes doesn't touch
 * them.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Builder;

/// <summary>A block of cubes that are drawn as one mesh.</summary>
internal sealed class CubeBlock(CubeGrid grid, int left, int foot, int back)
{
    public const int SideCubes = 8;

    private const float EdgeMetres = 0.045f;

    /// <summary>
    /// Right × Up gives Normal in each entry, so the one corner order in Add winds all six
    /// directions alike.
    /// </summary>
    private static readonly (Vector3 Normal, Vector3 Right, Vector3 Up)[] Faces =
    [
        (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ), (-Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY),
        (Vector3.UnitY, Vector3.UnitZ, Vector3.UnitX), (-Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ),
        (Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY), (-Vector3.UnitZ, Vector3.UnitY, Vector3.UnitX),
    ];

    private static readonly Vector3[] FrontsByQuarterTurn = [Vector3.UnitZ, Vector3.UnitX, -Vector3.UnitZ, -Vector3.UnitX];

    private readonly List<Vector3> _points = [];
    private readonly List<Vector2> _texCoords = [];
    private readonly List<Vector3> _normals = [];
    private readonly List<Color> _colors = [];
    private readonly List<int> _indices = [];

    /// <summary>
    /// Integer division finds a block's corner: x = 13 gives 13 / 8 * 8 = 8. OfType drops the null
    /// of a block without visible faces.
    /// </summary>
    public static IEnumerable<Mesh> LandMeshes(CubeGrid grid) => grid.All.Select(static c => CubeGrid.PlaceOf(c.Number))
        .Select(static c => (X: c.X / SideCubes * SideCubes, Y: c.Y / SideCubes * SideCubes, Z: c.Z / SideCubes * SideCubes)).Distinct().Select(b => new CubeBlock(grid, b.X, b.Y, b.Z).Draw()).OfType<Mesh>();

    /// <summary>Each part of the mesh faces one way, so that parts that face away aren't drawn.</summary>
    public Mesh? Draw()
    {
        var parts = new MeshPart[Faces.Length];
        for (int i = 0; i < parts.Length; i++)
        {
            int start = _indices.Count;
            AddFaces(Faces[i]);
            parts[i] = new MeshPart(start, _indices.Count - start);
        }

        return _points.Count == 0 ? null : new Mesh([.. _points], [.. _normals], [.. _indices], "cubes")
        {
            Colors = [.. _colors],
            TexCoords = [.. _texCoords],
            Parts = [.. parts.Where(static p => p.Count > 0)],
        };
    }

    /// <summary>
    /// Covers the cubes with boxes that don't overlap: each starts at the first cube not yet
    /// covered and grows along x, then z, then y, within the block. Cubes at (0, 0, 0), (1, 0, 0)
    /// and (0, 0, 1) give a box 2 wide and then a single one, since the row at z = 1 isn't full.
    /// </summary>
    public IEnumerable<(Vector3 Center, Vector3 Size)> CollisionBoxes()
    {
        var done = new HashSet<(int, int, int)>();
        foreach (var (x, y, z) in Places())
        {
            if (!IsFree(x, y, z))
            {
                continue;
            }

            int right = x + 1, ahead = z + 1, top = y + 1;
            while (right < left + SideCubes && IsFree(right, y, z))
            {
                right++;
            }

            while (ahead < back + SideCubes && Row(y, ahead))
            {
                ahead++;
            }

            while (top < foot + SideCubes && Enumerable.Range(z, ahead - z).All(k => Row(top, k)))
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

    /// <summary>
    /// With x fastest and y slowest, a collision box only has to grow towards higher numbers.
    /// </summary>
    private IEnumerable<(int X, int Y, int Z)> Places()
    {
        for (int y = foot; y < foot + SideCubes; y++)
        {
            for (int z = back; z < back + SideCubes; z++)
            {
                for (int x = left; x < left + SideCubes; x++)
                {
                    yield return (x, y, z);
                }
            }
        }
    }

    /// <summary>
    /// The grid gives 0 outside its bounds and also knows the cubes of neighbouring blocks, so
    /// faces appear at the land's edge but not between touching cubes of two blocks.
    /// </summary>
    private void AddFaces((Vector3 Normal, Vector3 Right, Vector3 Up) face)
    {
        var n = face.Normal;

        // The underside of the lowest cubes is never seen.
        var seen = Places().Where(p => grid[p.X, p.Y, p.Z] > 0 && p.Y + n.Y >= 0f && grid[p.X + (int)n.X, p.Y + (int)n.Y, p.Z + (int)n.Z] == 0);

        // The foremost faces come first, so that hidden ones aren't painted.
        foreach (var (x, y, z) in seen.OrderByDescending(p => (p.X * n.X) + (p.Y * n.Y) + (p.Z * n.Z)))
        {
            byte cube = grid[x, y, z];
            // CubeGrid.Set refuses a byte without a kind, so this can't be null. Top also serves
            // for undersides.
            var kind = CubeKind.Of(cube)!;
            var look = n.Y != 0f ? kind.Top : kind.Front is { } picture && n == FrontsByQuarterTurn[CubeKind.TurnOf(cube)] ? picture : kind.Side;
            Add(new Vector3(x, y, z) + new Vector3(0.5f), face, look, look.Color.Vary(CubeGrid.NumberOf(x, y, z), 0.035f));
        }
    }

    private void Add(Vector3 middle, (Vector3 Normal, Vector3 Right, Vector3 Up) face, CubeFace look, Color color)
    {
        Span<Vector2> turns = [new(-1f, -1f), new(1f, -1f), new(1f, 1f), new(-1f, 1f)];
        Span<byte> open = stackalloc byte[4];
        Span<Vector3> outer = stackalloc Vector3[4], inner = stackalloc Vector3[4];
        for (int i = 0; i < 4; i++)
        {
            var (aside, up) = (face.Right * turns[i].X, face.Up * turns[i].Y);
            open[i] = CornerBrightness(middle + face.Normal, aside, up);
            outer[i] = middle + ((aside + up + face.Normal) * 0.5f);
            // An edge of 0.045 puts the inner corners 0.455 from the middle along each axis, and
            // the outer ones 0.5.
            inner[i] = middle + ((((aside + up) * (1f - (2f * EdgeMetres))) + face.Normal) * 0.5f);
        }

        int first = AddCorners(inner, middle, look, face.Normal, color, open);
        _indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);

        var edge = color.Shade(face.Normal.Y > 0f ? 1.09f : 0.93f);
        // The inner corners are added again because colours belong to points and the rim has its
        // own. A face thus takes 12 points and 10 triangles.
        int rim = AddCorners(outer, middle, look, face.Normal, edge, open), hem = AddCorners(inner, middle, look, face.Normal, edge, open);
        for (int i = 0; i < 4; i++)
        {
            int j = (i + 1) % 4;
            _indices.AddRange([rim + i, rim + j, hem + j, rim + i, hem + j, hem + i]);
        }
    }

    private byte CornerBrightness(Vector3 before, Vector3 aside, Vector3 up)
    {
        int near = (IsCube(before + aside) ? 1 : 0) + (IsCube(before + up) ? 1 : 0);
        // Gives 255, 213, 171 or 129 for a count of 0 to 3. Two side cubes count as 3 with or
        // without the diagonal one, since they hide it.
        return (byte)(255 - (42 * (near == 2 ? 3 : near + (IsCube(before + aside + up) ? 1 : 0))));
    }

    /// <summary>
    /// Below the grid counts as solid, so corners at the floor darken as they do against cubes.
    /// </summary>
    private bool IsCube(Vector3 at) => at.Y < 0f || grid[(int)MathF.Floor(at.X), (int)MathF.Floor(at.Y), (int)MathF.Floor(at.Z)] > 0;

    private int AddCorners(ReadOnlySpan<Vector3> points, Vector3 middle, CubeFace look, Vector3 normal, Color color, ReadOnlySpan<byte> open)
    {
        int first = _points.Count;
        // Pictures need axes of their own: Right and Up in Faces differ from side to side, while
        // here down is -Y on all four sides, so that pictures stand upright.
        var right = normal.Y != 0f ? Vector3.UnitX : Vector3.Cross(normal, Vector3.UnitY);
        var down = normal.Y != 0f ? Vector3.UnitZ : -Vector3.UnitY;
        for (int i = 0; i < 4; i++)
        {
            _points.Add(points[i]);
            _texCoords.Add(look.TexCoordOf(new Vector2(Vector3.Dot(points[i] - middle, right) + 0.5f, Vector3.Dot(points[i] - middle, down) + 0.5f)));
            _normals.Add(normal);
            _colors.Add(color with { A = open[i] });
        }

        return first;
    }
}
