/*
 * Draws a tall mast with three glowing lamp heads on a crossbar, together with its light and a
 * solid for the mast.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Floodlight
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/floodlight")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Paint(Palette.White).Lathe(Vector3.Zero, [new(0.2f, 0f), new(0.2f, 0.3f), new(0.09f, 0.5f), new(0.06f, 7f)], 8);
        m.Post(Palette.MetalDark, 0f, 6.8f, 0.05f, 1.7f, 0.1f, 0.1f);
        for (int i = 0; i < 3; i++)
        {
            m.Post(Palette.MetalDark, (i - 1) * 0.6f, 6.85f, 0.12f, 0.46f, 0.4f, 0.22f, 0.02f);
            // The sheet lies 0.005 in front of the housing, which ends at z = 0.23, so the two
            // don't flicker.
            m.Paint(Palette.Lamp, Finish.Glow).Sheet(new Vector3(((i - 1) * 0.6f) - 0.19f, 6.9f, 0.235f), Vector3.UnitX * 0.38f, Vector3.UnitY * 0.3f);
        }

        // The light sits far below and in front of the heads, not at them.
        m.Lamp(new Vector3(0f, 3.6f, 7f), 15f, 1.25f);
        m.SolidPost(Vector3.Zero, 0.3f, 6f, 0.3f);
    }
}
