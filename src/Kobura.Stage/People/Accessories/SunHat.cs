/*
 * Models a brimmed straw-coloured hat with a red band, worn on the head's bone. Both parts are
 * lofts through rings from the local functions, Dome for the rounded crown and At for the rest.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class SunHat
{
    private const float HeadMiddleMetresAboveBone = 0.235f;

    [Template("accessories/hat")]
    public static void Build(SceneObject it) =>
        it.Add(new WornPiece
        {
            Bone = "Head", CoversCrown = true, Model = Model, Material = new Material("hat") { Tint = Color.FromHex("#F3DDA0"), Outline = 0.004f },
        });

    private static Mesh Model()
    {
        // The centre moves back by a tenth of the height gained above 0.30, so the hat leans
        // slightly backwards.
        Ring At(float height, float wide) => new(new Vector3(0f, height, -0.010f - ((height - 0.30f) * 0.10f)), wide, wide * 0.985f, wide);
        Ring Dome(float degrees)
        {
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180f);
            return At(HeadMiddleMetresAboveBone + (0.222f * sin), 0.213f * cos);
        }

        var hat = new Surface();
        // The ring at 90 degrees has practically no width and closes the top; after the rim at
        // 0.296 the rings turn inwards and form the brim's underside.
        new Loft(
            Dome(90f), Dome(80f), Dome(66f), Dome(50f), Dome(34f), Dome(20f), At(0.298f, 0.216f),
            At(0.291f, 0.250f), At(0.283f, 0.292f), At(0.278f, 0.296f), At(0.277f, 0.288f), At(0.285f, 0.205f))
            .AddTo(hat, 32, 1, static (around, along) => new Vector2(around, along), Color.White);
        // The band stands about 0.02 outside the crown at height 0.320, and its last ring tucks in
        // under the hat's surface.
        new Loft(At(0.342f, 0.196f), At(0.341f, 0.2115f), At(0.320f, 0.2165f), At(0.303f, 0.2195f), At(0.300f, 0.205f))
            .AddTo(hat, 32, 1, static (around, along) => new Vector2(around, along), Color.FromHex("#B0524E"));
        return hat.ToMesh("hat");
    }
}
