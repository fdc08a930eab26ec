/*
 * Describes small creatures with a round body and any number of paired limbs, as another body that
 * AnimalKind can use. Joints and Make number the limbs alike, as Limb0Right and so on, and the
 * motions turn those bones by name. There are no hind or front legs, so the rig solves no feet and
 * places in a pose count in heights of the hips. Motions begin with Rest, and Gait adds movement
 * that depends on how the creature goes.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>A creature such as an insect, crab, fish or plant. It has a round body with a face, and any number of limbs.</summary>
internal sealed record Critter(Color Fur, Color Second) : IAnimalBody
{
    private const float Tau = MathF.Tau;

    public Going Going { get; init; } = Going.Scuttles;

    public float MiddleHeight { get; init; } = 0.14f;

    /// <summary>Half of the body's size.</summary>
    public Vector3 Body { get; init; } = new(0.11f, 0.085f, 0.12f);

    public Vector3 HeadOffset { get; init; } = new(0f, 0.08f, 0.08f);

    /// <summary>0 for a creature without a head.</summary>
    public float HeadRadius { get; init; } = 0.095f;

    public Color? Face { get; init; }

    public float Snout { get; init; }

    public IReadOnlyList<Limb> Limbs { get; init; } = [];

    public float? Softness { get; init; }

    public Action<Plush, Critter>? AddDetails { get; init; }

    public Vector3 Middle => new(0f, MiddleHeight, 0f);

    public Vector3 FaceAt => Middle + HeadOffset;

    /// <summary>
    /// Lends the head code an animal with the same face, since AnimalHead draws from an
    /// AnimalShape.
    /// </summary>
    private AnimalShape Looks => new(Face ?? Fur, Second) { HeadRadius = HeadRadius, Snout = Snout, Ears = Ears.None };

    public IReadOnlyList<AnimalMotion> Motions =>
    [
        new("stand", 3f, (p, t) => Rest(p, t)),
        new("look", 4f, (p, t) =>
        {
            Rest(p, t);
            p.HeadTurn = new(0f, 32f * MathF.Sin(t * Tau), 6f * MathF.Sin(t * Tau));
        }),
        new("greet", 1.2f, (p, t) =>
        {
            Rest(p, t);
            p.Hips.Y += 0.25f * MathF.Abs(MathF.Sin(t * Tau * 2f));
            p.HeadTurn.Z = 10f * MathF.Sin(t * Tau * 2f);
            // Replaces the limb turns from Rest. The doubled time still ends on a whole cycle, so
            // the loop closes.
            MoveLimbs(p, t * 2f, 1.4f);
        }),
        Gait("walk", 0.7f, 1f, 1f),
        Gait("run", 0.42f, 2.6f, 1.6f),
    ];

    public AnimalBones Joints()
    {
        var bones = new AnimalBones();
        // The height of this joint is the leg length for the rig, so it must be above the ground:
        // MiddleHeight has to exceed half of Body.Y. The default is 0.0975.
        bones.Add("Hips", null, Middle - new Vector3(0f, Body.Y * 0.5f, 0f));
        bones.Add("Chest", "Hips", Middle + new Vector3(0f, 0f, 0.01f));
        bones.Add("Back", "Chest", Middle);
        bones.Add("Head", "Chest", Middle + (HeadOffset * 0.6f));
        bones.Add("Top", "Head", FaceAt + new Vector3(0f, HeadRadius * 0.8f, 0f));
        // Also added for a creature without a head, because each clip has a track that scales this
        // joint.
        bones.Add("Eyes", "Head", FaceAt + (new Vector3(0f, 0.06f, 0.8f) * HeadRadius));
        for (int i = 0; i < Limbs.Count; i++)
        {
            bones.AddPair($"Limb{i}", "Chest", Middle + Limbs[i].From);
        }

        return bones;
    }

    public Plush Make()
    {
        // The lower limit matters for a creature without a head, whose radius of 0 would give no
        // softness.
        var body = new Plush(Joints()) { Softness = Softness ?? Math.Clamp(HeadRadius * 0.18f, 0.008f, 0.02f) };
        body.Egg("Chest", Middle, Body, Fur);
        body.Patch(Middle + new Vector3(0f, -Body.Y * 0.35f, Body.Z * 0.75f), new(Body.X * 0.68f, Body.Y * 0.8f, Body.Z * 0.6f), Second);
        if (HeadRadius > 0f)
        {
            AnimalHead.AddTo(body, Looks, FaceAt);
        }

        for (int i = 0; i < Limbs.Count; i++)
        {
            var limb = Limbs[i];
            foreach (var (side, way) in (ReadOnlySpan<(string, float)>)[("Right", 1f), ("Left", -1f)])
            {
                // Only the right limb is described; the left one is the same with X reversed.
                var mirror = new Vector3(way, 1f, 1f);
                var (from, to) = (Middle + (limb.From * mirror), Middle + (limb.To * mirror));
                string bone = $"Limb{i}{side}";
                if (limb.IsWing)
                {
                    var along = to - from;
                    for (int k = 0; k < 3; k++)
                    {
                        // Three flattened balls at 0.3, 0.62 and 0.94 of the way out, each smaller
                        // than the last, make up a wing.
                        float part = 0.3f + (k * 0.32f);
                        float size = limb.Radius * (1f - (k * 0.16f));
                        body.On(bone, k % 2 == 0 ? limb.Color : limb.Color.Shade(1.12f)).Ball(
                            from + (along * part),
                            new Vector3(MathF.Max(size * 0.8f, MathF.Abs(along.X) * 0.3f), MathF.Max(0.008f, MathF.Abs(along.Y) * 0.24f), size), 2);
                    }
                }
                else
                {
                    // Lifts the middle of the limb and moves it outwards, so a leg arches instead
                    // of running straight.
                    var knee = ((from + to) / 2f) + new Vector3(way * limb.Radius * 0.8f, limb.Radius * 0.9f, 0f);
                    body.Rod(bone, from, knee, limb.Radius, limb.Radius * 0.95f, limb.Color);
                    body.Rod(bone, knee, to, limb.Radius * 0.95f, limb.Radius * 0.8f, limb.Color);
                }
            }
        }

        AddDetails?.Invoke(body, this);
        return body;
    }

    /// <summary>
    /// The speed is in metres per second and how is the strength of the movement.
    /// </summary>
    private AnimalMotion Gait(string name, float seconds, float speed, float how)
    {
        float leg = Joints().At("Hips").Y;
        return new(name, seconds, (p, t) =>
        {
            Rest(p, t);
            MoveLimbs(p, t, how);
            float wave = MathF.Sin(t * Tau);
            switch (Going)
            {
                case Going.Hovers:
                    p.HipsTurn = new(9f * how, 0f, 3f * wave);
                    p.HeadTurn.X = -7f * how;
                    break;
                case Going.Hops:
                    // Replaces the bob from Rest. The absolute value gives two hops in a cycle,
                    // each up to 0.9 hip heights at a strength of 1 and 1.44 at the 1.6 of a run.
                    p.Hips.Y = 0.9f * how * MathF.Abs(wave);
                    p.HipsTurn.X = 10f * how * MathF.Cos(t * Tau * 2f);
                    break;
                case Going.Waddles:
                    p.HipsTurn = new(4f * how, 9f * how * wave, 8f * how * MathF.Cos(t * Tau));
                    p.Hips.Y = 0.1f * how * MathF.Abs(wave);
                    break;
                default:
                    p.Hips.Y = 0.05f * MathF.Abs(wave);
                    p.HipsTurn.Z = 3f * how * wave;
                    // This is undone neither by the clip's scaling nor by size: ToClip multiplies
                    // by leg and divides by seconds times the root of leg / 0.12, which leaves
                    // just speed, so a walk covers 1 m/s and a run 2.6 at any height.
                    break;
            }
        }, speed * seconds / MathF.Sqrt(leg * 0.12f));
    }

    private void Rest(AnimalPose p, float t)
    {
        float wave = MathF.Sin(t * Tau);
        p.Hips.Y = (Going == Going.Hovers ? 0.12f : 0.03f) * wave;
        p.EyeOpenness = t is > 0.44f and < 0.47f ? 0f : 1f;
        p.Turns["Top"] = new(0f, 0f, 5f * wave);
        // Something that hovers must beat its wings even when it stays in place, six times in a
        // cycle. Gaits and the greeting set the limbs again afterwards.
        if (Going == Going.Hovers)
        {
            MoveLimbs(p, t * 6f, 0.8f);
        }
    }

    private void MoveLimbs(AnimalPose p, float t, float how)
    {
        for (int i = 0; i < Limbs.Count; i++)
        {
            foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
            {
                string bone = $"Limb{i}{(side > 0f ? "Right" : "Left")}";
                // Each pair is 2.4 radians ahead of the one before, so the legs do not step
                // together. Left and right legs are half a cycle apart, but both wings share a
                // phase and beat together.
                float phase = (t * Tau) + (i * 2.4f) + (side > 0f || Limbs[i].IsWing ? 0f : MathF.PI);
                // A wing turns between -24 and 44 degrees, whatever the strength. A leg swings to
                // and fro and is lifted only in the half of the cycle where the cosine is
                // positive, so it goes one way raised and comes back down on the ground.
                p.Turns[bone] = Limbs[i].IsWing
                    ? new(0f, 0f, side * (10f + (34f * MathF.Sin(phase))))
                    : new(0f, -side * 18f * how * MathF.Sin(phase), side * 14f * how * MathF.Max(0f, MathF.Cos(phase)));
            }
        }
    }
}
