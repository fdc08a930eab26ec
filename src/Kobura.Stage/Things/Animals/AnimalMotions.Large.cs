/*
 * Adds what long-legged animals on four legs have beyond the common motions: a gallop and, with
 * wings, flying and three motions that play once. WithFoldedWings wraps a common motion so that
 * the wings lie at the body. The motions here are not wrapped, since flying and the three single
 * ones set the wings themselves.
 */
using System.Numerics;

namespace Kobura.Stage.Things;

internal static partial class AnimalMotions
{
    private static readonly Vector3 FoldedWingTurn = new(-95f, 62f, 0f);

    /// <summary>
    /// Runs the wrapped motion first and then replaces its wing turn, keeping 0.3 of the beat: the
    /// 5 degrees of Breathe become 1.5. Name, length, travel and looping are copied from the
    /// motion.
    /// </summary>
    private static AnimalMotion WithFoldedWings(AnimalMotion motion) => motion with
    {
        SetPose = (p, t) =>
        {
            motion.SetPose(p, t);
            p.WingTurn = FoldedWingTurn + new Vector3(0f, 0f, p.WingTurn.Z * 0.3f);
        },
    };

    private static IEnumerable<AnimalMotion> MountMotions(AnimalShape shape)
    {
        yield return new("gallop", 0.21f, static (p, t) =>
        {
            // The hind feet stand from t = 0.88 to 0.26 and the front feet from 0.38 to 0.76, so
            // the animal is in the air twice in a cycle, for 0.12 each time.
            Step(p, t, 1.5f, 0.26f, 0.42f, 0f, 0.12f, 0.5f, 0.62f);
            p.Hips.Y += 0.13f * MathF.Sin((t * Tau) + 0.4f);
            p.HipsTurn = new(6f * MathF.Sin(t * Tau), 0f, 0f);
            p.ChestTurn.X = -5f * MathF.Sin((t * Tau) - 0.5f);
            p.NeckTurn.X = 14f + (7f * MathF.Sin(t * Tau));
            p.HeadTurn.X = -8f;
            p.EarTurn = new(-18f, 0f, 0f);
            p.TailTurn = new(12f, 8f * MathF.Sin(t * Tau), 0f);
        }, 1.5f / 0.26f);
        if (!shape.HasWings)
        {
            yield break;
        }

        yield return new("fly", 0.42f, static (p, t) =>
        {
            float beat = MathF.Sin(t * Tau);
            // The body moves against the wings: it is lowest, at -0.02, when they are highest, and
            // at 0.12 when they are lowest.
            p.Hips.Y = 0.05f - (0.07f * beat);
            p.HipsTurn.X = 4f;
            p.NeckTurn.X = 8f;
            p.HeadTurn.X = -8f;
            p.WingTurn = new(-8f * MathF.Cos(t * Tau), 0f, 6f + (30f * beat));
            p.TailTurn = new(4f * beat, 5f * MathF.Sin(t * Tau), 0f);
            p.PlaceBothFeet(AnimalPose.HindRight, new(0f, 0.2f, -0.45f));
            p.PlaceBothFeet(AnimalPose.FrontRight, new(0f, 0.34f, 0.1f));
        });
        yield return new("fire", 0.7f, static (p, t) =>
        {
            Breathe(p, t);
            p.WingTurn = FoldedWingTurn * 0.6f;
            float push = Ease(t, 0.1f, 0.35f) - Ease(t, 0.8f, 1f);
            // The neck first draws back, to about -23 degrees at t = 0.15, and then pushes forward
            // to 12 until t = 0.8. Both parts end at 0, so the motion stops near the standing
            // pose.
            p.NeckTurn.X = -24f * (Ease(t, 0f, 0.1f) - Ease(t, 0.2f, 0.35f)) + (12f * push);
            p.HeadTurn.X = 6f * push;
            p.EyeOpenness = 1f - (0.6f * push);
        })
        {
            Loops = false,
        };
        yield return new("roar", 1.3f, static (p, t) =>
        {
            Breathe(p, t);
            // The call lies within the time in which the body is up, so the animal rises first,
            // shakes while it calls, and sinks after it.
            float up = Ease(t, 0.05f, 0.3f) - Ease(t, 0.8f, 1f);
            float call = Ease(t, 0.25f, 0.4f) - Ease(t, 0.7f, 0.85f);
            p.HipsTurn.X = -9f * up;
            p.NeckTurn = new(-26f * up, 8f * call * MathF.Sin(t * Tau * 2f), 0f);
            p.HeadTurn = new((-14f * up) + (4f * call * MathF.Sin(t * Tau * 9f)), 0f, 0f);
            p.WingTurn = (FoldedWingTurn * (1f - up)) + new Vector3(0f, 0f, (36f * up) + (6f * call * MathF.Sin(t * Tau * 3f)));
            p.TailTurn = new(6f * up, 14f * MathF.Sin(t * Tau), 0f);
            p.EyeOpenness = 1f - (0.7f * call);
        })
        {
            Loops = false,
        };
        yield return new("whip", 0.5f, static (p, t) =>
        {
            Breathe(p, t);
            p.WingTurn = FoldedWingTurn;
            // The second sine makes the swing start and stop softly. The tail goes to about 0.71
            // at t = 0.25 and to -0.71 at 0.75; its three joints each take the turn, so it adds up
            // towards the tip.
            float way = MathF.Sin(t * Tau) * MathF.Sin(t * MathF.PI);
            p.HipsTurn.Y = 16f * way;
            p.HeadTurn.Y = -22f * way;
            p.TailTurn = new(-4f, 44f * way, 0f);
        })
        {
            Loops = false,
        };
    }
}
