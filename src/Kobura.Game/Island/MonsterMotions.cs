/*
 * Defines the monster's own motions as functions that set a pose from t, the share of the motion
 * that has passed, from 0 to 1. Each motion takes its name from the MonsterAct member, so renaming
 * a member renames its motion too. Once builds those that play a single time, and only Stunned is
 * made without it. Attacks get their timing from Blow and hits from Jolt, so a change there shifts
 * all motions of that sort.
 */
using System.Numerics;
using Kobura.Stage.Things;

namespace Kobura.Game.Island;

internal static class MonsterMotions
{
    private const float Tau = MathF.Tau;

    public static IReadOnlyList<AnimalMotion> All { get; } =
    [
        Once(MonsterAct.GetUp, 1.1f, static (p, t) =>
        {
            // The body rises from 2.6 below its normal height between t = 0.1 and 0.6. The head
            // shake starts at 0.55, as the rise ends, and fades before the motion is over, while
            // the arms come down.
            float up = AnimalMotions.Ease(t, 0.1f, 0.6f);
            p.Hips.Y = -2.6f * (1f - up);
            p.PlaceBothFeet(AnimalPose.FrontRight, new(-0.2f, 1.6f * (1f - AnimalMotions.Ease(t, 0.6f, 1f)), 0.4f));
            p.HeadTurn = new(0f, 26f * MathF.Sin(t * Tau * 5f) * AnimalMotions.Ease(t, 0.55f, 0.65f) * (1f - AnimalMotions.Ease(t, 0.85f, 1f)), 0f);
        }),
        new(MonsterAct.Stunned.ToString(), 1.6f, static (p, t) =>
        {
            // Each wave completes whole turns within t, so the last pose equals the first and the
            // motion repeats without a jump.
            p.Hips = new(0.16f * MathF.Sin(t * Tau), -0.12f, 0f);
            p.HipsTurn = new(6f * MathF.Cos(t * Tau), 0f, 9f * MathF.Sin(t * Tau));
            p.HeadTurn = new(18f * MathF.Cos(t * Tau * 2f), 0f, 18f * MathF.Sin(t * Tau * 2f));
            p.EyeOpenness = 0.3f;
        }),

        // Both arms go up and strike down.
        Once(MonsterAct.Attack1, 0.8f, static (p, t) =>
        {
            var (wind, blow) = Blow(t);
            p.ChestTurn.X = (-20f * wind) + (34f * blow);
            p.Hips.Z = 0.35f * blow;
            p.PlaceBothFeet(AnimalPose.FrontRight, new(-0.2f, 0.9f + (1.1f * wind) - (0.5f * blow), 0.5f + (0.7f * blow)));
        }),

        // One arm swings from far behind.
        Once(MonsterAct.Attack2, 0.8f, static (p, t) =>
        {
            var (wind, blow) = Blow(t);
            p.HipsTurn.Y = (-34f * wind) + (40f * blow);
            // The hand passes from 0.7 on one side to -0.7 on the other while the hips turn with
            // it, which makes the swing sweep across the front.
            p.Feet[AnimalPose.FrontRight] = new(0.7f * (wind - blow), 0.9f, (-0.3f * wind) + (1.1f * blow));
            p.Feet[AnimalPose.FrontLeft] = new(0.2f, 0.6f, 0.3f);
        }),

        // The monster pushes with its belly.
        Once(MonsterAct.Attack3, 0.9f, static (p, t) =>
        {
            var (wind, blow) = Blow(t);
            p.Hips = new(0f, (-0.25f * wind) + (0.25f * blow), (-0.3f * wind) + (0.7f * blow));
            p.HipsTurn.X = (14f * wind) - (22f * blow);
            p.PlaceBothFeet(AnimalPose.FrontRight, new(0.35f, 0.9f, -0.5f * blow));
        }),
        Once(MonsterAct.Damage1, 0.45f, static (p, t) =>
        {
            float hit = Jolt(t);
            p.Hips.Z = -0.3f * hit;
            p.HipsTurn.X = -16f * hit;
            p.HeadTurn.X = -24f * hit;
            p.PlaceBothFeet(AnimalPose.FrontRight, new Vector3(0.5f, 1.1f, 0.3f) * hit);
            p.EyeOpenness = 1f - (0.9f * hit);
        }),
        Once(MonsterAct.Damage2, 0.6f, static (p, t) =>
        {
            float hit = Jolt(t);
            // The spin ends on a full 360 degrees, so the monster faces the way it did before and
            // nothing has to turn back.
            p.HipsTurn = new(0f, 360f * AnimalMotions.Ease(t, 0f, 0.85f), 12f * hit);
            p.PlaceBothFeet(AnimalPose.FrontRight, new Vector3(0.8f, 1f, 0f) * hit);
            p.EyeOpenness = 1f - (0.9f * hit);
        }),

        Once(MonsterAct.Die, 1.3f, static (p, t) =>
        {
            // The monster sits down first and tips over only after that, since the second ease
            // starts where the first ends. Neither returns to 0, so the motion ends lying down,
            // tilted by 82 degrees, unlike the hits.
            float sits = AnimalMotions.Ease(t, 0f, 0.35f), tips = AnimalMotions.Ease(t, 0.35f, 0.7f);
            p.Hips = new(0f, (-0.6f * sits) - (0.1f * tips), -0.5f * tips);
            p.HipsTurn.X = -82f * tips;
            p.PlaceBothFeet(AnimalPose.HindRight, new(0.2f, (0.2f * sits) + (0.35f * tips), 0.8f * sits));
            p.PlaceBothFeet(AnimalPose.FrontRight, new Vector3(0.8f, 0.6f, 0.2f) * sits);
            p.HeadTurn.Z = 20f * MathF.Sin(t * Tau * 2f) * (1f - tips);
            p.EyeOpenness = 1f - (0.9f * tips);
        }),
    ];

    private static AnimalMotion Once(MonsterAct act, float seconds, Action<AnimalPose, float> set) => new(act.ToString(), seconds, set) { Loops = false, HoldsWhileMoved = true };

    /// <summary>How far the monster has drawn back and how far it has struck, each from 0 to 1.</summary>
    private static (float Wind, float Strike) Blow(float t)
    {
        // The strike takes over from the drawing back: at t = 0.42 the values are (1, 0), at 0.7
        // they are (0, 1), and at 1 both are 0, so an attack ends in the pose it began with.
        float strike = AnimalMotions.Ease(t, 0.45f, 0.6f);
        return (AnimalMotions.Ease(t, 0f, 0.4f) * (1f - strike), strike * (1f - AnimalMotions.Ease(t, 0.75f, 1f)));
    }

    /// <summary>
    /// Rises to 1 by t = 0.15, stays there until 0.4 and is back at 0 at the end.
    /// </summary>
    private static float Jolt(float t) => AnimalMotions.Ease(t, 0f, 0.15f) * (1f - AnimalMotions.Ease(t, 0.4f, 1f));
}
