/*
 * Sweeps a tube over the head in an arc slightly longer than a half circle, worn on the Head bone.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class HairBand
{
    [Template("accessories/hairband")]
    public static void Build(SceneObject it) =>
        it.Add(new WornPiece { Bone = "Head", Model = Model, Material = new Material("hairband") { Tint = Color.FromHex("#E9EDF5"), Outline = 0.003f } });

    private static Mesh Model()
    {
        var band = new Surface();
        var path = new Vector3[25];
        for (int i = 0; i < path.Length; i++)
        {
            float turn = MathF.PI * ((i * 1.2f / (path.Length - 1f)) - 0.1f);
            var (sin, cos) = MathF.SinCos(turn);
            // Where sin is negative the ends bend inward faster than a circle: at the first turn,
            // -18 degrees, x is 0.81 of full width instead of 0.95.
            path[i] = new Vector3((sin < 0f ? MathF.Sign(cos) * (1f + (sin * 0.6f)) : cos) * 0.199f, 0.235f + (sin * 0.209f), 0.020f);
        }

        Tube.AddTo(band, path, 0.011f, 8, Color.White);
        return band.ToMesh("hairband");
    }
}
