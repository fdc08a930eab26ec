/*
 * Collects corners in parallel lists and triangles as indices into them, until ToMesh copies
 * everything into arrays. Corner returns the index that Triangle, Face and Quad take, so corners
 * must be added before the triangles that use them. Whole surfaces are merged by the Add overloads
 * and AddSeen, which renumber the incoming indices. Bones may lag behind the other lists, and Bind
 * fills the gap at the end.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// A surface under construction: corners and triangles that tools of this folder add, bend and thin out before <see cref="ToMesh"/>.
/// </summary>
public sealed class Surface
{
    /// <summary>
    /// Entry i of Positions, Normals, TexCoords and Colors describes the same corner, so code that
    /// adds to or removes from one list must do the same to the others.
    /// </summary>
    public List<Vector3> Positions { get; } = [];

    public List<Vector3> Normals { get; } = [];

    public List<Vector2> TexCoords { get; } = [];

    public List<Color> Colors { get; } = [];

    /// <summary>The bones of each corner; empty for rigid things.</summary>
    public List<BoneShare> Bones { get; } = [];

    /// <summary>
    /// Three entries make a triangle. Their order sets the side it faces: the cross product of the
    /// edges from the first corner to the second and third points outwards.
    /// </summary>
    public List<int> Indices { get; } = [];

    public int TriangleCount => Indices.Count / 3;

    /// <summary>Converts a part of a mesh back into a surface. The corners of the other parts are included.</summary>
    public static Surface Of(Mesh mesh, MeshPart part)
    {
        // Copying all corners, even those of other parts, keeps their numbers, so the part's
        // indices can be taken over unchanged.
        var surface = new Surface();
        for (int i = 0; i < mesh.Positions.Length; i++)
        {
            surface.Corner(mesh.Positions[i], mesh.Normals[i], mesh.TexCoords?[i] ?? default, mesh.Colors?[i] ?? Color.White);
            if (mesh is { BoneIndices: { } bones, BoneWeights: { } weights })
            {
                // The mesh holds four bones and four weights for each corner, so corner 3 has
                // entries 12 to 15.
                int at = i * 4;
                surface.Bones.Add(new BoneShare(bones[at], bones[at + 1], bones[at + 2], bones[at + 3], new Vector4(weights.AsSpan(at, 4))));
            }
        }

        surface.Indices.AddRange(mesh.Indices.AsSpan(part.Start, part.Count));
        return surface;
    }

    /// <summary>
    /// Adds no bone. A caller that builds a bound surface adds the BoneShare itself or calls Bind
    /// afterwards.
    /// </summary>
    public int Corner(Vector3 position, Vector3 normal, Vector2 texCoord, Color color)
    {
        Positions.Add(position);
        Normals.Add(normal);
        TexCoords.Add(texCoord);
        Colors.Add(color);
        return Positions.Count - 1;
    }

    public void Triangle(int a, int b, int c)
    {
        Indices.Add(a);
        Indices.Add(b);
        Indices.Add(c);
    }

    /// <summary>Adds a triangle, unless its corners lie on one line.</summary>
    public void Face(int a, int b, int c)
    {
        // The length of the cross product is twice the triangle's area, so anything below roughly
        // 1.6e-8 square units is dropped.
        var (p, q, r) = (Positions[a], Positions[b], Positions[c]);
        if (Vector3.Cross(q - p, r - p).LengthSquared() > 1e-15f)
        {
            Triangle(a, b, c);
        }
    }

    /// <summary>
    /// The corners must follow each other around the edge. The quad is split along the line from a
    /// to c.
    /// </summary>
    public void Quad(int a, int b, int c, int d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    public void Add(Surface other, in Matrix4x4 place)
    {
        int first = Positions.Count;

        // Normals need a matrix of their own when the scale is uneven.
        var leaning = Matrix4x4.Invert(place, out var back) ? Matrix4x4.Transpose(back) : place;
        for (int i = 0; i < other.Positions.Count; i++)
        {
            Positions.Add(Vector3.Transform(other.Positions[i], place));
            Normals.Add(Vector3.Normalize(Vector3.TransformNormal(other.Normals[i], leaning)));
        }

        TexCoords.AddRange(other.TexCoords);
        Colors.AddRange(other.Colors);
        // Bones match their corners only if this surface already had one for each of its own
        // corners, or if other has none.
        Bones.AddRange(other.Bones);
        // A mirroring matrix turns triangles inside out, so b and c change places to keep them
        // facing outwards.
        bool mirrored = place.GetDeterminant() < 0f;
        for (int i = 0; i < other.Indices.Count; i += 3)
        {
            var (a, b, c) = (first + other.Indices[i], first + other.Indices[i + 1], first + other.Indices[i + 2]);
            Triangle(a, mirrored ? c : b, mirrored ? b : c);
        }
    }

    public void Add(Surface other) => Add(other, Matrix4x4.Identity);

    /// <summary>
    /// Keeps a triangle if at least one of its corners is seen, so the border overlaps the hidden
    /// region instead of leaving a gap. Corners that no kept triangle uses are not copied.
    /// </summary>
    public void AddSeen(Surface other, Func<Vector3, bool> isSeen)
    {
        // Maps corner numbers of other to numbers here, so that a corner shared by several
        // triangles is copied once and stays shared.
        var places = new Dictionary<int, int>();
        for (int i = 0; i < other.Indices.Count; i += 3)
        {
            var (a, b, c) = (other.Indices[i], other.Indices[i + 1], other.Indices[i + 2]);
            if (isSeen(other.Positions[a]) || isSeen(other.Positions[b]) || isSeen(other.Positions[c]))
            {
                Triangle(Copy(a), Copy(b), Copy(c));
            }
        }

        int Copy(int corner)
        {
            if (!places.TryGetValue(corner, out int place))
            {
                places[corner] = place = Corner(other.Positions[corner], other.Normals[corner], other.TexCoords[corner], other.Colors[corner]);
                // Skip and Take yield nothing when other has no bones, where an index would throw.
                Bones.AddRange(other.Bones.Skip(corner).Take(1));
            }

            return place;
        }
    }

    /// <summary>Sets the bones of every corner that has none yet.</summary>
    public Surface Bind(Func<Vector3, BoneShare> rule)
    {
        // Starting at the first corner without a bone lets parts follow different rules: add one
        // part, bind it, add the next and bind again.
        for (int i = Bones.Count; i < Positions.Count; i++)
        {
            Bones.Add(rule(Positions[i]));
        }

        return this;
    }

    public Surface SmoothNormals()
    {
        var sums = new Vector3[Positions.Count];
        for (int i = 0; i < Indices.Count; i += 3)
        {
            var (a, b, c) = (Indices[i], Indices[i + 1], Indices[i + 2]);
            // The cross product isn't normalized, so larger triangles weigh more in the sum.
            // Corners at the same place with different numbers are summed apart, which keeps a
            // crease between them.
            var n = Vector3.Cross(Positions[b] - Positions[a], Positions[c] - Positions[a]);
            sums[a] += n;
            sums[b] += n;
            sums[c] += n;
        }

        for (int i = 0; i < sums.Length; i++)
        {
            // Corners without triangles, or whose triangles cancel out, get UnitY instead of NaN.
            Normals[i] = sums[i].LengthSquared() > 1e-20f ? Vector3.Normalize(sums[i]) : Vector3.UnitY;
        }

        return this;
    }

    public Mesh ToMesh(string name = "", IReadOnlyList<MeshPart>? parts = null)
    {
        var mesh = new Mesh([.. Positions], [.. Normals], [.. Indices], name)
        {
            TexCoords = [.. TexCoords],
            Colors = [.. Colors],
            BoneIndices = Bones.Count == 0 ? null : [.. Bones.SelectMany(b => b.Indices)],
            BoneWeights = Bones.Count == 0 ? null : [.. Bones.SelectMany(b => b.Weights)],
            Parts = parts ?? [new MeshPart(0, Indices.Count)],
        };
        return mesh;
    }
}
