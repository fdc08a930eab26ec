/*
 * Models a scorpion: Joints sets up the skeleton, Make hangs the lumps on it, and Motions turns
 * its bones by name. LegAt and TailAt give both Joints and Make their places, so a change there
 * moves bone and skin together. The bone names are spelled out again in Rest and Trot and must
 * match those in Joints. No state is kept between calls, and a pose depends on the time t alone.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal sealed record Scorpion(AnimalShape Look) : IAnimalBody
{
    /// <summary>
    /// Joints, Make and Trot all count legs by this, so they stay in step.
    /// </summary>
    private const int LegPairs = 4;

    private const float MiddleHeight = 0.13f;

    private static readonly Vector3 Hips = new(0f, MiddleHeight, -0.08f), Chest = new(0f, MiddleHeight, 0.1f), Head = new(0f, MiddleHeight + 0.02f, 0.2f);

    private AnimalShape Face => Look with { HeadRadius = 0.1f, Snout = 0f, Ears = Ears.None, Nose = Palette.Coral };

    /// <summary>
    /// The face sits above and in front of the "Head" joint, so it swings around that joint when
    /// the head turns.
    /// </summary>
    private Vector3 FaceAt => Head + new Vector3(0f, 0.05f, 0.05f);

    public Color Fur => Look.Fur;

    /// <summary>
    /// The sines make whole turns while t goes from 0 to 1, so the pose at the end equals the one
    /// at the start and a motion can repeat without a jump.
    /// </summary>
    public IReadOnlyList<AnimalMotion> Motions =>
    [
        new("stand", 3f, static (p, t) => Rest(p, t)),
        new("look", 4f, static (p, t) =>
        {
            Rest(p, t);
            p.HeadTurn = new(0f, 30f * MathF.Sin(t * MathF.Tau), 0f);
        }),
        new("greet", 1.2f, static (p, t) =>
        {
            Rest(p, t);
            p.Turns["ClawRight"] = new(-34f, 20f * MathF.Sin(t * MathF.Tau * 2f), 0f);
        }),
        new("walk", 0.6f, static (p, t) => Trot(p, t, 1f), 3f),
        new("run", 0.36f, static (p, t) => Trot(p, t, 1.5f), 4.6f),
    ];

    /// <summary>
    /// Plush shares skin among bones numbered below 32, so lumps must not hang on a bone beyond
    /// that.
    /// </summary>
    public AnimalBones Joints()
    {
        var bones = new AnimalBones();
        bones.Add("Hips", null, Hips);
        bones.Add("Chest", "Hips", Chest);
        bones.Add("Head", "Chest", Head);
        bones.Add("Eyes", "Head", FaceAt + (new Vector3(0f, 0.06f, 0.8f) * Face.HeadRadius));
        bones.AddPair("Claw", "Chest", Chest + new Vector3(0.09f, 0f, 0.06f));
        for (int i = 1; i <= LegPairs; i++)
        {
            // Legs 1 and 2 lie at Z -0.125 and -0.05, near the hips; 3 and 4 lie at 0.025 and 0.1,
            // near the chest.
            bones.AddPair($"Leg{i}", i < 3 ? "Hips" : "Chest", LegAt(i));
        }

        for (int i = 1; i <= 4; i++)
        {
            // Each joint hangs on the one before, so turns add up towards the tip.
            bones.Add("Tail" + i, i == 1 ? "Hips" : "Tail" + (i - 1), TailAt(i));
        }

        return bones;
    }

    public Plush Make()
    {
        var body = new Plush(Joints()) { Softness = 0.02f };
        body.Egg("Hips", Hips, new(0.1f, 0.066f, 0.13f), Fur);
        body.Egg("Chest", Chest, new(0.115f, 0.07f, 0.13f), Fur);
        AnimalHead.AddTo(body, Face, FaceAt);
        for (int i = 1; i <= 4; i++)
        {
            body.Egg("Tail" + i, (TailAt(i) + TailAt(i + 1)) / 2f, new Vector3(0.05f - (i * 0.005f)), Fur);
            body.Rod("Tail" + i, TailAt(i), TailAt(i + 1), 0.034f, 0.03f, Look.Belly);
        }

        // The tip has a place, TailAt(5), but no joint, so it goes with the fourth.
        body.On("Tail4", Palette.Mustard).Ball(TailAt(5), 0.05f, 3);
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            string end = side > 0f ? "Right" : "Left";
            var (root, elbow, claw) = (Chest + new Vector3(side * 0.09f, 0f, 0.06f),
                Chest + new Vector3(side * 0.23f, 0.03f, 0.12f), Chest + new Vector3(side * 0.22f, 0.03f, 0.27f));
            body.Rod("Claw" + end, root, elbow, 0.026f, 0.026f, Fur);
            body.Rod("Claw" + end, elbow, claw, 0.026f, 0.034f, Fur);
            // The two fingers of a claw turn opposite ways, and the factor side mirrors them for
            // the other claw.
            body.Egg("Claw" + end, claw + new Vector3(side * 0.03f, 0f, 0.05f), new(0.034f, 0.034f, 0.085f), Fur, new(0f, -side * 14f, 0f));
            body.Egg("Claw" + end, claw + new Vector3(side * -0.035f, 0f, 0.05f), new(0.028f, 0.028f, 0.07f), Fur, new(0f, side * 18f, 0f));
            for (int i = 1; i <= LegPairs; i++)
            {
                var top = LegAt(i) * new Vector3(side, 1f, 1f);
                // The term with i - 2.5 is negative for the rear two pairs and positive for the
                // front two, so the legs fan out.
                var knee = top + new Vector3(side * 0.08f, 0.05f, 0.01f * (i - 2.5f));
                body.Rod($"Leg{i}{end}", top, knee, 0.016f, 0.015f, Look.Belly);
                // Subtracting the knee's height puts the foot at 0.015 whatever MiddleHeight is,
                // just above its radius of 0.013.
                body.Rod($"Leg{i}{end}", knee, knee + new Vector3(side * 0.07f, -knee.Y + 0.015f, 0.02f * (i - 2.5f)), 0.015f, 0.013f, Look.Belly);
            }
        }

        return body;
    }

    private static Vector3 LegAt(int i) => new(0.085f, MiddleHeight - 0.01f, -0.2f + (i * 0.075f));

    /// <summary>
    /// Follows an arc that rises from the rear and curls forward again. Height goes from 0.15 at i
    /// = 1 to about 0.51 at i = 5, while Z goes from -0.18 back to about -0.34 and then to -0.28.
    /// </summary>
    private static Vector3 TailAt(int i)
    {
        var (sin, cos) = MathF.SinCos((i - 1) * 0.62f);
        return Hips + new Vector3(0f, 0.02f + (0.2f * (1f - cos)), -0.1f - (0.17f * sin));
    }

    private static void Rest(AnimalPose p, float t)
    {
        p.Hips.Y = 0.04f * MathF.Sin(t * MathF.Tau);
        p.EyeOpenness = t is > 0.44f and < 0.47f ? 0f : 1f;
        for (int i = 1; i <= 4; i++)
        {
            // The lag of half a radian per joint lets the sway run along the tail.
            p.Turns["Tail" + i] = new(3f * MathF.Sin(t * MathF.Tau), 4f * MathF.Sin((t * MathF.Tau) - (i * 0.5f)), 0f);
        }
    }

    private static void Trot(AnimalPose p, float t, float how)
    {
        Rest(p, t);
        for (int i = 1; i <= LegPairs; i++)
        {
            foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
            {
                // Neighbouring legs and opposite sides are half a turn apart, so the first right
                // leg moves together with the second left one.
                float phase = (t * MathF.Tau) + (i * MathF.PI) + (side > 0f ? 0f : MathF.PI);
                // Cut off at zero, the lift lasts half the cycle and the foot stays down for the
                // other half.
                float lift = MathF.Max(0f, MathF.Cos(phase)) * 16f * how;
                p.Turns[$"Leg{i}{(side > 0f ? "Right" : "Left")}"] = new(0f, -side * 20f * how * MathF.Sin(phase), side * lift);
            }
        }
    }
}
