/*
 * Models a vending machine whose front faces positive Z, with three rows of five glowing cans on a
 * white panel and a lamp before it.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class VendingMachine
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/vending-machine")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Post(Palette.Red, 0f, 0f, 0f, 0.95f, 1.75f, 0.65f, 0.05f);
        m.Post(Palette.White, 0f, 0.72f, 0.32f, 0.8f, 0.88f, 0.03f, 0.01f);
        Span<Color> cans = [Palette.Teal, Palette.Mustard, Palette.Coral, Palette.Leaf, Palette.Navy];
        for (int i = 0; i < 15; i++)
        {
            float x = ((i % 5) - 2) * 0.145f;
            // The division i / 5 is done in whole numbers and gives the row, so the cans stand at
            // 0.78, 1.05 and 1.32.
            float y = 0.78f + (i / 5 * 0.27f);
            // Five steps of 3 come back to the same colour, so each column keeps one colour
            // through the rows.
            m.Paint(cans[(i * 3) % 5], Finish.Glow).Post(new Vector3(x, y, 0.345f), 0.09f, 0.17f, 0.03f);
            m.Post(Palette.Metal, x, y - 0.035f, 0.34f, 0.1f, 0.02f, 0.03f);
        }

        m.Post(Palette.MetalDark, 0f, 0.2f, 0.31f, 0.6f, 0.2f, 0.04f);
        m.Post(Palette.Cream, 0f, 1.63f, 0.32f, 0.8f, 0.07f, 0.02f);
        m.Lamp(new Vector3(0f, 1.1f, 0.9f), 3.5f, 0.8f);
        m.SolidPost(Vector3.Zero, 0.95f, 1.75f, 0.65f);
    }
}
