using System.Numerics;

namespace Kobura.Engine;

/// <summary>A picture on the surfaces below its object, such as a splash of paint. Its top points to the object's front.</summary>
public sealed class Decal : Component
{
    private MeshRenderer? _renderer;
    private int _version = -1;

    public Vector3 Size { get; set; } = new(1f, 1f, 1f);

    /// <summary>
    /// The wall to cover; null if the decal lies on no wall. The decal can't find it, because often only the graphics card has a wall's triangles.
    /// </summary>
    public BoxCollider? Wall { get; set; }

    public Material Material { get; set; } = new("decal") { Transparent = true };

    /// <summary>Must be called after things below the decal have changed.</summary>
    public void Refresh() => _version = -1;

    protected internal override void OnEnable() => Refresh();

    protected internal override void OnDisable()
    {
        if (_renderer is not null)
        {
            _renderer.Enabled = false;
        }
    }

    protected internal override void OnLateFrame(float seconds)
    {
        if (_version == Transform.Version)
        {
            return;
        }

        _renderer ??= Object.AddChild("Shown").Add<MeshRenderer>(static r => r.CastsShadow = false);
        _renderer.Enabled = true;
        _renderer.Mesh = DecalCutter.Cut(World, Transform.WorldMatrix, Size, Wall);
        _renderer.Material = Material;
        _version = Transform.Version;
    }
}
