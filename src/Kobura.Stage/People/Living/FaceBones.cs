/*
 * Translates between expressions and the turns of the face bones, in both directions. AnglesFor
 * gives the angles for an expression, and Read turns bone angles back into eyes, mouth and lids
 * for the parts that bones control. Both use the same limits and MouthForms, so a change there
 * affects both. Blush and the shape of the lids are not passed on by AnglesFor; Read derives the
 * lids from mouth corners and eye opening.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

[Flags]
public enum FaceParts
{
    None = 0,
    RightEye = 1,
    LeftEye = 2,
    Mouth = 4,
    All = RightEye | LeftEye | Mouth,
}

/// <summary>The bones of a painted face select its pictures. Their angles are rounded to a few steps, so that few pictures are needed.</summary>
internal static class FaceBones
{
    private const float MostGazeDegrees = 30f, ClosedLidDegrees = 50f, MostLiftDegrees = 30f, OpenJawDegrees = 30f;

    // How far each mouth is open, and how far up its right and its left corner are.
    private static readonly (Mouth Mouth, Vector3 Form)[] MouthForms =
    [
        (Mouth.Smile, new(0f, 0.6f, 0.6f)), (Mouth.Calm, default), (Mouth.Sad, new(0f, -0.5f, -0.5f)), (Mouth.Pout, new(0f, -1f, -1f)),
        (Mouth.Small, new(0.35f, 0f, 0f)), (Mouth.Round, new(0.8f, 0f, 0f)), (Mouth.Open, new(0.55f, 0.6f, 0.6f)), (Mouth.Laugh, new(1f, 0.8f, 0.8f)),
        (Mouth.Wavy, new(0f, -0.5f, 0.5f)), (Mouth.Grin, new(0f, 1f, 0f)),
    ];

    public static void Read(Skeleton bones, FaceParts held, ref EyeLook right, ref EyeLook left, ref Mouth mouth, ref Lids lids)
    {
        right = held.HasFlag(FaceParts.RightEye) ? ReadEye(bones, "_Right", 1f) : right;
        left = held.HasFlag(FaceParts.LeftEye) ? ReadEye(bones, "_Left", -1f) : left;
        if (held.HasFlag(FaceParts.Mouth))
        {
            var form = new Vector3(BoneAngles(bones, "jaw").X / OpenJawDegrees, BoneAngles(bones, "lip_Right").X / MostLiftDegrees, BoneAngles(bones, "lip_Left").X / MostLiftDegrees);
            // Any turn of jaw and lips finds a mouth, the one with the nearest form.
            mouth = MouthForms.MinBy(m => Vector3.DistanceSquared(m.Form, form)).Mouth;

            // Raised corners with an eye nearly shut count as happy; Smile gives 0.6 + 0.6 = 1.2.
            // The eyes must have been read before this.
            lids = form.Y + form.Z > 0.8f && MathF.Min(right.Open, left.Open) < 0.2f ? Lids.Happy : Lids.Calm;
        }
    }

    public static IEnumerable<(string Bone, Vector3 Angles)> AnglesFor(Expression shown)
    {
        var gaze = shown.Gaze ?? default;
        foreach (var (side, aside) in new[] { ("_Right", 1f), ("_Left", -1f) })
        {
            float open = shown.IsRightEyeClosed && aside > 0f ? 0f : shown.Open;
            // Sideways turns are mirrored between the eyes; ReadEye multiplies by aside again to
            // undo it.
            yield return ("eye" + side, new(gaze.Y * MostGazeDegrees, gaze.X * aside * MostGazeDegrees, 0f));
            yield return ("eyerid" + side, new((1f - open) * ClosedLidDegrees, 0f, 0f));
            yield return ("eyebrow_a" + side, new(shown.BrowLift * MostLiftDegrees, 0f, shown.BrowTilt * MostLiftDegrees));
        }

        // First throws for a mouth without a form, so a new Mouth needs an entry.
        var form = MouthForms.First(m => m.Mouth == shown.Mouth).Form;
        yield return ("jaw", new(form.X * OpenJawDegrees, 0f, 0f));
        yield return ("lip_Right", new(form.Y * MostLiftDegrees, 0f, 0f));
        yield return ("lip_Left", new(form.Z * MostLiftDegrees, 0f, 0f));
    }

    private static EyeLook ReadEye(Skeleton bones, string side, float aside)
    {
        var (eye, lid, brow) = (BoneAngles(bones, "eye" + side), BoneAngles(bones, "eyerid" + side), BoneAngles(bones, "eyebrow_a" + side));
        // A lid at 25 degrees gives 0.5 open, and one at -10 gives 1.2, since nothing is clamped.
        // An eye turned by 10 degrees gives 0.33, rounded to 0.25.
        return new EyeLook(
            Step(1f - (lid.X / ClosedLidDegrees), 10f), new Vector2(Step(eye.Y * aside / MostGazeDegrees, 4f), Step(eye.X / MostGazeDegrees, 4f)),
            Step(brow.X / MostLiftDegrees, 4f), Step(brow.Z / MostLiftDegrees, 4f));
    }

    /// <summary>
    /// A missing bone reads as no turn: an open eye, a level brow or a calm mouth.
    /// </summary>
    private static Vector3 BoneAngles(Skeleton bones, string bone) => bones[bone] is { } found ? BodyJoint.Find(bone)!.Angles(found.LocalRotation) : default;

    private static float Step(float value, float steps) => MathF.Round(value * steps) / steps;
}
