/*
 * Draws a three-legged easel with a small painted landscape, built from thin layers.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Easel
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/easel")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Rod(Palette.Wood, new Vector3(-0.3f, 0f, 0.15f), new Vector3(-0.03f, 1.4f, -0.05f), 0.02f, 5);
        m.Rod(Palette.Wood, new Vector3(0.3f, 0f, 0.15f), new Vector3(0.03f, 1.4f, -0.05f), 0.02f, 5);
        m.Rod(Palette.Wood, new Vector3(0f, 0f, -0.4f), new Vector3(0f, 1.35f, -0.06f), 0.02f, 5);
        m.Post(Palette.Wood, 0f, 0.6f, 0.1f, 0.56f, 0.03f, 0.08f);
        m.Post(Palette.White, 0f, 0.63f, 0.08f, 0.66f, 0.5f, 0.03f);
        // The layers must keep their order in depth. The white board ends at z = 0.095, the sky at
        // 0.0975 and the grass at 0.1025. The blossom disc dips below the top of the grass at
        // 0.82, so it needs z = 0.106, while the other disc stays above the grass and only has to
        // clear the sky.
        m.Post(Palette.Sky, 0f, 0.66f, 0.09f, 0.6f, 0.44f, 0.015f);
        m.Post(Palette.Grass, 0f, 0.66f, 0.095f, 0.6f, 0.16f, 0.015f);
        m.Paint(Palette.Mustard).Disc(new Vector3(0.14f, 0.99f, 0.1f), Vector3.UnitZ, 0.05f, 10);
        m.Paint(Palette.Blossom).Disc(new Vector3(-0.12f, 0.9f, 0.106f), Vector3.UnitZ, 0.09f, 10);
        m.SolidPost(Vector3.Zero, 0.5f, 1.3f, 0.4f);
    }
}
