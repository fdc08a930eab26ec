/*
 * Models the skin of head and neck and the coloured cap under the hair, as lofts through stacked
 * rings. AddTo puts head, ears, nose and neck into one surface, and each Bind follows the parts
 * whose bones it sets, so their order matters. Scalp returns a separate surface, already bound.
 * FaceAt finds the place on Shape for an x and a y, which keeps the nose on the face when Shape
 * changes.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class Head
{
    public static readonly Loft Shape = new(
        R(1.408f, 0f, 0f, 0f), R(1.400f, 0.058f, 0.056f, 0.058f), R(1.372f, 0.110f, 0.108f, 0.110f), R(1.315f, 0.154f, 0.148f, 0.154f),
        R(1.245f, 0.171f, 0.160f, 0.170f), R(1.175f, 0.172f, 0.160f, 0.165f), R(1.120f, 0.160f, 0.157f, 0.146f), R(1.073f, 0.128f, 0.146f, 0.112f),
        R(1.038f, 0.082f, 0.124f, 0.072f), R(1.020f, 0.038f, 0.092f, 0.035f), R(1.014f, 0f, 0.045f, -0.04f));

    private static readonly Loft Neck = new(
        R(1.075f, 0.034f, 0.036f, 0.034f), R(1.00f, 0.037f, 0.038f, 0.037f), R(0.955f, 0.042f, 0.042f, 0.042f), R(0.92f, 0.06f, 0.045f, 0.045f));

    public static void AddTo(Surface skin, Detail detail)
    {
        // The scalp covers the rest.
        skin.AddSeen(
            Shape.AddTo(new Surface(), detail.Sides(40), detail.Steps(3), static (_, _) => default, Color.White),
            static p => p.Y < 1.11f || (p.Z > 0.02f && p.Y < 1.35f));
        // This bends every normal in the surface, also those that were there before the call. Ears
        // and neck come later and keep their own normals.
        for (int i = 0; i < skin.Normals.Count; i++)
        {
            skin.Normals[i] = EvenlyLitNormal(skin.Positions[i], skin.Normals[i]);
        }

        if (!detail.IsFar)
        {
            foreach (float side in new[] { 1f, -1f })
            {
                AddEar(skin, side, detail);
            }
        }

        // Ears take the bones of the face, so they must be in before this; nose and neck get
        // others below.
        skin.Bind(BodyBones.Face);
        if (!detail.IsFar)
        {
            AddNose(skin, detail);
        }

        int first = skin.Positions.Count;
        Neck.AddTo(skin, detail.Sides(12), 1, static (_, _) => default, Color.White);
        for (int i = first; i < skin.Positions.Count; i++)
        {
            // The chin keeps the light off the neck.
            skin.Colors[i] = Color.White.WithAlpha(0.35f + (0.3f * BodyBones.Ramp(1.0f, 0.94f, skin.Positions[i].Y)));
        }

        skin.Bind(BodyBones.Trunk);
    }

    /// <summary>A cap in the colour of the hair, so that no skin shows between locks.</summary>
    public static Surface Scalp(Detail detail)
    {
        // Sides and back stand 6 mm off the given size. The front is taken as it is, since it
        // draws the hairline.
        Ring Cap(float height, float side, float front, float back) => new(new Vector3(0f, height, -0.001f), side + 0.006f, front, back + 0.006f);

        Ring Nape(float height, float side, float back, float z) => new(new Vector3(0f, height, z), side, -0.02f, back);
        var cap = new Loft(
            R(1.419f, 0f, 0f, 0f), Cap(1.410f, 0.060f, 0.064f, 0.060f), Cap(1.378f, 0.113f, 0.113f, 0.114f), Cap(1.318f, 0.158f, 0.122f, 0.158f),
            Cap(1.290f, 0.167f, 0.105f, 0.168f), Cap(1.200f, 0.174f, 0.06f, 0.173f), Cap(1.125f, 0.166f, -0.03f, 0.153f),
            Nape(1.105f, 0.157f, 0.128f, -0.020f), Nape(1.085f, 0.134f, 0.093f, -0.040f), Nape(1.060f, 0.095f, 0.053f, -0.054f),
            Nape(1.038f, 0.067f, 0.038f, -0.040f), Nape(1.020f, 0.036f, 0.024f, -0.018f), Nape(0.998f, 0.033f, 0.0222f, -0.018f), Nape(0.970f, 0.010f, 0.004f, -0.032f));
        var scalp = cap.AddTo(new Surface(), detail.Sides(16), 1, static (_, _) => new Vector2(0.5f, 0.5f), HairPainter.Tone(0.95f, 0f).WithAlpha(0.6f));
        for (int i = 0; i < scalp.Normals.Count; i++)
        {
            // Short hair at the nape is lit softly from above, or it would look like a hole.
            scalp.Normals[i] = Vector3.Normalize(scalp.Normals[i] + new Vector3(0f, 0.7f, 0f));
        }

        // Hair above 1.03 follows the head; what lies below stays with the trunk.
        return scalp.Bind(static p => p.Y > 1.03f ? BodyBones.Head(p) : BodyBones.Trunk(p));
    }

    public static (Vector3 Place, Vector3 Normal) FaceAt(float x, float y)
    {
        // Height falls as t grows, and x falls as a goes from 0.25 to 0.75 across the front, so
        // both tests turn from true to false once, as Bisect needs. Places beyond the shape end up
        // at its edge.
        float along = Bisect(0f, 1f, t => Shape.At(0.5f, t).Y > y);
        float around = Bisect(0.25f, 0.75f, a => Shape.At(a, along).X > x);
        var place = Shape.At(around, along);
        return (place, EvenlyLitNormal(place, Shape.Normal(around, along)));
    }

    private static Vector3 EvenlyLitNormal(Vector3 place, Vector3 normal)
    {
        float ahead = MathF.Max(0f, normal.Z);
        // Where Ramp gives 1, a normal straight ahead (0, 0, 1) is pushed by 0.7 + 3.4 = 4.1 and
        // becomes about (0, 0.73, 0.68). One pointing sideways is pushed by 0.7 and keeps most of
        // its direction.
        float calm = (0.7f + (3.4f * ahead * ahead)) * BodyBones.Ramp(-0.12f, 0.06f, place.Z);
        return Vector3.Normalize(normal + (new Vector3(0f, 0.84f, 0.54f) * calm));
    }

    /// <summary>
    /// Finds where the test turns from true to false. Eighteen halvings leave an error below
    /// 1/250000 of the range.
    /// </summary>
    private static float Bisect(float from, float to, Func<float, bool> before)
    {
        for (int i = 0; i < 18; i++)
        {
            float middle = (from + to) / 2f;
            (from, to) = before(middle) ? (middle, to) : (from, middle);
        }

        return (from + to) / 2f;
    }

    private static void AddNose(Surface skin, Detail detail)
    {
        // Sunk 3 mm into the face, so that no gap shows around the nose.
        var foot = FaceAt(0f, 1.121f).Place - new Vector3(0f, 0f, 0.003f);
        Ring Across(float up, float side, float front) => new(foot + new Vector3(0f, up, 0f), side, front, 0.001f);
        var nose = new Loft(
            Across(0.034f, 0f, 0f), Across(0.022f, 0.0060f, 0.0065f), Across(0.008f, 0.0090f, 0.0130f), Across(0f, 0.0112f, 0.0165f),
            Across(-0.007f, 0.0098f, 0.0125f), Across(-0.0105f, 0f, 0f));
        int first = skin.Positions.Count;
        nose.AddTo(skin, detail.Sides(8), 1, static (_, _) => default, Color.White);
        for (int i = first; i < skin.Positions.Count; i++)
        {
            skin.Normals[i] = EvenlyLitNormal(skin.Positions[i], skin.Normals[i]);
            skin.Colors[i] = Color.Lerp(Color.FromHex("#D98F7A"), Color.White, BodyBones.Ramp(-0.0045f, 0f, skin.Positions[i].Y - foot.Y));
        }

        // HumanSkeleton.Build shrinks this bone to a point, so the nose stays hidden until other
        // code thickens it.
        skin.Bind(static _ => BoneShare.Of(HumanSkeleton.NumberOf("nose")));
    }

    private static void AddEar(Surface skin, float side, Detail detail)
    {
        var outwards = Vector3.Normalize(new Vector3(side * 0.92f, 0.05f, -0.38f));
        // The first ring lies inside the head, which hides the seam. The last is 2 mm further in
        // than the third, which makes a shallow hollow.
        var ear = new Loft(
            Ring.Across(new Vector3(side * 0.150f, 1.165f, -0.010f), outwards, 0.020f, 0.030f),
            Ring.Across(new Vector3(side * 0.171f, 1.167f, -0.017f), outwards, 0.020f, 0.032f),
            Ring.Across(new Vector3(side * 0.179f, 1.168f, -0.020f), outwards, 0.012f, 0.024f),
            Ring.Across(new Vector3(side * 0.177f, 1.168f, -0.019f), outwards, 0f, 0f));
        ear.AddTo(skin, detail.Sides(12), 1, static (_, _) => default, Color.FromHex("#FFE9E2"));
    }

    private static Ring R(float height, float side, float front, float back) => new(new Vector3(0f, height, 0f), side, front, back);
}
