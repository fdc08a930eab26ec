/*
 * Models a parked van that faces positive Z, with its wheels standing on Y 0. Build hands the
 * scene object to the shared Prop, which holds Draw as its recipe, and Draw stacks body, cabin and
 * roof so that each sinks a little into the one below.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Van
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/van")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Post(Palette.Teal, 0f, 0.28f, 0f, 1.5f, 0.62f, 3.1f, 0.16f);
        m.Post(Palette.Cream, 0f, 0.78f, -0.18f, 1.42f, 0.85f, 2.6f, 0.2f);
        m.Post(Palette.White, 0f, 1.6f, -0.18f, 1.3f, 0.07f, 2.3f, 0.03f);
        // The pane leans back by 0.03 over its height. Its thickness of 0.03 keeps the outer face,
        // at 1.13 even at the top, before the cabin's front at 1.12.
        m.Paint(Palette.Sky, Finish.Pane).Plate(new Vector3(-0.58f, 0.95f, 1.13f), Vector3.UnitX * 1.16f, new Vector3(0f, 0.5f, -0.03f), Vector3.UnitZ * 0.03f);
        foreach (float x in (ReadOnlySpan<float>)[-0.72f, 0.72f])
        {
            m.Paint(Palette.Sky, Finish.Pane).Post(new Vector3(x, 1f, 0.6f), 0.03f, 0.42f, 0.7f);
            m.Paint(Palette.Sky, Finish.Pane).Post(new Vector3(x, 1f, -0.7f), 0.03f, 0.42f, 1f);
            m.Paint(Palette.Lamp, Finish.Glow).Ball(new Vector3(x * 0.72f, 0.62f, 1.53f), new Vector3(0.13f, 0.13f, 0.06f));
            m.Paint(Palette.Red, Finish.Glow).Ball(new Vector3(x * 0.8f, 0.62f, -1.53f), new Vector3(0.09f, 0.09f, 0.05f));
            foreach (float z in (ReadOnlySpan<float>)[-0.95f, 0.95f])
            {
                // Radius and axle height are both 0.3, so the tyre just touches the ground. It
                // reaches 0.81 to the side, past the body's 0.75, and the hub sticks out another
                // 0.01.
                m.Rod(Palette.MetalDark, new Vector3(x - 0.09f, 0.3f, z), new Vector3(x + 0.09f, 0.3f, z), 0.3f, 14);
                m.Rod(Palette.Cream, new Vector3(x - 0.1f, 0.3f, z), new Vector3(x + 0.1f, 0.3f, z), 0.15f, 10);
            }
        }

        m.Post(Palette.Metal, 0f, 0.28f, 1.5f, 1.4f, 0.14f, 0.12f, 0.04f);
        m.Post(Palette.Metal, 0f, 0.28f, -1.5f, 1.4f, 0.14f, 0.12f, 0.04f);
        m.SolidPost(Vector3.Zero, 1.55f, 1.65f, 3.2f);
    }
}
