using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>The hand that all people share: relaxed, with the fingers a little bent.</summary>
internal static class Hand
{
    private static readonly int[] Triangles = [190, 80, 34];
    private static readonly Lazy<Surface>[] Made = [.. Enumerable.Range(0, Detail.Levels).Select(i => new Lazy<Surface>(() => Make(i)))];

    /// <summary>Adds both hands at the ends of the lowered arms.</summary>
    public static void AddTo(Surface skin, Detail detail)
    {
        var right = Made[detail.Level].Value;
        skin.Add(right);
        int first = skin.Positions.Count;
        skin.Add(right, Matrix4x4.CreateScale(-1f, 1f, 1f));
        for (int i = first; i < skin.Positions.Count; i++)
        {
            skin.Bones[i] = Bones(skin.Positions[i]);
        }
    }

    private static Surface Make(int level)
    {
        // Modelled along X with the palm down and the thumb in front, then hung at the wrist.
        var shape = Distance.Melt(0.014f,
            Distance.Rod(new(-0.02f, 0f, 0f), new(0.012f, 0f, 0f), 0.0195f, 0.021f),
            Distance.Box(new(0.026f, 0f, 0f), new(0.021f, 0.0125f, 0.024f), 0.012f),
            Distance.Rod(new(0.008f, -0.004f, 0.020f), new(0.034f, -0.012f, 0.034f), 0.0105f, 0.0085f));
        for (int finger = 0; finger < 4; finger++)
        {
            float z = 0.0175f - (finger * 0.0118f);
            float length = finger is 0 or 3 ? 0.024f : 0.030f;
            var knuckle = new Vector3(0.044f, 0.001f, z);
            var joint = knuckle + new Vector3(length * 0.62f, -0.005f, 0f);
            shape = Melted(shape, Distance.Rod(knuckle, joint, 0.0092f, 0.0086f), 0.005f);
            shape = Melted(shape, Distance.Rod(joint, joint + new Vector3(length * 0.45f, -0.013f, 0f), 0.0086f, 0.0072f), 0.005f);
        }

        var box = new Bounds(new(-0.045f, -0.04f, -0.045f), new(0.10f, 0.03f, 0.055f));
        var hand = EdgeCollapse.Thin(SurfaceNets.Wrap(shape, box, 0.0036f, Color.White), Triangles[level]);
        var place = Matrix4x4.CreateFromQuaternion(Angles.ToRotation(0f, 0f, -HumanSkeleton.ModelledArmAngle))
            * Matrix4x4.CreateTranslation(BodyBones.Shoulder + (BodyBones.ArmWay * 0.325f));
        var placed = new Surface();
        placed.Add(hand, place);
        return placed.Bind(Bones);
    }

    private static DistanceShape Melted(DistanceShape a, DistanceShape b, float soft) => p => Distance.Melt(a(p), b(p), soft);

    private static BoneShare Bones(Vector3 p)
    {
        string side = p.X >= 0f ? "Right" : "Left";
        float down = Vector3.Dot((p with { X = MathF.Abs(p.X) }) - BodyBones.Shoulder, BodyBones.ArmWay) - 0.325f;
        var share = BoneShare.Between(N("ForeArmRoll"), N("Hand"), BodyBones.Ramp(-0.02f, 0.01f, down));
        share = BoneShare.Lerp(share, BoneShare.Of(N("HandIndex1")), BodyBones.Ramp(0.040f, 0.056f, down));
        return BoneShare.Lerp(share, BoneShare.Of(N("HandThumb1")), BodyBones.Ramp(0.022f, 0.030f, p.Z) * BodyBones.Ramp(0.008f, 0.022f, down));

        int N(string bone) => HumanSkeleton.NumberOf(side + bone);
    }
}
