/*
 * Draws a lying cat from balls and rods, in a choice of coat and tail. Prop, which the template
 * uses, has a tail that hangs below the origin and so suits a ledge, while OnGround and InCoat use
 * a tail that stays above it. Draw makes the body and then follows the tail's curve in short
 * pieces.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class SleepingCat
{
    /// <summary>
    /// Four points of a cubic Bézier curve: the first and last are its ends, and the two between
    /// pull it towards them. Both tails start at the same point, at the rear of the body.
    /// </summary>
    private static readonly Vector3[] HangingTail = [new(-0.2f, 0.06f, 0.03f), new(-0.34f, 0.1f, 0.16f), new(-0.26f, -0.34f, 0.13f), new(-0.13f, -0.2f, 0.17f)];
    private static readonly Vector3[] CurledTail = [new(-0.2f, 0.06f, 0.03f), new(-0.42f, 0.02f, 0.1f), new(-0.26f, 0.02f, 0.3f), new(0f, 0.025f, 0.16f)];

    public static readonly Prop Prop = new(static m => Draw(m, Palette.Metal, Palette.White, HangingTail));

    public static readonly Prop OnGround = InCoat(Palette.Metal, Palette.White);

    public static Prop InCoat(Color fur, Color light) => new(m => Draw(m, fur, light, CurledTail));

    [Template("props/sleeping-cat")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m, Color fur, Color light, Vector3[] tail)
    {
        m.SolidPost(Vector3.Zero, 0.5f, 0.5f, 0.3f);
        m.Thing("props/sleeper", Vector3.Zero);
        m.Paint(fur).Ball(new Vector3(0f, 0.09f, 0f), new Vector3(0.2f, 0.1f, 0.1f), 2);
        m.Paint(fur).Ball(new Vector3(-0.12f, 0.1f, 0.01f), new Vector3(0.11f, 0.11f, 0.1f), 2);
        var head = new Vector3(0.2f, 0.11f, 0.04f);
        m.Paint(fur).Ball(head, new Vector3(0.085f, 0.075f, 0.08f), 2);
        m.Paint(light).Ball(head + new Vector3(0.03f, -0.02f, 0.05f), new Vector3(0.04f, 0.03f, 0.035f), 1);
        m.Paint(Palette.Rose).Ball(head + new Vector3(0.035f, -0.005f, 0.085f), 0.009f, 0);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Paint(fur).Rod(head + new Vector3(side * 0.045f, 0.045f, 0f), head + new Vector3(side * 0.06f, 0.115f, 0f), 0.032f, 4, 0f);
            m.Post(Palette.Navy, head.X + 0.02f + (side * 0.035f), head.Y + 0.01f, head.Z + 0.074f, 0.026f, 0.006f, 0.006f);
            m.Paint(light).Ball(new Vector3(0.13f + (side * 0.035f), 0.025f, 0.1f), new Vector3(0.028f, 0.022f, 0.045f), 1);
        }

        const int Parts = 12;
        var last = Tail(tail, 0f);
        for (int i = 1; i <= Parts; i++)
        {
            var next = Tail(tail, i / (float)Parts);
            // Pieces 10, 11 and 12 make the light tip.
            var color = i > Parts - 3 ? light : fur;
            m.Rod(color, last, next, 0.023f, 6);
            // A ball at each joint fills the wedge between two rods that meet at an angle, and the
            // last one rounds the tip.
            m.Paint(color).Ball(next, 0.02f, 1);
            last = next;
        }
    }

    /// <summary>
    /// Part 0 gives bow[0] and part 1 gives bow[3]. Halfway the weights are 1/8, 3/8, 3/8 and 1/8,
    /// which puts the hanging tail at y -0.1075.
    /// </summary>
    private static Vector3 Tail(Vector3[] bow, float part)
    {
        float left = 1f - part;
        return (bow[0] * left * left * left) + (bow[1] * 3f * left * left * part) + (bow[2] * 3f * left * part * part) + (bow[3] * part * part * part);
    }
}
