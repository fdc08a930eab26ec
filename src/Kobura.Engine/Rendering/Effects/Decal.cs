using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// A picture that lies on whatever is below its object: a footprint, a spray, a mark on the ground. It clings to what
/// stands still inside its box and looks along the object's down direction; the picture's top points forward.
/// </summary>
public sealed class Decal : Component
{
    private MeshRenderer? _shown;
    private int _version = -1;

    /// <summary>Width, depth to which it reaches, and length in metres.</summary>
    public Vector3 Size { get; set; } = new(1f, 1f, 1f);

    /// <summary>A wall that it lies on as well: what is drawn of walls is often known to the graphics card alone.</summary>
    public BoxCollider? Wall { get; set; }

    public Material Material { get; set; } = new("decal") { Transparent = true };

    /// <summary>Lays it anew, after things below have changed.</summary>
    public void Refresh() => _version = -1;

    protected internal override void OnEnable() => Refresh();

    protected internal override void OnDisable()
    {
        if (_shown is not null)
        {
            _shown.Enabled = false;
        }
    }

    protected internal override void OnLateFrame(float seconds)
    {
        if (_version == Transform.Version)
        {
            return;
        }

        _shown ??= Object.AddChild("Shown").Add<MeshRenderer>(static r => r.CastsShadow = false);
        _shown.Enabled = true;
        _shown.Mesh = DecalCutter.Cut(World, Transform.WorldMatrix, Size, Wall);
        _shown.Material = Material;
        _version = Transform.Version;
    }
}
