/*
 * Builds two opposite light beams that turn together around a lamp and are shown at night. The
 * condition sits on the parent object and names the child with the mesh as what it shows.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Places.Maps;

internal static class LightBeam
{
    private const float BeamLength = 420f, BeamDrop = 55f;

    private static readonly Material Light = new("beam") { Shading = Shading.Unlit, Transparent = true, Tint = Color.FromHex("#FFF3C82E") };

    private static readonly Lazy<Mesh> Beams = new(static () => Shapes.Of(
        static d =>
        {
            foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
            {
                // The beam starts 1 to the side of the lamp, ends 420 out and 55 lower, and widens
                // from 0.3 to 14.
                d.Rod(new Vector3(0f, 0f, side), new Vector3(0f, -BeamDrop, side * BeamLength), 0.3f, 16, 14f);
            }
        },
        "beams"));

    public static void AddTo(Scene scene, Vector3 lamp)
    {
        var home = scene.Add("LightBeam", lamp);
        var beams = home.AddChild("Beams");
        beams.Add<MeshRenderer>(static r => (r.Mesh, r.Material, r.CastsShadow) = (Beams.Value, Light, false));
        beams.Add<Spins>(static s => s.DegreesPerSecond = 24f);
        home.Add<ShownWhen>(s => (s.Shown, s.Condition) = (beams, () => scene.World.Get<Atmosphere>().Night > 0.5f));
    }
}
