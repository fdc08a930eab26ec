using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Triangles in memory. The corners of a triangle are listed so that <c>Cross(b - a, c - a)</c> points outwards. Share one mesh between all things
/// that look alike. Treat the arrays as fixed once the mesh has been shown; after a change call <see cref="Changed"/>.
/// </summary>
public sealed class Mesh
{
    private readonly Lock _laying = new();
    private MeshLayout? _layout;
    private Vector2[]? _texCoords;
    private Color[]? _colors;
    private byte[]? _boneIndices;
    private float[]? _boneWeights;

    public Mesh(Vector3[] positions, Vector3[] normals, int[] indices, string name = "")
    {
        Positions = positions;
        Normals = normals;
        Indices = indices;
        Name = name;
        Parts = [new MeshPart(0, indices.Length)];
        Bounds = Bounds.Of(positions);
    }

    public string Name { get; init; }

    public Vector3[] Positions { get; private set; }

    public Vector3[] Normals { get; private set; }

    public Vector2[]? TexCoords { get => _texCoords; init => _texCoords = value; }

    /// <summary>Colour of each corner, multiplied with the material's; its opacity is the soft occlusion (255 is open).</summary>
    public Color[]? Colors { get => _colors; init => _colors = value; }

    /// <summary>Four bones for each corner, as indices in the skeleton.</summary>
    public byte[]? BoneIndices { get => _boneIndices; init => _boneIndices = value; }

    /// <summary>Four weights for each corner that add up to 1.</summary>
    public float[]? BoneWeights { get => _boneWeights; init => _boneWeights = value; }

    public int[] Indices { get; private set; }

    /// <summary>Ranges of triangles, each drawn with its own material.</summary>
    public IReadOnlyList<MeshPart> Parts { get; init; }

    public Bounds Bounds { get; private set; }

    public bool IsSkinned => BoneIndices is not null && BoneWeights is not null;

    /// <summary>
    /// Whether the arrays are emptied once the mesh is prepared for the graphics card, because nothing else needs them.
    /// Always true for a skinned mesh. On other emptied meshes a <see cref="Material.Outline"/> breaks at hard edges.
    /// </summary>
    public bool OnlyShown { get => field || IsSkinned; init; }

    /// <summary>
    /// Whether a simpler mesh for distant viewers is made before the arrays are emptied. For large meshes that are
    /// <see cref="OnlyShown"/>.
    /// </summary>
    public bool IsSeenFromAfar { get; init; }

    public int Version { get; private set; }

    internal object? Device { get; set; }

    internal Task<Mesh>?[]? Far { get; set; }

    /// <summary>Whether small features are left out at a distance, even if the mesh has few triangles.</summary>
    internal bool IsSorted { get; init; }

    /// <summary>The simpler mesh that <see cref="IsSeenFromAfar"/> requests.</summary>
    internal Mesh? FarAhead { get; private set; }

    /// <summary>
    /// Prepares the mesh on this thread, which should be a worker's, so that the window's thread has
    /// less work when it first shows. An <see cref="OnlyShown"/> mesh then takes less memory.
    /// </summary>
    public void Prepare()
    {
        lock (_laying)
        {
            if (Device is null && _layout is null)
            {
                _layout = Lay();
            }

            _layout?.Unpack();
            FarAhead?.Prepare();
        }
    }

    /// <summary>Prepares a mesh that may not show for long, and compresses it until then.</summary>
    public void Pack()
    {
        lock (_laying)
        {
            if (Device is null)
            {
                _layout ??= Lay();
                _layout.Pack();
                FarAhead?.Pack();
            }
        }
    }

    /// <summary>Hands the layout over to the graphics card.</summary>
    internal MeshLayout TakeLayout()
    {
        lock (_laying)
        {
            var layout = _layout?.Version == Version ? _layout : Lay();
            _layout = null;
            layout.Unpack();

            // Store the layout before the arrays are emptied, or a worker could lay out an empty mesh.
            Device ??= layout;
            return layout;
        }
    }

    private MeshLayout Lay()
    {
        var layout = new MeshLayout(this);
        if (OnlyShown)
        {
            FarAhead = IsSeenFromAfar ? FarMeshes.Ahead(this) : null;
            (Positions, Normals, Indices) = ([], [], []);
            (_texCoords, _colors, _boneIndices, _boneWeights) = (null, null, IsSkinned ? [] : null, IsSkinned ? [] : null);
        }

        return layout;
    }

    /// <summary>Must be called after corners were moved.</summary>
    public void Changed()
    {
        Bounds = Bounds.Of(Positions);
        Version++;
    }
}

public readonly record struct MeshPart(int Start, int Count);
