using System.Numerics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>Reduces the triangles of a surface by joining corners, first those that change it least.</summary>
public static class EdgeCollapse
{
    /// <summary>
    /// A copy thinned to about <paramref name="triangles"/> triangles, or as far as the shape allows. Remaining corners keep their normal, colour and
    /// texture coordinate. The borders of the surface and of its texture stay unchanged, unless seams are joined.
    /// </summary>
    /// <param name="joinsSeams">
    /// Whether corners at the same place count as one, whatever their normals and texture coordinates. Hard edges, seams and borders
    /// are then reduced too, which is visible at close range.
    /// </param>
    public static Surface Thin(Surface surface, int triangles, bool joinsSeams = false)
    {
        var positions = surface.Positions.ToArray();
        int[] moved = Enumerable.Range(0, positions.Length).ToArray();
        var seams = joinsSeams ? new Seams(surface) : null;
        int[] faces = seams?.Faces ?? surface.Indices.ToArray();
        var faults = FaultsOf(faces, positions);

        // Greatest colour difference between each corner and a neighbour. Removing a corner on a clear line between two colours would fray the line.
        float[] lines = new float[positions.Length];
        if (joinsSeams)
        {
            HoldBorders(faces, positions, faults);
        }
        else
        {
            FindColorLines(surface, lines);
        }

        var net = new Net(positions);
        var order = new List<(int Stay, int Go, int Sides, float Cost, int Number)>();
        int left = faces.Length / 3;
        while (left > triangles)
        {
            // Each round joins pairs that don't touch each other. Always joining the cheapest pair would be hardly better and far more complicated.
            net.Rebuild(faces);
            order.Clear();
            order.EnsureCapacity(net.Edges.Count);
            foreach (var (a, b, sides) in net.Edges)
            {
                if (net.IsOnBorder(a) && net.IsOnBorder(b) && !(joinsSeams && sides == 1))
                {
                    continue;
                }

                var sum = faults[a] + faults[b];
                var (first, second) = (sum.At(positions[a]), sum.At(positions[b]));
                float length = (positions[a] - positions[b]).LengthSquared();
                bool staysFirst = net.IsOnBorder(a) == net.IsOnBorder(b) ? first <= second : net.IsOnBorder(a);
                var (stay, go) = staysFirst ? (a, b) : (b, a);
                order.Add((stay, go, sides, (staysFirst ? first : second) + (lines[go] * length * length) + (length * 1e-9f), order.Count));
            }

            order.Sort(static (a, b) => a.Cost.CompareTo(b.Cost) is not 0 and var sign ? sign : a.Number.CompareTo(b.Number));
            int joined = 0;
            for (int i = 0; i < order.Count; i++)
            {
                var (stay, go, sides, _, _) = order[i];
                if (left <= triangles || (joined > 0 && i > Math.Max(8, order.Count / 4)))
                {
                    break;
                }

                if (net.IsNearChange(go) || !net.CanJoin(stay, go, sides))
                {
                    continue;
                }

                net.MarkChanged(go);
                moved[go] = stay;
                faults[stay] += faults[go];
                left -= sides;
                joined++;
            }

            if (joined == 0)
            {
                break;
            }

            faces = Move(faces, moved);
            left = faces.Length / 3;
        }

        return Pack(surface, seams?.Part(faces) ?? faces);
    }

    public static Mesh Thin(Mesh mesh, float share, bool joinsSeams = false, int fewest = 0)
    {
        var thin = new Surface();
        var parts = new MeshPart[mesh.Parts.Count];
        for (int i = 0; i < parts.Length; i++)
        {
            int start = thin.Indices.Count;
            thin.Add(Thin(Surface.Of(mesh, mesh.Parts[i]), Math.Max(fewest, (int)(mesh.Parts[i].Count / 3 * share)), joinsSeams));
            parts[i] = new MeshPart(start, thin.Indices.Count - start);
        }

        return thin.ToMesh(mesh.Name, parts);
    }

    private static Fault[] FaultsOf(int[] faces, Vector3[] positions)
    {
        var faults = new Fault[positions.Length];
        for (int i = 0; i < faces.Length; i += 3)
        {
            var plane = Fault.OfPlane(positions[faces[i]], positions[faces[i + 1]], positions[faces[i + 2]]);
            for (int k = 0; k < 3; k++)
            {
                faults[faces[i + k]] += plane;
            }
        }

        return faults;
    }

    private static int[] Move(int[] faces, int[] to)
    {
        int[] kept = new int[faces.Length];
        int count = 0;
        for (int i = 0; i < faces.Length; i += 3)
        {
            var (a, b, c) = (to[faces[i]], to[faces[i + 1]], to[faces[i + 2]]);
            if (a != b && b != c && c != a)
            {
                (kept[count], kept[count + 1], kept[count + 2]) = (a, b, c);
                count += 3;
            }
        }

        return kept[..count];
    }

