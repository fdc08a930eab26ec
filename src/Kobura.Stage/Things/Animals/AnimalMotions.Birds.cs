/*
 * Holds the motions of birds, which walk on two legs and have wings. Each one begins with Breathe
 * or Step, which assign fields of the pose, and then replaces or adds to them, so that order must
 * stay. The waves make whole turns within a cycle, so the end of a loop meets its start.
 */
using System.Numerics;

namespace Kobura.Stage.Things;

internal static partial class AnimalMotions
{
    private static AnimalMotion[] Bird() =>
        [
            new("stand", 3.2f, static (p, t) => Breathe(p, t)),
            new("look", 3f, static (p, t) =>
            {
                Breathe(p, t);
                // Goes to 1 by t = 0.1, to -1 by 0.45 and back to 0 by 0.85, and holds still in
                // between, so the head moves in short jerks.
                float way = Ease(t, 0.05f, 0.1f) - (2f * Ease(t, 0.4f, 0.45f)) + Ease(t, 0.8f, 0.85f);
                p.HeadTurn = new(0f, 45f * way, 14f * way);
            }),
            new("walk", 0.6f, static (p, t) =>
            {
                Step(p, t, 0.9f, 0.6f, 0.3f, 0f, 0.5f);
                p.HipsTurn.Z = 5f * MathF.Sin(t * Tau);
                float nod = MathF.Sin(t * Tau * 2f);
                p.NeckTurn.X = 12f * nod;
                // Takes back the tilt of the neck, so the head stays level while the neck nods.
                p.HeadTurn.X = -12f * nod;
            }, 0.9f / 0.6f),
            new("run", 0.4f, static (p, t) =>
            {
                // A foot stands for 0.42 of the cycle and the other follows half a cycle later, so
                // for 0.16 of it neither foot is on the ground.
                Step(p, t, 1.5f, 0.42f, 0.5f, 0f, 0.5f);
                p.Hips.Y += 0.08f * MathF.Sin(t * Tau * 2f);
                p.HipsTurn = new(10f, 0f, 8f * MathF.Sin(t * Tau));
                p.NeckTurn.X = 16f;
                p.HeadTurn.X = -22f;
                p.WingTurn = new(0f, 0f, 62f + (30f * MathF.Sin(t * Tau * 2f)));
            }, 1.5f / 0.42f),
            new("eat", 1.4f, static (p, t) =>
            {
                Breathe(p, t);
                p.HipsTurn.X = 24f;
                p.NeckTurn.X = 44f;
                p.HeadTurn.X = 8f + (16f * MathF.Sin(t * Tau * 3f));
                p.TailTurn.X = 10f;
            }),
            new("greet", 1f, static (p, t) =>
            {
                Breathe(p, t);
                p.Hips.Y += 0.08f * MathF.Abs(MathF.Sin(t * Tau * 2f));
                p.NeckTurn.X = -12f;
                p.WingTurn = new(0f, 0f, 60f + (45f * MathF.Sin(t * Tau * 4f)));
            }),
        ];
}
