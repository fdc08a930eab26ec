/*
 * Builds a shoulder bag whose strap crosses the trunk, for the right hip or, mirrored, for the
 * left. Model binds strap and bag to bones separately before it merges them, since the strap bends
 * with the trunk while the bag moves rigidly with the hips. The left version is flipped as a whole
 * and then bound anew.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class Satchel
{
    [Template("accessories/satchel")]
    public static void Build(SceneObject it) =>
        it.Add(new WornPiece
        {
            Model = static () => Model(mirrored: false),
            Material = new Material("satchel") { Tint = Color.FromHex("#8A5A3C"), Gloss = 0.2f, Outline = 0.004f },
        });

    internal static Mesh Model(bool mirrored)
    {
        var strap = new Surface();
        // Both ends of the strap finish inside the flap, at x = 0.165, so its open ends are
        // hidden.
        Tube.AddTo(strap,
        [
            new(0.165f, 0.610f, -0.045f), new(0.130f, 0.700f, -0.100f), new(0.040f, 0.830f, -0.112f), new(-0.055f, 0.940f, -0.068f), new(-0.070f, 0.972f, 0f),
            new(-0.055f, 0.935f, 0.066f), new(0.035f, 0.830f, 0.106f), new(0.120f, 0.710f, 0.096f), new(0.165f, 0.615f, 0.035f),
        ], 0.011f, 6, Color.White, flat: 0.5f);
        strap.Bind(BodyBones.Trunk);

        var bag = new Surface();
        Ring Box(float height, float side, float depth) => new(new Vector3(0.190f, height, 0f), side, depth, depth, 5f);
        // The zero-sized rings at both ends close the bag's top and bottom.
        new Loft(Box(0.625f, 0f, 0f), Box(0.622f, 0.020f, 0.070f), Box(0.605f, 0.029f, 0.084f), Box(0.510f, 0.031f, 0.087f), Box(0.488f, 0.026f, 0.080f), Box(0.484f, 0f, 0f))
            .AddTo(bag, 20, 1, static (around, along) => new Vector2(around, along), Color.White);
        // The flap is slightly larger than the bag, and its last ring turns back inside the bag's
        // wall, which hides the open edge.
        new Loft(Box(0.629f, 0f, 0f), Box(0.626f, 0.024f, 0.074f), Box(0.606f, 0.034f, 0.088f), Box(0.560f, 0.035f, 0.089f), Box(0.556f, 0.028f, 0.080f))
            .AddTo(bag, 20, 1, static (around, along) => new Vector2(around, along), Color.FromHex("#D8C8C0"));
        bag.Bind(static _ => BoneShare.Of(HumanSkeleton.NumberOf("Hips")));
        strap.Add(bag);
        return mirrored ? Mirrored(strap).ToMesh("satchel") : strap.ToMesh("satchel");
    }

    /// <summary>
    /// Clears the argument's bones, so the caller must not use that surface afterwards. The shares
    /// are worked out again from the flipped positions: the bag's inner wall lies at -0.190 + 0.035
    /// = -0.155, so the limit of -0.15 catches the whole bag, along with the ends of the strap.
    /// </summary>
    private static Surface Mirrored(Surface satchel)
    {
        var other = new Surface();
        satchel.Bones.Clear();
        other.Add(satchel, Matrix4x4.CreateScale(-1f, 1f, 1f));
        return other.Bind(static p => p.X < -0.15f ? BoneShare.Of(HumanSkeleton.NumberOf("Hips")) : BodyBones.Trunk(p));
    }
}
