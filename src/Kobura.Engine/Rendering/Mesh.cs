using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Triangles in memory. The corners of a triangle are listed so that <c>Cross(b - a, c - a)</c> points outwards.
/// Share one mesh between all things that look alike. Treat the arrays as fixed once the mesh has been shown;
/// after a change call <see cref="Changed"/>.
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

    /// <summary>Four bones for each corner, as numbers in the skeleton.</summary>
    public byte[]? BoneIndices { get => _boneIndices; init => _boneIndices = value; }

    /// <summary>Four weights for each corner that add up to 1.</summary>
    public float[]? BoneWeights { get => _boneWeights; init => _boneWeights = value; }

    public int[] Indices { get; private set; }

    /// <summary>Ranges of triangles, each drawn with its own material.</summary>
    public IReadOnlyList<MeshPart> Parts { get; init; }

    public Bounds Bounds { get; private set; }

    public bool IsSkinned => BoneIndices is not null && BoneWeights is not null;

    /// <summary>
    /// Nobody reads its arrays once it shows, so they are empty from then on: the graphics card has them. Always so with a mesh
    /// that bends. No <see cref="Material.Outline"/> goes round the hard edges of such a mesh.
    /// </summary>
    public bool OnlyShown { get => field || IsSkinned; init; }

    /// <summary>For a large one that is <see cref="OnlyShown"/>: a simpler one for far viewers is made of it before its arrays are empty.</summary>
    public bool IsSeenFromAfar { get; init; }

    public int Version { get; private set; }

    internal object? Device { get; set; }

    /// <summary>Simpler ones that <see cref="FarMeshes"/> has made of it.</summary>
    internal Task<Mesh>?[]? Far { get; set; }

    /// <summary>Whether its small features are left out from afar, however few triangles it has.</summary>
    internal bool IsSorted { get; init; }

    /// <summary>The one that <see cref="IsSeenFromAfar"/> asks for.</summary>
    internal Mesh? FarAhead { get; private set; }

    /// <summary>
    /// Does on a worker what the window's thread would otherwise do when the mesh first shows. One that is only shown takes less
    /// memory from then on.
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

    /// <summary>Does the same for a mesh that may not show for long, and lets it take still less memory until then.</summary>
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

    /// <summary>The mesh as the graphics card keeps it from now on.</summary>
    internal MeshLayout TakeLayout()
    {
        lock (_laying)
        {
            var layout = _layout?.Version == Version ? _layout : Lay();
            _layout = null;
            layout.Unpack();

            // While the card still takes it, a worker would lay out what has no corners any more.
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

    /// <summary>Tells that corners were moved.</summary>
    public void Changed()
    {
        Bounds = Bounds.Of(Positions);
        Version++;
    }
}

/// <summary>A range of a mesh's indices.</summary>
public readonly record struct MeshPart(int Start, int Count);
