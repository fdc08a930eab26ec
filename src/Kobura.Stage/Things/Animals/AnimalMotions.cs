/*
 * Chooses the motions of an animal by its build and holds those for four legs and for upright
 * animals. A motion is a function that fills a new pose for a moment t from 0 to 1, in leg lengths
 * and degrees, so the same one fits small and large animals. Breathe and Step lay the ground by
 * assigning fields, and the lines after them replace or add to these, so they must come first.
 * Ease shapes movements that start and stop within a cycle.
 */
using System.Numerics;

namespace Kobura.Stage.Things;

internal static partial class AnimalMotions
{
    private const float Tau = MathF.Tau;

    private const float LeastMountLegMetres = 0.6f;

    /// <summary>
    /// The order of the tests matters: an upright animal gets the upright motions even if it has a
    /// beak. A leg of exactly 0.6 m does not yet make a mount.
    /// </summary>
    public static IReadOnlyList<AnimalMotion> Of(AnimalShape shape) => shape.IsUpright ? Upright()
        : shape.Beak is not null ? Bird()
        : shape.LegLength > LeastMountLegMetres ? [.. OnFour(shape).Select(m => shape.HasWings ? WithFoldedWings(m) : m), .. MountMotions(shape)]
        : OnFour(shape);

    private static AnimalMotion[] OnFour(AnimalShape shape)
    {
        // In a sitting animal the shoulders are as high as the front legs allow.
        float drop = 0.52f;
        // The angle to which the back tips up when the hips sink by drop while the shoulders stay
        // near their height. With a leg of 0.15 and a back of 0.16 it is asin(0.081 / 0.16), about
        // 30 degrees. The limit of 0.8 keeps it to about 53 degrees for a short back on long legs,
        // and keeps Asin in its range.
        float rise = MathF.Asin(Math.Clamp(((drop * shape.LegLength) + (shape.LegLength * 0.02f)) / shape.BackLength, 0f, 0.8f)) * 180f / MathF.PI;
        // How far the shoulders come back as the back tips up, in leg lengths: about 0.15 for the
        // same measures.
        float forward = (1f - MathF.Cos(rise * MathF.PI / 180f)) * shape.BackLength / shape.LegLength;
        return
        [
            new("stand", 3.2f, static (p, t) => Breathe(p, t)),
            new("look", 5f, static (p, t) =>
            {
                Breathe(p, t);
                // To one side by t = 0.2, to the other by 0.58 and back to the middle by 0.95;
                // neck and head share the turn.
                float way = Ease(t, 0.06f, 0.2f) - (2f * Ease(t, 0.42f, 0.58f)) + Ease(t, 0.82f, 0.95f);
                p.HeadTurn = new(-4f * MathF.Abs(way), 34f * way, 10f * way);
                p.NeckTurn = new(0f, 16f * way, 0f);
                p.EarTurn = new(0f, 0f, -6f * MathF.Abs(way));
            }),
            new("walk", 0.72f, static (p, t) => Step(p, t, 0.85f, 0.62f, 0.2f, 0f, 0.5f, 0.75f, 0.25f), 0.85f / 0.62f),
            new("run", 0.42f, static (p, t) =>
            {
                Step(p, t, 1.35f, 0.42f, 0.34f, 0f, 0.1f, 0.52f, 0.62f);
                p.Hips.Y += 0.1f * MathF.Sin((t * Tau) + 0.4f);
                p.HipsTurn.X = 7f * MathF.Sin(t * Tau);
                p.ChestTurn.X = -5f * MathF.Sin((t * Tau) - 0.5f);
                p.EarTurn = new(-18f, 0f, 0f);
                p.TailTurn.X += -8f;
            }, 1.35f / 0.42f),
            new("sit", 4f, (p, t) =>
            {
                Breathe(p, t);
                if (shape.HasHooves)
                {
                    // Hoofed animals do not sit up: the body sinks level and the feet fold in
                    // under it.
                    p.Hips.Y -= 0.6f;
                    p.HeadTurn += new Vector3(0f, 12f * MathF.Sin(t * Tau), 4f * MathF.Sin(t * Tau));
                    p.PlaceBothFeet(AnimalPose.HindRight, new(0.2f, 0f, 0.45f));
                    p.PlaceBothFeet(AnimalPose.FrontRight, new(0f, 0f, 0.4f));
                    return;
                }

                // Half of the shoulders' way back is made up by moving the hips forward, which is
                // why the front feet below go back by only a part of it.
                p.Hips += new Vector3(0f, -drop, forward * 0.5f);
                p.HipsTurn.X = -rise;
                // Neck and head together take back the whole rise, 0.6 and 0.4 of it, so the face
                // looks straight ahead.
                p.NeckTurn.X = rise * 0.6f;
                p.HeadTurn += new Vector3(rise * 0.4f, 7f * MathF.Sin(t * Tau), 5f * MathF.Sin(t * Tau));
                p.PlaceBothFeet(AnimalPose.HindRight, new(0.12f, 0f, 0.5f));
                p.PlaceBothFeet(AnimalPose.FrontRight, new(-0.05f, 0f, -forward * 0.4f));
                p.TailTurn += new Vector3(-rise * 0.2f, 0f, 0f);
            }),
            new("lie", 4.5f, static (p, t) =>
            {
                Breathe(p, t);
                p.Hips.Y -= 0.6f;
                p.NeckTurn.X = 22f;
                p.HeadTurn.X = 4f + (2f * MathF.Sin(t * Tau));
                p.PlaceBothFeet(AnimalPose.HindRight, new(0.2f, 0f, 0.45f));
                p.PlaceBothFeet(AnimalPose.FrontRight, new(0f, 0f, 0.62f));
                // Must follow Breathe, which opens the eyes.
                p.EyeOpenness = 0f;
                p.TailTurn += new Vector3(-12f, 12f, 0f);
            }),
            new("eat", 1.6f, static (p, t) =>
            {
                Breathe(p, t);
                p.Hips.Y -= 0.06f;
                p.HipsTurn.X = 7f;
                p.ChestTurn.X = 8f;
                p.NeckTurn.X = 30f;
                p.HeadTurn = new(5f + (6f * MathF.Sin(t * Tau * 3f)), 0f, 0f);
            }),
            new("greet", 1.4f, (p, t) =>
            {
                Breathe(p, t);
                p.TailTurn.Y = 22f * MathF.Sin(t * Tau * 2f);
                // Lifts one front foot and waves it twice in a cycle. A paw goes up to between
                // 0.59 and 0.91 leg lengths, a hoof to between 0.14 and 0.46.
                p.Feet[AnimalPose.FrontRight] = new(0.1f, (shape.HasHooves ? 0.3f : 0.75f) + (0.16f * MathF.Sin(t * Tau * 2f)), shape.HasHooves ? 0.3f : 0.55f);
                if (shape.HasHooves)
                {
                    p.HeadTurn += new Vector3(-8f, 0f, 12f);
                    return;
                }

                // The same seat as in the sitting motion, but only the left front foot is placed,
                // because the right one is waving. Neck and head take back 0.8 of the rise, so the
                // animal looks up a little.
                p.Hips += new Vector3(0f, -drop, forward * 0.5f);
                p.HipsTurn.X = -rise;
                p.NeckTurn.X = rise * 0.5f;
                p.HeadTurn += new Vector3(rise * 0.3f, 0f, 12f);
                p.PlaceBothFeet(AnimalPose.HindRight, new(0.12f, 0f, 0.5f));
                p.Feet[AnimalPose.FrontLeft].Z = -forward * 0.4f;
            }),
        ];
    }

