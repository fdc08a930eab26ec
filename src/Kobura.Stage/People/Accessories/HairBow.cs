/*
 * Models a hair bow around the origin, with loops and tails on both sides and a knot over their
 * meeting point, then moves the whole to its place on the head. Working at the origin makes left
 * and right a plain change of sign.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class HairBow
{
    [Template("accessories/bow")]
    public static void Build(SceneObject it) =>
        it.Add(new WornPiece { Bone = "Head", Model = Model, Material = new Material("bow") { Tint = Color.FromHex("#E4576E"), Outline = 0.004f } });

    private static Mesh Model()
    {
        var bow = new Surface();
        foreach (float side in new[] { 1f, -1f })
        {
            var out_ = Vector3.UnitZ;
            Clump.AddTo(bow,
            [
                new(Vector3.Zero, out_, 0.010f, 0.008f), new(new(0.035f * side, 0.010f, 0.006f), out_, 0.028f, 0.016f),
                new(new(0.072f * side, 0.014f, 0.002f), out_, 0.034f, 0.013f), new(new(0.084f * side, 0.014f, 0f), out_, 0.022f, 0.005f),
            ], 7, static (across, along) => new Vector2(across, along), Color.White, finer: true);
            Clump.AddTo(bow,
            [
                new(Vector3.Zero, out_, 0.009f, 0.005f),
                new(new(0.022f * side, -0.034f, 0f), out_, 0.015f, 0.005f),
                new(new(0.036f * side, -0.070f, -0.004f), out_, 0.020f, 0.003f),
            ], 4, static (across, along) => new Vector2(across, along), Color.FromHex("#E8DCE0"));
        }

        // The rings shrink to nothing at both ends, which closes the knot; its 0.017 half width
        // covers the 0.010 start of the loops.
        var knot = new Loft(
            Ring.Flat(0.020f, 0f, 0f), Ring.Flat(0.015f, 0.013f, 0.012f), Ring.Flat(0f, 0.017f, 0.015f),
            Ring.Flat(-0.015f, 0.013f, 0.012f), Ring.Flat(-0.020f, 0f, 0f));
        knot.AddTo(bow, 10, 1, static (around, along) => new Vector2(around, along), Color.FromHex("#E8DCE0"));
        var placed = new Surface();
        // Rotation comes before translation, so the bow turns about its own knot; swapped, it
        // would swing around the head bone.
        placed.Add(bow, Matrix4x4.CreateFromQuaternion(Angles.ToRotation(-22f, 38f, -16f)) * Matrix4x4.CreateTranslation(new Vector3(0.118f, 0.372f, 0.088f)));
        return placed.ToMesh("bow");
    }
}
