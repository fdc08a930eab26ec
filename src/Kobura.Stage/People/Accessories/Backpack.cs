/*
 * Builds a worn backpack from two lofts and two straps. Build hands Model to the WornPiece as a
 * function and adds BagSway beside it. Model works in whole-body coordinates and only at the end
 * shifts everything so that the chest bone becomes the mesh's origin.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class Backpack
{
    private static readonly Vector3 ChestBone = new(0f, 0.86f, 0f);

    [Template("accessories/backpack")]
    public static void Build(SceneObject it)
    {
        it.Add(new WornPiece
        {
            Bone = "Spine3", Model = Model, BackDepthMetres = 0.085f,
            Material = new Material("backpack") { Tint = Color.FromHex("#C9483F"), Gloss = 0.2f, Outline = 0.004f },
        });
        it.Add<BagSway>();
    }

    private static Mesh Model()
    {
        var (leather, dark) = (Color.White, Color.FromHex("#C8B4B4"));
        var bag = new Surface();
        Ring Box(float height, float side, float depth, float z) => Ring.Flat(height, side, depth, z, 5f);
        // Rings run from top to bottom; the first and last have no size, which closes the ends.
        new Loft(
            Box(0.905f, 0f, 0f, -0.145f), Box(0.902f, 0.070f, 0.030f, -0.145f), Box(0.880f, 0.098f, 0.046f, -0.145f), Box(0.80f, 0.103f, 0.050f, -0.147f),
            Box(0.70f, 0.106f, 0.053f, -0.149f), Box(0.655f, 0.100f, 0.048f, -0.147f), Box(0.648f, 0f, 0f, -0.147f))
            .AddTo(bag, 24, 1, static (around, along) => new Vector2(around, along), leather);
        // Centred at z -0.198, behind the body's -0.149, so this smaller loft stands out as a
        // pocket.
        new Loft(
            Box(0.765f, 0f, 0f, -0.198f), Box(0.762f, 0.060f, 0.012f, -0.198f), Box(0.748f, 0.072f, 0.020f, -0.198f), Box(0.690f, 0.073f, 0.021f, -0.198f),
            Box(0.676f, 0.062f, 0.014f, -0.198f), Box(0.673f, 0f, 0f, -0.198f))
            .AddTo(bag, 16, 1, static (around, along) => new Vector2(around, along), dark);
        foreach (float side in new[] { 1f, -1f })
        {
            // Only X takes the sign, so the straps mirror each other: over the shoulder at 0.972,
            // down the chest, under the arm and back to the bag.
            Tube.AddTo(bag,
            [
                new(0.062f * side, 0.885f, -0.105f), new(0.068f * side, 0.950f, -0.062f), new(0.072f * side, 0.972f, 0f), new(0.074f * side, 0.945f, 0.058f),
                new(0.078f * side, 0.880f, 0.092f), new(0.084f * side, 0.800f, 0.096f), new(0.104f * side, 0.740f, 0.066f), new(0.132f * side, 0.705f, 0f),
                new(0.100f * side, 0.690f, -0.110f),
            ], 0.011f, 6, dark, flat: 0.6f);
        }

        var placed = new Surface();
        // Makes heights relative to the bone: the bag's top at 0.905 ends up at 0.045.
        placed.Add(bag, Matrix4x4.CreateTranslation(-ChestBone));
        return placed.ToMesh("backpack");
    }
}
