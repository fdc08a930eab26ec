/*
 * Models a snake as a chain of rods: a raised neck in front and seven tail joints behind. TailAt
 * gives Joints and Make the same places, and Sway drives the motions with a wave that runs down
 * the tail. The gestures overwrite some of Sway's turns and therefore come after it. Apart from
 * the tongue and what AnimalHead adds, the body is all soft lumps, with the pattern painted on as
 * patches.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal sealed record Snake(AnimalShape Look, Color Pattern) : IAnimalBody
{
    /// <summary>
    /// At most 9 with the taper in Make: there a tenth joint would get a negative radius.
    /// </summary>
    private const int TailJoints = 7;

    private const float Radius = 0.052f, JointLength = 0.13f;

    /// <summary>
    /// Hips and chest lie one radius up, so the underside touches height 0.
    /// </summary>
    private static readonly Vector3 Hips = new(0f, Radius, -0.02f), Chest = new(0f, Radius, 0.12f), Neck = new(0f, Radius * 1.6f, 0.24f), Head = new(0f, 0.34f, 0.27f);

    private AnimalShape Face => Look with { HeadRadius = 0.1f, Snout = 0.3f, Ears = Ears.None };

    public Color Fur => Look.Fur;

    public IReadOnlyList<AnimalMotion> Motions =>
    [
        new("stand", 4f, static (p, t) => Sway(p, t, 0.25f)),
        new("look", 4f, static (p, t) =>
        {
            Sway(p, t, 0.25f);
            // Replaces the head's turn that Sway uses to hold the face still, so here the face
            // follows the body too.
            p.HeadTurn = new(0f, 40f * MathF.Sin(t * MathF.Tau), 10f * MathF.Sin(t * MathF.Tau));
        }),
        new("greet", 2f, static (p, t) =>
        {
            Sway(p, t, 0.4f);
            p.NeckTurn = new(0f, 0f, 16f * MathF.Sin(t * MathF.Tau * 2f));
        }),
        new("walk", 1.8f, static (p, t) => Sway(p, t, 1f), 9f),
        new("run", 1.2f, static (p, t) =>
        {
            Sway(p, t, 1.35f);
            p.NeckTurn.X = 34f;
            // Cancels the neck's 34 degrees, so the face stays level on the lowered neck. The
            // sideways turn from Sway remains.
            p.HeadTurn.X = -34f;
        }, 20f),
    ];

    public AnimalBones Joints()
    {
        var bones = new AnimalBones();
        bones.Add("Hips", null, Hips);
        bones.Add("Chest", "Hips", Chest);
        bones.Add("Neck", "Chest", Neck);
        bones.Add("Head", "Neck", Head);
        bones.Add("Eyes", "Head", FaceAt + (new Vector3(0f, 0.06f, 0.8f) * Face.HeadRadius));
        for (int i = 1; i <= TailJoints; i++)
        {
            bones.Add("Tail" + i, i == 1 ? "Hips" : "Tail" + (i - 1), TailAt(i));
        }

        return bones;
    }

    public Plush Make()
    {
        var body = new Plush(Joints()) { Softness = 0.022f };
        body.Rod("Hips", TailAt(1), Chest, Radius, Radius, Fur);
        body.Rod("Chest", Chest, Neck, Radius, Radius * 0.95f, Fur);
        body.Rod("Neck", Neck, Head, Radius * 0.95f, Radius * 0.8f, Fur);
        body.Patch((Neck + Head) / 2f + new Vector3(0f, 0f, Radius), new(Radius * 0.7f, 0.2f, Radius * 0.7f), Look.Belly);
        for (int i = 1; i <= TailJoints; i++)
        {
            // Each rod starts 0.1 of Radius thicker than it ends, which nearly meets the end of
            // the one before: the second starts at 0.88 where the first ended at 0.89.
            float thick = Radius * (1f - (i * 0.11f));
            body.Rod("Tail" + i, TailAt(i), TailAt(i + 1), thick + (Radius * 0.1f), thick, Fur);
            // Centred on the top of the back, a patch is about 0.07 long on a rod of 0.13, which
            // leaves fur between the marks.
            body.Patch(((TailAt(i) + TailAt(i + 1)) / 2f) + new Vector3(0f, thick, 0f), new(thick * 0.7f, thick, JointLength * 0.27f), Pattern);
        }

        body.Patch(((Hips + Chest) / 2f) + new Vector3(0f, Radius, 0f), new(Radius * 0.7f, Radius, JointLength * 0.3f), Pattern);
        AnimalHead.AddTo(body, Face, FaceAt);
        var tongue = FaceAt + (new Vector3(0f, -0.32f, 1.15f) * Face.HeadRadius);
        body.On("Head", Palette.Red).Rod(tongue, tongue + new Vector3(0f, -0.006f, 0.05f), 0.007f, 6);
        return body;
    }

    private Vector3 FaceAt => Head + (new Vector3(0f, 0.5f, 0.3f) * Face.HeadRadius);

    /// <summary>
    /// Joints lie half a length, then whole lengths, behind the hips. From the fifth on they sink
    /// by 0.004 each, as the tail gets thinner: the end at i = 8 lies at 0.036 instead of 0.052.
    /// </summary>
    private static Vector3 TailAt(int i) => Hips - new Vector3(0f, MathF.Max(0f, i - 4f) * 0.004f, (i - 0.5f) * JointLength);

    private static void Sway(AnimalPose p, float t, float how)
    {
        p.HipsTurn.Y = 16f * how * MathF.Sin(t * MathF.Tau);
        p.ChestTurn.Y = -26f * how * MathF.Sin((t * MathF.Tau) + 0.6f);
        p.NeckTurn = new(3f * MathF.Sin(t * MathF.Tau), 0f, 0f);
        // Must follow the two turns it reads. It cancels them, so the face keeps looking ahead: at
        // t = 0.25 and how = 1, 16 and about -21.5 give 5.5.
        p.HeadTurn.Y = -p.HipsTurn.Y - p.ChestTurn.Y;
        p.EyeOpenness = t is > 0.44f and < 0.47f ? 0f : 1f;
        for (int i = 1; i <= TailJoints; i++)
        {
            // Seven joints with a lag of 0.95 each span 5.7 radians, close to one full wave along
            // the tail.
            p.Turns["Tail" + i] = new(0f, 30f * how * MathF.Sin((t * MathF.Tau) - (i * 0.95f)), 0f);
        }
    }
}
