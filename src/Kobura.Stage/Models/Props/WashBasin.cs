/*
 * Models a stone basin with a low back wall and four taps in a row, which face positive Z.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class WashBasin
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/wash-basin")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Post(Palette.Stone, 0f, 0f, 0f, 2.2f, 0.5f, 0.5f, 0.03f);
        m.Post(Palette.Stone, 0f, 0.5f, -0.2f, 2.2f, 0.45f, 0.1f, 0.02f);
        // The water's top is at 0.51, just above the stone at 0.5, which would otherwise hide it.
        m.Post(Palette.Sky, 0f, 0.49f, 0.03f, 2f, 0.02f, 0.3f);
        for (int i = 0; i < 4; i++)
        {
            float x = (i - 1.5f) * 0.5f;
            // The pipe starts at the front of the back wall, at -0.15, and the spout below bends
            // down from its end, over the water.
            m.Rod(Palette.Metal, new Vector3(x, 0.8f, -0.15f), new Vector3(x, 0.8f, 0.02f), 0.022f);
            m.Rod(Palette.Metal, new Vector3(x, 0.81f, 0.01f), new Vector3(x, 0.72f, 0.02f), 0.022f);
            m.Post(Palette.Coral, x, 0.83f, -0.06f, 0.08f, 0.025f, 0.03f);
        }

        m.SolidPost(Vector3.Zero, 2.2f, 0.9f, 0.5f);
    }
}
