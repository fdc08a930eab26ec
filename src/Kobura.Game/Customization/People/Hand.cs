/*
 * Models one right hand for each level of detail, hangs it at the wrist of the lowered arm and
 * adds it to a body's skin together with its mirror image. Make builds palm, thumb and fingers as
 * lofts along X, and Hang moves them into body space and binds them to bones. The finished surface
 * is cached and shared by all bodies, so AddTo changes only the skin that it is given.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>The hand that all people share: relaxed, with the fingers a little bent.</summary>
internal static class Hand
{
    /// <summary>
    /// Being lazy is needed here: static fields are set in the order of the text, and Make uses
    /// Wrist, which is set after this one.
    /// </summary>
    private static readonly Lazy<Surface>[] Made = [.. Enumerable.Range(0, Detail.Levels).Select(i => new Lazy<Surface>(() => Make(i)))];

    /// <summary>Brings what is modelled along X, palm down, to the end of the lowered right arm.</summary>
    public static readonly Matrix4x4 Wrist = Matrix4x4.CreateFromQuaternion(Angles.ToRotation(0f, 0f, -HumanSkeleton.ModelledArmAngle))
        * Matrix4x4.CreateTranslation(BodyBones.Shoulder + (BodyBones.ArmWay * 0.325f));

    /// <summary>Adds both hands at the ends of the lowered arms.</summary>
    public static void AddTo(Surface skin, Detail detail)
    {
        var right = Made[detail.Level].Value;
        skin.Add(right);
        int first = skin.Positions.Count;
        skin.Add(right, Matrix4x4.CreateScale(-1f, 1f, 1f));
        // The mirrored copy still carries the right hand's bones, so each of its corners is bound
        // again from its new place, where a negative X selects the left side.
        for (int i = first; i < skin.Positions.Count; i++)
        {
            skin.Bones[i] = Bones(skin.Positions[i]);
        }
    }

    private static Surface Make(int level)
    {
        // Modelled along X with the palm down and the thumb in front, then hung at the wrist.
        var hand = new Surface();
        int sides = level == 0 ? 6 : 4;
        Add(level == 0 ? 8 : 4, (new(-0.022f, 0f, 0f), 0.0165f, 0.0170f), (new(0.008f, 0f, 0f), 0.0140f, 0.0175f), (new(0.027f, 0.001f, -0.0005f), 0.0125f, 0.0240f), (new(0.046f, 0f, -0.0005f), 0.0095f, 0.0235f), (new(0.051f, -0.001f, 0f), 0f, 0f));
        if (level < 2)
        {
            Add(sides, (new(0.004f, -0.002f, 0.010f), 0.0090f, 0.0090f), (new(0.020f, -0.006f, 0.024f), 0.0092f, 0.0090f), (new(0.036f, -0.011f, 0.0325f), 0.0076f, 0.0076f), (new(0.047f, -0.014f, 0.0345f), 0.0058f, 0.0058f), (new(0.050f, -0.015f, 0.0345f), 0f, 0f));
        }

        // Coarser levels get one broad finger in place of four; the coarsest has no thumb either.
        if (level > 0)
        {
            Finger(0f, 0.034f, 0.007f, 0.0225f);
            return Hang(hand);
        }

        for (int i = 0; i < 4; i++)
        {
            // Each a little more bent towards the smallest.
            Finger(0.0174f - (i * 0.0119f), i switch { 0 => 0.033f, 1 => 0.037f, 2 => 0.034f, _ => 0.027f }, 0.005f + (i * 0.0016f), 0.0059f);
        }

        return Hang(hand);

        void Finger(float z, float length, float bend, float wide)
        {
            // Fingers start at 0.040, inside the palm, which ends at 0.051, so no gap shows. The
            // drop grows with the square of the way along.
            Vector3 On(float along) => new(0.040f + (length * along), -bend * along * along * 2.2f, z * (1f - (0.12f * along)));
            Add(sides, (On(0f), 0.0072f, wide), (On(0.45f), 0.0068f, wide), (On(0.85f), 0.0058f, wide * 0.88f), (On(1.05f), 0.0034f, wide * 0.55f), (On(1.1f), 0f, 0f));
        }

        void Add(int corners, params (Vector3 At, float Thick, float Wide)[] path)
        {
            var rings = new Ring[path.Length];
            for (int i = 0; i < path.Length; i++)
            {
                // The direction comes from both neighbours, or from the one that exists at either
                // end, so a path needs at least two points.
                var way = path[Math.Min(i + 1, path.Length - 1)].At - path[Math.Max(i - 1, 0)].At;
                rings[i] = Ring.Across(path[i].At, way, path[i].Thick, path[i].Wide);
            }

            new Loft(rings).AddTo(hand, corners, 1, static (_, _) => default, Color.White);
        }
    }

    private static Surface Hang(Surface hand)
    {
        // Binding has to follow the move, because Bones measures from the shoulder in body space.
        var placed = new Surface();
        placed.Add(hand, Wrist);
        return placed.Bind(Bones);
    }

    /// <summary>Whom the places of a hand follow.</summary>
    public static BoneShare Bones(Vector3 p)
    {
        string side = p.X >= 0f ? "Right" : "Left";
        // Distance past the wrist along the arm, with the left hand measured as if it were the
        // right. The 0.325 must match the one in Wrist.
        float down = Vector3.Dot((p with { X = MathF.Abs(p.X) }) - BodyBones.Shoulder, BodyBones.ArmWay) - 0.325f;
        var share = BoneShare.Between(N("ForeArmRoll"), N("Hand"), BodyBones.Ramp(-0.02f, 0.01f, down));
        // Later blends override earlier ones: past 0.056 the fingers follow HandIndex1 entirely,
        // except where the thumb's blend takes over.
        share = BoneShare.Lerp(share, BoneShare.Of(N("HandIndex1")), BodyBones.Ramp(0.040f, 0.056f, down));
        return BoneShare.Lerp(share, BoneShare.Of(N("HandThumb1")), BodyBones.Ramp(0.022f, 0.030f, p.Z) * BodyBones.Ramp(0.008f, 0.022f, down));

        int N(string bone) => HumanSkeleton.NumberOf(side + bone);
    }
}