    private static AnimalMotion[] Upright() =>
        [
            new("stand", 3.2f, static (p, t) =>
            {
                Breathe(p, t);
                Reach(p, t, 0.35f);
            }),
            new("look", 5f, static (p, t) =>
            {
                Breathe(p, t);
                Reach(p, t, 0.2f);
                p.HeadTurn = new(0f, 38f * MathF.Sin(t * Tau), 12f * MathF.Sin(t * Tau));
            }),
            new("walk", 1f, static (p, t) =>
            {
                Step(p, t, 0.7f, 0.6f, 0.22f, 0f, 0.5f, 0f, 0f);
                // Must follow Step, which also places the front feet; here these are hands, and
                // Reach replaces both places.
                Reach(p, t, 1f);
                p.HipsTurn.Z = 7f * MathF.Sin(t * Tau);
                p.HeadTurn.Z = -9f * MathF.Sin(t * Tau);
            }, 0.7f / 0.6f),
            new("run", 0.6f, static (p, t) =>
            {
                Step(p, t, 1.1f, 0.45f, 0.34f, 0f, 0.5f, 0f, 0f);
                Reach(p, t, 1f);
                p.Hips.Y += 0.06f * MathF.Sin(t * Tau * 2f);
                p.HipsTurn = new(9f, 0f, 5f * MathF.Sin(t * Tau));
            }, 1.1f / 0.45f),
            new("greet", 1.4f, static (p, t) =>
            {
                Breathe(p, t);
                p.Feet[AnimalPose.FrontRight] = new(0.35f, 1.75f, 0.15f + (0.3f * MathF.Sin(t * Tau * 2f)));
                p.HeadTurn.Z = 8f;
            }),
            new("giggle", 0.8f, static (p, t) =>
            {
                // Sets the hips itself instead of calling Breathe, so the body bobs between -0.11
                // and -0.01 and the eyes do not blink.
                p.Hips.Y = -0.06f - (0.05f * MathF.Cos(t * Tau * 2f));
                p.PlaceBothFeet(AnimalPose.FrontRight, new(-0.5f, 0.75f, 0.75f));
                p.HeadTurn.X = -10f + (5f * MathF.Sin(t * Tau * 2f));
                p.EyeOpenness = 0.15f;
            }),
        ];

