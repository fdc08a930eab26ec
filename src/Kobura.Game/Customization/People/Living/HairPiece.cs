using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>Hair by itself: shows a style as soon as it is made.</summary>
public sealed class HairPiece : Component
{
    /// <summary>A key of <see cref="HairStyles"/>.</summary>
    public string Style { get; set; } = Look.DefaultHair;

    protected override void OnWake() => Show();

    protected override void OnFrame(float seconds) => Show();

    private void Show()
    {
        var workshop = World.Get<PeopleWorkshop>();
        var (meshes, light) = (workshop.Hair(Style), workshop.HairLight);
        if (meshes.IsCompletedSuccessfully && light.IsCompletedSuccessfully)
        {
            Enabled = false;
            Object.Add<MeshRenderer>(r =>
            {
                r.Mesh = meshes.Result[0];
                r.Coarser = meshes.Result[1..];
                r.Material = PersonMaterials.Hair(new Look(), light.Result);
            });
        }
    }
}