    /// <summary>Adds planes along the borders, at right angles to the surface, so that moving a corner away from its border costs much.</summary>
    private static void HoldBorders(int[] faces, Vector3[] positions, Fault[] faults)
    {
        var edges = new HashSet<(int, int)>();
        for (int i = 0; i < faces.Length; i++)
        {
            edges.Add((faces[i], faces[Next(i)]));
        }

        for (int i = 0; i < faces.Length; i++)
        {
            var (a, b, c) = (faces[i], faces[Next(i)], faces[Next(Next(i))]);
            if (!edges.Contains((b, a)))
            {
                var along = positions[b] - positions[a];
                var up = Vector3.Cross(along, positions[c] - positions[a]);
                if (up.LengthSquared() > 0f)
                {
                    var plane = Fault.OfPlane(positions[a], positions[b], positions[a] + (Vector3.Normalize(up) * along.Length()));
                    faults[a] += plane;
                    faults[b] += plane;
                }
            }
        }

        static int Next(int i) => i % 3 == 2 ? i - 2 : i + 1;
    }

    private static void FindColorLines(Surface surface, float[] lines)
    {
        for (int i = 0; i < surface.Indices.Count; i++)
        {
            var (a, b) = (surface.Indices[i], surface.Indices[i - (i % 3) + ((i + 1) % 3)]);
            float change = (surface.Colors[a].ToVector() - surface.Colors[b].ToVector()).LengthSquared();
            (lines[a], lines[b]) = (MathF.Max(lines[a], change), MathF.Max(lines[b], change));
        }
    }

    private static Surface Pack(Surface surface, int[] faces)
    {
        var packed = new Surface();
        var places = new Dictionary<int, int>();
        foreach (int i in faces)
        {
            if (!places.TryGetValue(i, out int place))
            {
                places[i] = place = packed.Corner(surface.Positions[i], surface.Normals[i], surface.TexCoords[i], surface.Colors[i]);
                if (surface.Bones.Count > i)
                {
                    packed.Bones.Add(surface.Bones[i]);
                }
            }

            packed.Indices.Add(place);
        }

        return packed;
    }

    /// <summary>
    /// Tells which corners and triangles are neighbours. Its memory is reused in each round, because the game thins out many characters when it
    /// starts for the first time.
    /// </summary>
    private sealed class Net(Vector3[] positions)
    {
        private readonly Dictionary<long, int> _edgeNumbers = [];
        private readonly bool[] _onBorder = new bool[positions.Length];
        private readonly bool[] _changed = new bool[positions.Length];
        private readonly int[] _marks = new int[positions.Length];
        private readonly int[] _starts = new int[positions.Length + 1];
        private int[] _trianglesByCorner = [];
        private int[] _faces = [];
        private int _mark;

        /// <summary>All edges, with the number of triangles at each.</summary>
        public List<(int A, int B, int Sides)> Edges { get; } = [];

        public void Rebuild(int[] faces)
        {
            _faces = faces;
            _edgeNumbers.Clear();
            Edges.Clear();
            Array.Clear(_onBorder);
            Array.Clear(_changed);
            Array.Clear(_starts);
            foreach (int corner in faces)
            {
                _starts[corner]++;
            }

            for (int i = 1; i < _starts.Length; i++)
            {
                _starts[i] += _starts[i - 1];
            }

            _trianglesByCorner = _trianglesByCorner.Length < faces.Length ? new int[faces.Length] : _trianglesByCorner;
            for (int i = faces.Length - 1; i >= 0; i--)
            {
                _trianglesByCorner[--_starts[faces[i]]] = i - (i % 3);
            }

            for (int i = 0; i < faces.Length; i++)
            {
                var (a, b) = (faces[i], faces[i % 3 == 2 ? i - 2 : i + 1]);
                (a, b) = (Math.Min(a, b), Math.Max(a, b));
                ref int number = ref CollectionsMarshal.GetValueRefOrAddDefault(_edgeNumbers, ((long)a * positions.Length) + b, out bool isKnown);
                if (isKnown)
                {
                    Edges[number] = (a, b, Edges[number].Sides + 1);
                    continue;
                }

                number = Edges.Count;
                Edges.Add((a, b, 1));
            }

            foreach (var (a, b, sides) in Edges)
            {
                (_onBorder[a], _onBorder[b]) = (_onBorder[a] || sides == 1, _onBorder[b] || sides == 1);
            }
        }

        public bool IsOnBorder(int corner) => _onBorder[corner];

        public bool IsNearChange(int corner)
        {
            foreach (int f in TrianglesAround(corner))
            {
                if (_changed[_faces[f]] || _changed[_faces[f + 1]] || _changed[_faces[f + 2]])
                {
                    return true;
                }
            }

            return false;
        }

        public void MarkChanged(int corner)
        {
            foreach (int f in TrianglesAround(corner))
            {
                (_changed[_faces[f]], _changed[_faces[f + 1]], _changed[_faces[f + 2]]) = (true, true, true);
            }
        }

