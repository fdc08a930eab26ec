/*
 * Models a snail with a soft body and a hard shell that rocks on its own bone. Joints places the
 * skeleton, Make hangs lumps and hard parts on it, and each motion poses it through Creep. Creep
 * runs first in each motion, and the lines after it replace single turns, so swapping them would
 * lose the gesture. The shell and the balls on the stalks are hard parts and do not melt into the
 * skin.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal sealed record Snail(AnimalShape Look) : IAnimalBody
{
    private static readonly Vector3 Hips = new(0f, 0.07f, -0.06f), Chest = new(0f, 0.07f, 0.14f),
        Neck = new(0f, 0.1f, 0.24f), Head = new(0f, 0.24f, 0.28f), Shell = new(0f, 0.27f, -0.06f);

    private AnimalShape Face => Look with { HeadRadius = 0.098f, Snout = 0f, Ears = Ears.None, Nose = Palette.Rose };

    private Vector3 FaceAt => Head + new Vector3(0f, 0.05f, 0.03f);

    public Color Fur => Look.Fur;

    public IReadOnlyList<AnimalMotion> Motions =>
    [
        new("stand", 4f, static (p, t) => Creep(p, t, 0.3f)),
        new("look", 5f, static (p, t) =>
        {
            Creep(p, t, 0.3f);
            p.HeadTurn.Y = 34f * MathF.Sin(t * MathF.Tau);
        }),
        new("greet", 1.6f, static (p, t) =>
        {
            Creep(p, t, 0.3f);
            // Replaces the neck's turn from Creep, while the head keeps its small counter-turn.
            p.NeckTurn.X = -14f;
            p.EarTurn = new(0f, 0f, -30f * MathF.Sin(t * MathF.Tau * 2f));
        }),
        new("walk", 1.2f, static (p, t) => Creep(p, t, 1f), 6f),
        new("run", 0.7f, static (p, t) =>
        {
            Creep(p, t, 1.5f);
            p.EarTurn.X = -30f;
        }, 16f),
    ];

    public AnimalBones Joints()
    {
        var bones = new AnimalBones();
        bones.Add("Hips", null, Hips);
        bones.Add("Chest", "Hips", Chest);
        bones.Add("Neck", "Chest", Neck);
        bones.Add("Head", "Neck", Head);
        bones.Add("Eyes", "Head", FaceAt + (new Vector3(0f, 0.06f, 0.8f) * Face.HeadRadius));
        bones.AddPair("Ear", "Head", FaceAt + (new Vector3(0.42f, 0.75f, 0.1f) * Face.HeadRadius));
        bones.Add("Tail1", "Hips", new(0f, 0.05f, -0.22f));
        // The joint lies 0.14 below the shell's centre, at height 0.13, so the shell rocks on its
        // base instead of spinning about its middle.
        bones.Add("Shell", "Hips", Shell - new Vector3(0f, 0.14f, 0f));
        return bones;
    }

    public Plush Make()
    {
        // At this softness the skin's grid has cells of 0.4 * 0.026, about 0.01, still finer than
        // the stalks' radius of 0.014.
        var body = new Plush(Joints()) { Softness = 0.026f };
        body.Egg("Hips", Hips, new(0.1f, 0.068f, 0.2f), Fur);
        body.Egg("Chest", Chest, new(0.092f, 0.066f, 0.14f), Fur);
        // Starts at the place of the "Tail1" joint, which is written out in Joints as well; the
        // two must change together.
        body.Rod("Tail1", new(0f, 0.05f, -0.22f), new(0f, 0.025f, -0.42f), 0.055f, 0.018f, Fur);
        body.Rod("Neck", Neck, Head, 0.075f, 0.062f, Fur);
        AnimalHead.AddTo(body, Face, FaceAt);
        foreach (string side in (ReadOnlySpan<string>)["EarRight", "EarLeft"])
        {
            var foot = body.Bones.At(side);
            // The sign of the foot's X makes either stalk lean outwards.
            var tip = foot + new Vector3(MathF.Sign(foot.X) * 0.03f, 0.13f, 0.02f);
            body.Rod(side, foot - new Vector3(0f, 0.02f, 0f), tip, 0.017f, 0.014f, Fur);
            body.On(side, Palette.Coral).Ball(tip, 0.026f, 2);
        }

        body.On("Shell", Palette.Coral).Ball(Shell, new Vector3(0.14f, 0.21f, 0.21f), 4);
        foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
        {
            for (int i = 0; i < 26; i++)
            {
                // Half a radian per dot gives almost two turns over 26 dots, while the distance
                // from the centre shrinks from 0.175 to about 0.013.
                var (sin, cos) = MathF.SinCos(i * 0.5f);
                float far = 0.175f * (1f - (i / 27f));
                body.On("Shell", i % 2 == 0 ? Palette.Cream : Palette.Mustard)
                    .Ball(Shell + new Vector3(side * 0.14f * MathF.Sqrt(MathF.Max(0f, 1f - (far * far / 0.0441f))), sin * far, cos * far), 0.027f - (i * 0.0004f), 2);
            }
        }

        return body;
    }

    private static void Creep(AnimalPose p, float t, float how)
    {
        float wave = MathF.Sin(t * MathF.Tau);
        p.Hips.Z = 0.3f * how * wave;
        p.ChestTurn.X = 5f * how * MathF.Sin((t * MathF.Tau) - 0.9f);
        p.NeckTurn.X = 6f * how * wave;
        // Undoes the neck's turn, so the face stays level while the neck rocks.
        p.HeadTurn.X = -6f * how * wave;
        // Not scaled by how: the stalks sway as far at rest as on the move.
        p.EarTurn = new(5f * wave, 0f, 6f * MathF.Sin((t * MathF.Tau) + 1f));
        p.EyeOpenness = t is > 0.44f and < 0.47f ? 0f : 1f;
        p.Turns["Shell"] = new(4f * how * MathF.Sin((t * MathF.Tau) + 1.4f), 0f, 3f * how * wave);
    }
}