    /// <summary>
    /// The base of resting motions: two breaths and one wag of the tail in a cycle. It assigns its
    /// fields, so called late it would wipe out earlier values; the feet, the neck, the ears and
    /// the turn of the hips are left alone.
    /// </summary>
    internal static void Breathe(AnimalPose p, float t)
    {
        p.Hips.Y = -0.03f + (0.014f * MathF.Sin(t * Tau * 2f));
        p.ChestTurn.X = 1.2f * MathF.Sin(t * Tau * 2f);
        p.HeadTurn.X = -1.5f * MathF.Sin((t * Tau * 2f) - 0.5f);
        p.TailTurn = new(0f, 9f * MathF.Sin(t * Tau), 0f);
        p.WingTurn = new(0f, 0f, 5f * MathF.Sin(t * Tau * 2f));
        // The blink must be wide enough to catch a key frame. In a stand of 3.2 seconds there are
        // 64 steps, and keys 29 and 30 fall into it.
        p.EyeOpenness = t is > 0.44f and < 0.47f ? 0f : 1f;
    }

    /// <summary>
    /// Holds both hands forward, up and inward, with a slight bob. A factor of 1 is the full reach
    /// and 0 leaves the arms hanging.
    /// </summary>
    private static void Reach(AnimalPose p, float t, float how) => p.PlaceBothFeet(AnimalPose.FrontRight,
        new Vector3(-0.35f, 0.95f + (0.05f * MathF.Sin(t * Tau * 2f)), 0.95f) * how);

    /// <param name="t">How much of a cycle of steps is over, from 0 to 1.</param>
    /// <param name="stride">How far a foot moves back while it stands, in lengths of the leg.</param>
    /// <param name="stands">The part of the cycle in which a foot stands.</param>
    /// <param name="lift">How high a foot is lifted on its way forward, in lengths of the leg.</param>
    /// <param name="offsets">How far each foot is ahead in the cycle, from 0 to 1: hind right, hind left, front right, front left.</param>
    private static void Step(AnimalPose p, float t, float stride, float stands, float lift, params ReadOnlySpan<float> offsets)
    {
        // Two bobs for each cycle, one per step of a pair of feet, while the sway of hips and tail
        // takes a whole cycle.
        p.Hips.Y = -0.07f + (0.02f * MathF.Cos(t * Tau * 2f));
        p.HipsTurn = new(0f, 0f, 2.5f * MathF.Sin(t * Tau));
        p.HeadTurn.X = 3f * MathF.Sin(t * Tau * 2f);
        p.TailTurn = new(0f, 12f * MathF.Sin(t * Tau), 0f);
        p.WingTurn = new(0f, 0f, 12f * MathF.Sin(t * Tau));
        for (int i = 0; i < offsets.Length; i++)
        {
            // The foot's own place in the cycle. The remainder makes t = 1 give the same place as
            // t = 0, which closes the loop.
            float at = (t + offsets[i]) % 1f;
            float swing = (at - stands) / (1f - stands);
            // A standing foot moves back evenly from +stride / 2 to -stride / 2, as the ground
            // does under a body of constant speed. Then it swings forward in an arc and ends where
            // standing begins. With stride 0.85 and stands 0.62 it is under its rest place at
            // 0.31, and again, fully lifted, at 0.81. stands must lie between 0 and 1, both
            // excluded.
            p.Feet[i] = at < stands
                ? new(0f, 0f, stride * (0.5f - (at / stands)))
                : new(0f, lift * MathF.Sin(swing * MathF.PI), stride * (Ease(swing, 0f, 1f) - 0.5f));
        }
    }

    /// <summary>
    /// Rises from 0 to 1 between from and to, flat at both ends, and keeps those values outside; a
    /// quarter of the way gives about 0.16. The two bounds must differ. Subtracting a later Ease
    /// from an earlier one makes a pulse.
    /// </summary>
    internal static float Ease(float t, float from, float to)
    {
        float u = Math.Clamp((t - from) / (to - from), 0f, 1f);
        return u * u * (3f - (2f * u));
    }
}
