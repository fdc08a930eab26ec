using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>Hair by itself: shows a style as soon as it is made.</summary>
public sealed class HairPiece : Component
{
    private MeshRenderer? _renderer;

    /// <summary>A key of <see cref="HairStyles"/>.</summary>
    public string Style { get; set; } = Look.DefaultHair;

    /// <summary>Shows it in another colour.</summary>
    internal void Show(Material material)
    {
        TryShow();
        _renderer!.Material = material;
    }

    protected override void OnWake() => TryShow();

    protected override void OnFrame(float seconds) => TryShow();

    private void TryShow()
    {
        var workshop = World.Get<PeopleWorkshop>();
        var (meshes, light) = (workshop.Hair(Style), workshop.HairLight);
        if (_renderer is null && meshes.IsCompletedSuccessfully && light.IsCompletedSuccessfully)
        {
            Enabled = false;
            _renderer = Object.Add<MeshRenderer>(r =>
            {
                r.Mesh = meshes.Result[0];
                r.Coarser = meshes.Result[1..];
                r.Material = PersonMaterials.Hair(new Look(), light.Result);
            });
        }
    }
}
