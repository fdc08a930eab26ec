using System.Numerics;

namespace Kobura.Engine;

/// <summary>The corners of a triangle are listed so that <c>Cross(b - a, c - a)</c> points outwards.</summary>
public sealed class Mesh
{
    private readonly Lock _layoutLock = new();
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

    /// <summary>One for each corner, multiplied with <see cref="Material.Tint"/>. Opacity usually holds the ambient occlusion; 255 is open.</summary>
    public Color[]? Colors { get => _colors; init => _colors = value; }

    /// <summary>Four for each corner.</summary>
    public byte[]? BoneIndices { get => _boneIndices; init => _boneIndices = value; }

    /// <summary>Four for each corner, which add up to 1.</summary>
    public float[]? BoneWeights { get => _boneWeights; init => _boneWeights = value; }

    public int[] Indices { get; private set; }

    public IReadOnlyList<MeshPart> Parts { get; init; }

    public Bounds Bounds { get; private set; }

    public bool IsSkinned => BoneIndices is not null && BoneWeights is not null;

    /// <summary>
    /// Whether the arrays are emptied once the mesh is prepared for the graphics card. Always true for a skinned mesh. On other emptied meshes a <see
    /// cref="Material.Outline"/> breaks at hard edges.
    /// </summary>
    public bool OnlyShown { get => field || IsSkinned; init; }

    /// <summary>Whether an <see cref="OnlyShown"/> mesh still gets a simpler version for distant viewers. Other meshes get one anyway.</summary>
    public bool IsSeenFromAfar { get; init; }

    public int Version { get; private set; }

    internal object? Device { get; set; }

    internal Task<Mesh>?[]? Far { get; set; }

    /// <summary>Whether small features are left out at a distance, even if the mesh has few triangles.</summary>
    internal bool IsSorted { get; init; }

    internal Mesh? FarAhead { get; private set; }

    /// <summary>Call this on a worker, so that the window's thread has less work when it first shows the mesh.</summary>
    public void Prepare()
    {
        lock (_layoutLock)
        {
            if (Device is null && _layout is null)
            {
                _layout = CreateLayout();
            }

            _layout?.Unpack();
            FarAhead?.Prepare();
        }
    }

    public void Pack()
    {
        lock (_layoutLock)
        {
            if (Device is null)
            {
                _layout ??= CreateLayout();
                _layout.Pack();
                FarAhead?.Pack();
            }
        }
    }

    internal MeshLayout TakeLayout()
    {
        lock (_layoutLock)
        {
            var layout = _layout?.Version == Version ? _layout : CreateLayout();
            _layout = null;
            layout.Unpack();

            // From now on the mesh's arrays may be empty. So workers lay the mesh out only while Device is null.
            Device ??= layout;
            return layout;
        }
    }

    private MeshLayout CreateLayout()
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
