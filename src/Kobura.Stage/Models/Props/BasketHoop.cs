/*
 * Draws a basketball hoop in two forms, standing on a post or held by two rods from a wall behind
 * it. Both add their support first and share Draw for the board, ring and net. Draw also places a
 * separate ring object, which has no shape and only carries a tag by which other code can find it.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class BasketHoop
{
    public static readonly Prop Prop = new(static m =>
    {
        m.Post(Palette.Navy, 0f, 0f, -0.9f, 0.18f, 2.6f, 0.18f, 0.03f);
        m.Rod(Palette.Navy, new Vector3(0f, 2.3f, -0.9f), new Vector3(0f, 2.5f, -0.05f), 0.06f);
        m.SolidPost(new Vector3(0f, 0f, -0.9f), 0.2f, 2.6f, 0.2f);
        Draw(m);
    });

    public static readonly Prop OnWall = new(static m =>
    {
        // The rods end 1.6 m behind the board, so the prop must stand that far from the wall.
        foreach (float side in (ReadOnlySpan<float>)[-0.45f, 0.45f])
        {
            m.Rod(Palette.Navy, new Vector3(side, 3.3f, -1.6f), new Vector3(side, 2.9f, -0.02f), 0.04f);
        }

        Draw(m);
    });

    public const string RingTag = "BasketRing";

    [Template("props/basket-ring")]
    public static void BuildRing(SceneObject it) => it.Tag = RingTag;

    [Template("props/basket-hoop")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        // Must stay at the centre of the rim drawn below, which has the same height of 2.32 and
        // the same 0.3 in Rim.
        m.Thing("props/basket-ring", new Vector3(0f, 2.32f, 0.3f));
        m.Post(Palette.White, 0f, 2.2f, 0f, 1.4f, 0.9f, 0.05f, 0.01f);
        m.SolidPost(new Vector3(0f, 2.2f, 0f), 1.4f, 0.9f, 0.05f);
        m.Post(Palette.Red, 0f, 2.35f, 0.03f, 0.5f, 0.04f, 0.01f);
        m.Post(Palette.Red, 0f, 2.7f, 0.03f, 0.5f, 0.04f, 0.01f);
        m.Post(Palette.Red, -0.23f, 2.35f, 0.03f, 0.04f, 0.36f, 0.01f);
        m.Post(Palette.Red, 0.23f, 2.35f, 0.03f, 0.04f, 0.36f, 0.01f);
        for (int i = 0; i < 10; i++)
        {
            Vector3 a = Rim(i, 0.22f, 2.32f), b = Rim(i + 1, 0.22f, 2.32f);
            m.Rod(Palette.Red, a, b, 0.016f, 4);
            // Two strands per side cross between the wide rim and the narrower lower circle. At i
            // = 9, point 10 falls on point 0 and closes the ring.
            m.Rod(Palette.White, a, Rim(i + 1, 0.13f, 1.98f), 0.008f, 3);
            m.Rod(Palette.White, b, Rim(i, 0.13f, 1.98f), 0.008f, 3);
        }

        static Vector3 Rim(int i, float radius, float y)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10f);
            return new Vector3(cos * radius, y, 0.3f + (sin * radius));
        }
    }
}