        public bool CanJoin(int stay, int go, int sides)
        {
            // Where two solids touch, an edge has more than two triangles, and some of these may coincide.
            if (SharedNeighbours(stay, go) != 2 + (sides > 2 ? OppositeCorners(stay, go) : sides))
            {
                return false; // joining would pinch the surface: besides the two ends only one corner on each side may be shared
            }

            foreach (int f in TrianglesAround(go))
            {
                var (a, b, c) = (_faces[f], _faces[f + 1], _faces[f + 2]);
                if (a == stay || b == stay || c == stay)
                {
                    continue;
                }

                var old = Normal(a, b, c);
                var now = Normal(a == go ? stay : a, b == go ? stay : b, c == go ? stay : c);

                // No triangle may turn by more than about 70 degrees or shrink to a line: it could turn over later.
                if (Vector3.Dot(old, now) <= 0.35f * old.Length() * now.Length())
                {
                    return false;
                }
            }

            return true;
        }

        /// <summary>Counts the corners that share triangles with both given ones, including these two.</summary>
        private int SharedNeighbours(int one, int other)
        {
            _mark++;
            foreach (int f in TrianglesAround(one))
            {
                (_marks[_faces[f]], _marks[_faces[f + 1]], _marks[_faces[f + 2]]) = (_mark, _mark, _mark);
            }

            int count = 0;
            foreach (int f in TrianglesAround(other))
            {
                for (int i = f; i < f + 3; i++)
                {
                    count += _marks[_faces[i]] == _mark ? 1 : 0;
                    _marks[_faces[i]] = 0;
                }
            }

            return count;
        }

        private int OppositeCorners(int one, int other)
        {
            _mark++;
            int count = 0;
            foreach (int f in TrianglesAround(one))
            {
                var (a, b, c) = (_faces[f], _faces[f + 1], _faces[f + 2]);
                if (a == other || b == other || c == other)
                {
                    int third = a + b + c - one - other;
                    count += _marks[third] == _mark ? 0 : 1;
                    _marks[third] = _mark;
                }
            }

            return count;
        }

        private ReadOnlySpan<int> TrianglesAround(int corner) => _trianglesByCorner.AsSpan(_starts[corner].._starts[corner + 1]);

        private Vector3 Normal(int a, int b, int c) => Vector3.Cross(positions[b] - positions[a], positions[c] - positions[a]);
    }

    /// <summary>Joins all corners at the same place into one, and separates them again where the reduced surface has hard edges.</summary>
    private sealed class Seams
    {
        private readonly Surface _surface;
        private readonly ILookup<int, int> _all;

        public Seams(Surface surface)
        {
            _surface = surface;
            var firsts = new Dictionary<Vector3, int>();
            int[] first = new int[surface.Positions.Count];
            for (int i = 0; i < first.Length; i++)
            {
                var place = Vector3.Round(surface.Positions[i] * 20_000f);
                first[i] = firsts.TryGetValue(place, out int known) ? known : firsts[place] = i;
            }

            _all = surface.Indices.Distinct().ToLookup(i => first[i]);
            Faces = Move([.. surface.Indices], first);
        }

        public int[] Faces { get; }

        public int[] Part(int[] faces)
        {
            int[] parted = [.. faces];
            for (int i = 0; i < faces.Length; i++)
            {
                int face = i - (i % 3);
                var (a, b, c) = (_surface.Positions[faces[face]], _surface.Positions[faces[face + 1]], _surface.Positions[faces[face + 2]]);
                var normal = Vector3.Cross(b - a, c - a);
                parted[i] = _all[faces[i]].MaxBy(corner => Vector3.Dot(_surface.Normals[corner], normal));
            }

            return parted;
        }
    }

    /// <summary>Sum of squared distances to the planes of triangles, weighted by their areas, as the ten numbers of a symmetric matrix.</summary>
    private readonly record struct Fault(Vector4 Xx, Vector4 Yy, Vector2 Zz)
    {
        public static Fault OfPlane(Vector3 a, Vector3 b, Vector3 c)
        {
            var n = Vector3.Cross(b - a, c - a);
            float length = n.Length();
            if (length < 1e-12f)
            {
                return default;
            }

            n /= length;
            float d = -Vector3.Dot(n, a);
            return new Fault(
                new Vector4(n.X * n.X, n.X * n.Y, n.X * n.Z, n.X * d) * length,
                new Vector4(n.Y * n.Y, n.Y * n.Z, n.Y * d, n.Z * n.Z) * length,
                new Vector2(n.Z * d, d * d) * length);
        }

        public static Fault operator +(Fault a, Fault b) => new(a.Xx + b.Xx, a.Yy + b.Yy, a.Zz + b.Zz);

        public float At(Vector3 p) => MathF.Max(
            0f,
            (Xx.X * p.X * p.X) + (Yy.X * p.Y * p.Y) + (Yy.W * p.Z * p.Z) + Zz.Y
            + (2f * ((Xx.Y * p.X * p.Y) + (Xx.Z * p.X * p.Z) + (Xx.W * p.X) + (Yy.Y * p.Y * p.Z) + (Yy.Z * p.Y) + (Zz.X * p.Z))));
    }
}
