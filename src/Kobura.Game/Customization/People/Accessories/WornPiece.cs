using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>
/// Something that people wear over hair and clothes. Its template "accessories/NAME" adds this and says where it belongs
/// and how it is modelled; <see cref="Worn"/> puts it on somebody.
/// </summary>
public sealed class WornPiece : Component
{
    private MeshRenderer? _shown;

    /// <summary>The bone that carries it, in whose space it is modelled; without one it bends with the whole body.</summary>
    public string? Bone { get; init; }

    /// <summary>Metres that it stands off the back, so that long hair hangs over it.</summary>
    public float Behind { get; init; }

    /// <summary>Whether it covers the crown, so that hair lies flat below it.</summary>
    public bool CoversCrown { get; init; }

    public Material Material { get; init; } = new("worn");

    /// <summary>Makes its mesh, on a worker, once for all who wear it.</summary>
    public Func<Mesh> Model { get; init; } = null!;

    public void Dye(Color color) => (Material.Tint, Material.OutlineColor) = (color, PersonMaterials.Line(color));

    /// <summary>Hangs it on a person's bones.</summary>
    internal void Follow(Skeleton bones)
    {
        Transform.SetParent(Bone is null ? bones.Transform : bones[Bone], keepWorld: false);
        if (_shown is SkinnedMeshRenderer skinned)
        {
            skinned.Skeleton = bones;
        }
    }

    protected override void OnWake()
    {
        _shown = Bone is null ? Object.Add<SkinnedMeshRenderer>() : Object.Add<MeshRenderer>();
        _shown.Material = Material;
        TryShow();
    }

    protected override void OnFrame(float seconds) => TryShow();

    private void TryShow()
    {
        if (World.Get<PeopleWorkshop>().Meshes(Object.Template ?? Object.Name, () => [Model()]) is { IsCompletedSuccessfully: true, Result: var made })
        {
            _shown!.Mesh = made[0];
            Enabled = false;
        }
    }
}
