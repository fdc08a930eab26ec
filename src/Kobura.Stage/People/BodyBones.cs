/*
 * Decides which bones move each point of a modelled body, and by how much. Craft is bound with
 * Head, Face, Trunk, Arm or Leg, each of which maps a position in metres to a BoneShare. They
 * start with one pair of bones and blend further ones over it, with Ramp giving soft borders. Arm
 * falls back on Trunk near the shoulder, so that sleeves and body join smoothly.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>The bones that a place on a modelled body follows. They don't depend on the garment, so that layers bend together.</summary>
internal static class BodyBones
{
    public static readonly Vector3 Shoulder = new(0.115f, 0.92f, 0f);

    public static readonly Vector3 RightArmDirection = new(
        MathF.Cos(HumanSkeleton.ModelledArmDegrees * MathF.PI / 180f), -MathF.Sin(HumanSkeleton.ModelledArmDegrees * MathF.PI / 180f), 0f);

    /// <summary>
    /// Must rise in height, since Spine searches upwards and divides by the gap between neighbours.
    /// </summary>
    private static readonly (float Height, int Bone)[] SpineBones =
    [
        (0.57f, N("Hips")), (0.67f, N("Spine")), (0.75f, N("Spine1")), (0.825f, N("Spine2")), (0.90f, N("Spine3")),
        (0.985f, N("Neck")), (1.03f, N("Head")),
    ];

    public static BoneShare Head(Vector3 p) => BoneShare.Of(N("Head"));

    /// <summary>The lower part follows the bone "face", which gives each person a jaw of their own.</summary>
    public static BoneShare Face(Vector3 p) => BoneShare.Between(N("Head"), N("face"), Ramp(1.138f, 1.055f, p.Y) * Ramp(-0.03f, 0.06f, p.Z));

    public static BoneShare Trunk(Vector3 p)
    {
        // Both ramps must be above 0, so only points that are high and well out to the side follow
        // the arm, by 0.55 at most.
        float arm = Ramp(0.085f, 0.15f, MathF.Abs(p.X)) * Ramp(0.80f, 0.90f, p.Y) * 0.55f;
        float skirt = Ramp(0.61f, 0.47f, p.Y);
        float right = Ramp(-0.09f, 0.09f, p.X);
        var front = BoneShare.Between(N("LeftSkirtFront"), N("RightSkirtFront"), right);
        var back = BoneShare.Between(N("LeftSkirtBack"), N("RightSkirtBack"), right);

        // Subtracting 0.3 * Z lets the hem start higher at the front: at Y 0.36 and Z 0.1 the
        // value is 0.33, which is half hem.
        front = BoneShare.Lerp(front, BoneShare.Between(N("LeftSkirtHem"), N("RightSkirtHem"), right), Ramp(0.36f, 0.30f, p.Y - (0.3f * p.Z)));
        back = BoneShare.Lerp(back, BoneShare.Between(N("LeftLeg"), N("RightLeg"), right), 0.6f * Ramp(0.32f, 0.24f, p.Y));
        var hanging = BoneShare.Lerp(back, front, Ramp(-0.12f, 0.12f, p.Z));
        return BoneShare.Lerp(BoneShare.Lerp(Spine(p.Y), hanging, skirt), BoneShare.Of(N(Side(p) + "Arm")), arm);
    }

    public static BoneShare Arm(Vector3 p)
    {
        string side = Side(p);
        // Metres along the arm from the shoulder, negative towards the chest. Folding X onto the
        // right side lets one direction serve both arms.
        float down = Vector3.Dot((p with { X = MathF.Abs(p.X) }) - Shoulder, RightArmDirection);
        var share = BoneShare.Between(N(side + "Arm"), N(side + "ForeArm"), Ramp(0.135f, 0.195f, down));
        share = BoneShare.Lerp(share, BoneShare.Of(N(side + "ForeArmRoll")), Ramp(0.21f, 0.27f, down));

        return BoneShare.Lerp(Trunk(p), share, Ramp(-0.060f, -0.030f, down));
    }

    public static BoneShare Leg(Vector3 p)
    {
        string side = Side(p);
        // Goes from hip to toe, as each blend covers the result above it. At the knee band's
        // height of 0.292 the lower leg has a share of about 0.46.
        var share = BoneShare.Between(N("Hips"), N(side + "UpLeg"), Ramp(0.60f, 0.49f, p.Y));
        share = BoneShare.Lerp(share, BoneShare.Of(N(side + "Leg")), Ramp(0.325f, 0.255f, p.Y));
        share = BoneShare.Lerp(share, BoneShare.Of(N(side + "Foot")), Ramp(0.095f, 0.06f, p.Y));
        return BoneShare.Lerp(share, BoneShare.Of(N(side + "ToeBase")), Ramp(0.035f, 0.075f, p.Z) * Ramp(0.095f, 0.06f, p.Y));
    }

    /// <summary>
    /// Eases from 0 at "from" to 1 at "to". "from" may be the larger, for shares that grow
    /// downwards: Ramp(0.61, 0.47, 0.575) has t = 0.25 and gives 0.16. The two must differ, or the
    /// division fails to give a usable number.
    /// </summary>
    public static float Ramp(float from, float to, float value)
    {
        float t = Math.Clamp((value - from) / (to - from), 0f, 1f);
        return t * t * (3f - (2f * t));
    }

    private static BoneShare Spine(float height)
    {
        int i = 0;
        // Stops at the last pair, so i + 1 stays in range. Height 0.70 lies between 0.67 and 0.75
        // and gives 0.03 / 0.08 = 0.375 of the way from Spine to Spine1.
        while (i < SpineBones.Length - 2 && height > SpineBones[i + 1].Height)
        {
            i++;
        }

        return BoneShare.Between(SpineBones[i].Bone, SpineBones[i + 1].Bone, (height - SpineBones[i].Height) / (SpineBones[i + 1].Height - SpineBones[i].Height));
    }

    /// <summary>
    /// Points exactly on the middle line count as right.
    /// </summary>
    private static string Side(Vector3 p) => p.X >= 0f ? "Right" : "Left";

    private static int N(string bone) => HumanSkeleton.NumberOf(bone);
}
