/*
 * Models a right hand from lofts, places it at the end of the arm and mirrors it for the left.
 * Make builds the shape in the hand's own space, where X runs along the fingers, and AttachToArm
 * moves it into the body's space and binds it. AddTo then copies it into a skin twice. Bones works
 * backwards from a body position to the hand's space to decide which bones move that point, so it
 * serves both sides.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class Hand
{
    /// <summary>
    /// Each level is built on first use and then shared by later calls.
    /// </summary>
    private static readonly Lazy<Surface>[] SurfaceOfLevel = [.. Enumerable.Range(0, Detail.Levels).Select(i => new Lazy<Surface>(() => Make(i)))];

    public static readonly Matrix4x4 HandToBody = Matrix4x4.CreateFromQuaternion(Angles.ToRotation(0f, 0f, -HumanSkeleton.ModelledArmDegrees))
        * Matrix4x4.CreateTranslation(BodyBones.Shoulder + (BodyBones.RightArmDirection * 0.325f));

    /// <summary>
    /// Must stay below HandToBody, because static fields are initialised in the order they are
    /// written.
    /// </summary>
    private static readonly Matrix4x4 BodyToHand = Matrix4x4.Invert(HandToBody, out var back) ? back : default;

    public static void AddTo(Surface skin, Detail detail)
    {
        var right = SurfaceOfLevel[detail.Level].Value;
        skin.Add(right);
        int first = skin.Positions.Count;
        skin.Add(right, Matrix4x4.CreateScale(-1f, 1f, 1f));
        // The mirrored corners come from a hand bound to the right side, so their bones are worked
        // out again from the new positions, whose negative X selects the left.
        for (int i = first; i < skin.Positions.Count; i++)
        {
            skin.Bones[i] = Bones(skin.Positions[i]);
        }
    }

    public static BoneShare Bones(Vector3 p)
    {
        string side = p.X >= 0f ? "Right" : "Left";
        // Dropping the sign of X folds the left hand onto the right, so one set of measures fits
        // both.
        var at = Vector3.Transform(p with { X = MathF.Abs(p.X) }, BodyToHand);
        var palm = BoneShare.Between(BoneNumber("ForeArmRoll"), BoneNumber("Hand"), BodyBones.Ramp(-0.02f, 0.01f, at.X));

        // The border between thumb and palm moves outwards along the hand, from 0.018 at X = 0.010
        // to about 0.030 at X = 0.046, and stays there.
        float gap = 0.018f + (Math.Clamp(at.X - 0.010f, 0f, 0.036f) * 0.34f);
        // A product, so a point must lie both beyond the border and past the wrist to count as
        // thumb.
        float thumb = BodyBones.Ramp(gap, gap + 0.006f, at.Z) * BodyBones.Ramp(0.004f, 0.018f, at.X);
        if (thumb > 0f)
        {
            var (second, third) = (Fingers.Thumb[1], Fingers.Thumb[2]);
            var way = Vector3.Normalize(third - second);
            return BoneShare.Lerp(palm, Bent("Thumb", Vector3.Dot(at - second, way), Vector3.Distance(second, third)), thumb);
        }

        int finger = Fingers.FingerAt(at.Z);
        // The places along X of the finger's first, second and third joints, which decide where
        // the bones hand over.
        var (knuckle, middle, last) = (Fingers.On(finger, 0f).X, Fingers.On(finger, Fingers.SecondJointShare).X, Fingers.On(finger, Fingers.ThirdJointShare).X);
        return BoneShare.Lerp(palm, Bent(Fingers.Names[finger], at.X - middle, last - middle), BodyBones.Ramp(knuckle - 0.003f, knuckle + 0.007f, at.X));

        // Both distances count from the second joint.
        BoneShare Bent(string name, float along, float third) =>
            BoneShare.Lerp(BoneShare.Between(BoneNumber($"Hand{name}1"), BoneNumber($"Hand{name}2"), Half(along)), BoneShare.Of(BoneNumber($"Hand{name}3")), Half(along - third));

        int BoneNumber(string bone) => HumanSkeleton.NumberOf(side + bone);
        // Hands over from one bone to the next within 4 mm either side of a joint, so the skin
        // bends there without a hard crease.
        static float Half(float beyond) => BodyBones.Ramp(-0.004f, 0.004f, beyond);
    }

    private static Surface Make(int level)
    {
        var hand = new Surface();
        int sides = level == 0 ? 6 : 4;
        Add(
            level == 0 ? 8 : 4, (new(-0.022f, 0f, 0f), 0.0165f, 0.0170f), (new(0.008f, 0f, 0f), 0.0140f, 0.0175f),
            (new(0.027f, 0.001f, -0.0005f), 0.0125f, 0.0240f), (new(0.046f, 0f, -0.0002f), 0.0092f, 0.0236f), (new(0.051f, -0.001f, 0f), 0f, 0f));
        // The coarsest hand gets one flat tapering piece in place of separate fingers and thumb.
        if (level == 2)
        {
            Add(sides, (new(0.042f, 0f, 0f), 0.0072f, 0.0225f), (new(0.064f, 0f, 0f), 0.0066f, 0.0215f), (new(0.084f, 0f, 0f), 0.0034f, 0.0120f), (new(0.087f, 0f, 0f), 0f, 0f));
            return AttachToArm(hand);
        }

        Add(
            sides, (new(0.002f, -0.002f, 0.008f), 0.0090f, 0.0090f), (Vector3.Lerp(Fingers.Thumb[0], Fingers.Thumb[1], 0.7f), 0.0092f, 0.0090f),
            (Fingers.Thumb[2], 0.0074f, 0.0074f), (Fingers.OnThumb(0.85f), 0.0056f, 0.0056f), (Fingers.OnThumb(1.1f), 0f, 0f));
        // Fingers start at a negative share, behind the knuckle, so that their open ends are
        // buried in the palm.
        for (int i = 0; i < Fingers.Names.Length; i++)
        {
            float thick = i == 3 ? 0.0059f : 0.0065f;
            (Vector3, float, float) Ring(float along, float part) => (Fingers.On(i, along), thick * part, 0.0057f * part);
            if (level == 0)
            {
                Add(sides, Ring(-0.15f, 1f), Ring(0.2f, 1f), Ring(Fingers.SecondJointShare, 1f), Ring(Fingers.ThirdJointShare, 0.96f), Ring(0.93f, 0.8f), Ring(1.02f, 0f));
            }
            else
            {
                Add(sides, Ring(-0.1f, 1.05f), Ring(0.5f, 1f), Ring(0.9f, 0.85f), Ring(1.02f, 0f));
            }
        }

        return AttachToArm(hand);

        void Add(int corners, params (Vector3 At, float Thick, float Wide)[] path)
        {
            var rings = new Ring[path.Length];
            for (int i = 0; i < path.Length; i++)
            {
                // Each ring faces along the line between its neighbours, and the end rings use
                // their single neighbour. A path therefore needs at least two different points, or
                // there is no direction.
                var way = path[Math.Min(i + 1, path.Length - 1)].At - path[Math.Max(i - 1, 0)].At;
                rings[i] = Ring.Across(path[i].At, way, path[i].Thick, path[i].Wide);
            }

            new Loft(rings).AddTo(hand, corners, 1, static (_, _) => default, Color.White);
        }
    }

    private static Surface AttachToArm(Surface hand)
    {
        var placed = new Surface();
        placed.Add(hand, HandToBody);
        // Binding comes after placing, because Bones expects positions in the body's space.
        return placed.Bind(Bones);
    }
}
