using System.Numerics;

namespace Kobura.Engine;

public class MeshRenderer : Component
{
    private const int LeastStillFrames = 300;

    private (Mesh?, int, int) _measuredVersions = (null, 0, -1);
    private Bounds _bounds;
    private float _diagonalMetres;
    private int _seenVersion = -1;
    private long _movedFrame;

    public Mesh? Mesh { get; set; }

    /// <summary>For greater distances, the finest first.</summary>
    public IReadOnlyList<Mesh> CoarserMeshes { get; set; } = [];

    /// <summary>The finest level of detail that is used; 0 is the finest of all.</summary>
    public int FinestLevel { get; set; }

    /// <summary>One for each part of the mesh. The last one is used for all further parts.</summary>
    public List<Material> Materials { get; set; } = [];

    public Material Material
    {
        get => Materials[0];
        set
        {
            if (Materials.Count == 0)
            {
                Materials.Add(value);
            }
            else
            {
                Materials[0] = value;
            }
        }
    }

    public bool CastsShadow { get; set; } = true;

    /// <summary>
    /// Metres from the viewer up to which the thing has a shadow while it moves. For worn things, whose shadow soon merges with
    /// the wearer's.
    /// </summary>
    public float ShadowReach { get; set; } = float.PositiveInfinity;

    /// <summary>Opacity from 0 to 1. At 0 only the shadow is left.</summary>
    public float Opacity { get; set; } = 1f;

    /// <summary>Importance compared to other things of the same size. Things below 1, such as a bracelet, are left out sooner.</summary>
    public float Prominence { get; set; } = 1f;

    public virtual Bounds WorldBounds
    {
        get
        {
            Measure();
            return _bounds;
        }
    }

    internal virtual float DiagonalMetres
    {
        get
        {
            Measure();
            return _diagonalMetres;
        }
    }

    internal float WeightedMetres => DiagonalMetres * Prominence;

    /// <summary>The box in the modelled pose. <see cref="WorldBounds"/> has room for any pose.</summary>
    public virtual Bounds ModelledBounds => WorldBounds;

    /// <summary>
    /// Each change of this value redraws the shadows of all still things. So a thing that has moved, such as a door, counts as still only after some
    /// seconds.
    /// </summary>
    internal virtual bool IsStill
    {
        get
        {
            int version = Transform.Version;
            if (version != _seenVersion)
            {
                // A thing that is seen here for the first time was just placed and is likely to stay.
                _movedFrame = _seenVersion < 0 ? 0 : World.Time.Frame;
                _seenVersion = version;
            }

            return _movedFrame == 0 || World.Time.Frame - _movedFrame > LeastStillFrames;
        }
    }

    internal Mesh? MeshOf(int level) => Math.Min(Math.Max(level, FinestLevel), CoarserMeshes.Count) is > 0 and var coarser ? CoarserMeshes[coarser - 1] : Mesh;

    private void Measure()
    {
        var now = (Mesh, Mesh?.Version ?? 0, Transform.Version);
        if (_measuredVersions == now)
        {
            return;
        }

        _measuredVersions = now;
        var at = Transform.WorldMatrix;
        _bounds = Mesh?.Bounds.Transform(at) ?? new Bounds(at.Translation, at.Translation);
        var size = Mesh?.Bounds.Size ?? Vector3.Zero;
        _diagonalMetres = MathF.Sqrt((Across(at.M11, at.M12, at.M13) * size.X * size.X) + (Across(at.M21, at.M22, at.M23) * size.Y * size.Y)
            + (Across(at.M31, at.M32, at.M33) * size.Z * size.Z));

        static float Across(float x, float y, float z) => (x * x) + (y * y) + (z * z);
    }
}
