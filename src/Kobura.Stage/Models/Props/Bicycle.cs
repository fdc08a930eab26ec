/*
 * Draws a bicycle in five colours, with or without a note in its front box. The props are created
 * once in two arrays, and callers choose one by number. The template builds the first colour with
 * the note, while Prop and Of give bicycles without it.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Bicycle
{
    private static readonly Prop[] Kinds =
    [
        .. new[] { Palette.Coral, Palette.Teal, Palette.Mustard, Palette.Navy, Palette.White }.Select(static color => new Prop(m => Draw(m, color))),
    ];

    /// <summary>
    /// Must stay below Kinds, because static fields are initialized in the order of the text and
    /// this one reads the other.
    /// </summary>
    private static readonly Prop[] KindsWithNote =
    [
        .. Kinds.Select(static kind => new Prop(m => m.Put(kind, Vector3.Zero).Thing("quests/bicycle-note", new Vector3(0f, 0.72f, 0.47f), 20f))),
    ];

    public static Prop Prop => Kinds[0];

    /// <summary>
    /// Numbers past the end start again: 7 gives 7 % 5 = 2, mustard. A negative number would give a
    /// negative index and throw.
    /// </summary>
    public static Prop Of(int number) => Kinds[number % Kinds.Length];

    public static Prop WithNote(int number) => KindsWithNote[number % KindsWithNote.Length];

    [Template("props/bicycle")]
    public static void Build(SceneObject it) => WithNote(0).Build(it);

    private static void Draw(Model m, Color color)
    {
        foreach (float z in (ReadOnlySpan<float>)[-0.45f, 0.45f])
        {
            Wheel(m, new Vector3(0f, 0.27f, z));
        }

        // The rods to the wheels repeat the hub positions (0.27 high, 0.45 to the front and back),
        // so they must change together with the wheels.
        Vector3 crank = new(0f, 0.3f, -0.05f), saddle = new(0f, 0.62f, -0.2f), neck = new(0f, 0.66f, 0.3f);
        m.Rod(color, crank, saddle, 0.022f, 5);
        m.Rod(color, crank, neck, 0.025f, 5);
        m.Rod(color, crank, new Vector3(0f, 0.27f, -0.45f), 0.018f, 5);
        m.Rod(color, saddle, new Vector3(0f, 0.27f, -0.45f), 0.018f, 5);
        m.Rod(Palette.Metal, new Vector3(0f, 0.78f, 0.27f), new Vector3(0f, 0.27f, 0.45f), 0.02f, 5);
        m.Rod(Palette.Metal, new Vector3(-0.22f, 0.82f, 0.2f), new Vector3(0.22f, 0.82f, 0.2f), 0.016f, 5);
        m.Post(Palette.WoodDark, 0f, 0.63f, -0.22f, 0.14f, 0.05f, 0.24f, 0.02f);
        m.Post(Palette.WoodLight, 0f, 0.62f, 0.47f, 0.3f, 0.2f, 0.24f, 0.03f);
        m.SolidPost(Vector3.Zero, 0.35f, 0.85f, 1.4f);
    }
    private static void Wheel(Model m, Vector3 center)
    {
        const int Sides = 12;
        for (int i = 0; i < Sides; i++)
        {
            m.Rod(Palette.MetalDark, Rim(i), Rim(i + 1), 0.022f, 4);
        }

        // Points 1 and 7, and 4 and 10, lie opposite each other, so the two spokes cross in the
        // hub at a right angle.
        m.Rod(Palette.Metal, Rim(1), Rim(1 + (Sides / 2)), 0.006f, 3);
        m.Rod(Palette.Metal, Rim(4), Rim(4 + (Sides / 2)), 0.006f, 3);

        Vector3 Rim(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
            return center + new Vector3(0f, sin * 0.25f, cos * 0.25f);
        }
    }
}
