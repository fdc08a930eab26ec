/*
 * Models a bus shelter with a bench, a poster and a light, and the sign beside it. Draw puts Sign
 * into the shelter, and as Sign is a prop of its own, it can also be used alone. Sign is assigned
 * after Prop, so the shelter's drawing mustn't run before the class is initialized.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class BusStop
{
    public static readonly Prop Prop = new(Draw);

    public static readonly Prop Sign = new(DrawSign);

    [Template("props/bus-stop")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        foreach (float x in (ReadOnlySpan<float>)[-1.6f, 1.6f])
        {
            m.Post(Palette.Navy, x, 0f, -0.5f, 0.08f, 2.35f, 0.08f);
            m.Post(Palette.Navy, x, 0f, 0.35f, 0.06f, 2.35f, 0.06f);
            m.Paint(Palette.White, Finish.Glass).Sheet(new Vector3(x, 0.3f, -0.5f), Vector3.UnitY * 1.7f, Vector3.UnitZ * 0.85f);
            // The sides and the back get thin boxes of their own, so that the shelter stays open
            // at the front. One big box would keep players out.
            m.SolidPost(new Vector3(x, 0f, -0.1f), 0.1f, 2.2f, 0.95f);
        }

        m.Post(Palette.Coral, 0f, 2.35f, 0f, 3.6f, 0.12f, 1.5f, 0.04f);
        m.Paint(Palette.White, Finish.Glass).Sheet(new Vector3(-1.6f, 0.5f, -0.5f), Vector3.UnitX * 3.2f, Vector3.UnitY * 1.5f);
        m.Post(Palette.Navy, 0f, 0.45f, -0.5f, 3.2f, 0.05f, 0.05f);
        m.SolidPost(new Vector3(0f, 0f, -0.5f), 3.2f, 2.2f, 0.08f);
        m.Put(Bench.Prop, new Vector3(-0.6f, 0f, -0.12f));
        Poster.Draw(m, new Vector3(0.95f, 0.95f, -0.46f), 0f, 7, 1.1f);

        m.Put(Sign, new Vector3(2.2f, 0f, 0.4f));
        // The strip's top is at 2.31 + 0.04 = 2.35, right at the underside of the roof.
        m.Paint(Palette.Lamp, Finish.Glow).Post(new Vector3(0f, 2.31f, 0f), 1.8f, 0.04f, 0.12f);
        m.Lamp(new Vector3(0f, 2f, 0.3f), 6f, 0.9f);
    }

    private static void DrawSign(Model m)
    {
        m.Rod(Palette.Navy, Vector3.Zero, new Vector3(0f, 2.5f, 0f), 0.035f, 6);
        m.SolidPost(Vector3.Zero, 0.1f, 2.4f, 0.1f);
        // Each face is a model of its own that is turned as a whole, so the text reads correctly
        // from both sides.
        foreach (float side in (ReadOnlySpan<float>)[0f, 180f])
        {
            var sign = new Model();
            sign.Paint(Palette.Mustard).Rod(Vector3.Zero, Vector3.UnitZ * 0.025f, 0.3f, 20);
            Lettering.Write(sign, "BUS", new Vector3(0f, 0.02f, 0.027f), 0.15f, Palette.Navy);
            sign.Post(Palette.White, 0f, -0.85f, 0.012f, 0.46f, 0.5f, 0.024f);
            Lettering.Write(sign, "7 SCHOOL", new Vector3(0f, -0.45f, 0.026f), 0.06f, Palette.Navy);
            Lettering.Write(sign, "9 BEYOND", new Vector3(0f, -0.57f, 0.026f), 0.06f, Palette.Navy);
            Lettering.Write(sign, "LATE AGAIN", new Vector3(0f, -0.73f, 0.026f), 0.045f, Palette.Red);
            // The pole has a radius of 0.035, so an offset of 0.036 keeps the back of the sign
            // just outside it.
            m.Put(sign, new Vector3(0f, 2.45f, side == 0f ? 0.036f : -0.036f), side);
        }
    }
}
