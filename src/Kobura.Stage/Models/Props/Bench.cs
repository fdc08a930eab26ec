/*
 * Draws a wooden bench in two forms that share Draw, which adds the left seat. The right place is
 * either a second seat or taken by a sleeping cat, so only one person can sit beside the cat.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Bench
{
    public static readonly Prop Prop = new(static m =>
    {
        Draw(m);
        m.Seat(new Vector3(0.38f, 0.36f, 0.02f));
    });

    public static readonly Prop WithCat = new(static m =>
    {
        Draw(m);
        m.Put(SleepingCat.Prop, new Vector3(0.38f, 0.4f, 0f));
    });

    [Template("props/bench")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        for (int i = 0; i < 3; i++)
        {
            m.Post(Palette.WoodLight.Vary(i), 0f, 0.32f, (i * 0.14f) - 0.12f, 1.5f, 0.04f, 0.12f, 0.012f);
        }

        for (int i = 0; i < 2; i++)
        {
            // The offset of 5 gives the back other numbers than the seat boards, which use 0 to 2.
            m.Post(Palette.WoodLight.Vary(i + 5), 0f, 0.46f + (i * 0.15f), -0.24f, 1.5f, 0.12f, 0.035f, 0.012f);
        }

        foreach (float x in (ReadOnlySpan<float>)[-0.6f, 0.6f])
        {
            m.Post(Palette.Teal, x, 0f, 0.13f, 0.06f, 0.32f, 0.06f);
            m.Post(Palette.Teal, x, 0f, -0.22f, 0.06f, 0.72f, 0.05f);
            m.Post(Palette.Teal, x, 0.28f, -0.04f, 0.06f, 0.04f, 0.4f);
        }

        m.Seat(new Vector3(-0.38f, 0.36f, 0.02f));
        // The box ends at 0.38 m, just above the seat, so the back isn't solid.
        m.SolidPost(new Vector3(0f, 0f, -0.04f), 1.5f, 0.38f, 0.46f);
    }
}
