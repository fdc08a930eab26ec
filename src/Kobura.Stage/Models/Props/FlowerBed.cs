/*
 * Draws a wooden box of soil with sixteen flowers from Flowers.Scatter.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class FlowerBed
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/flower-bed")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Post(Palette.Wood, 0f, 0f, 0f, 1.6f, 0.3f, 0.5f, 0.03f);
        m.Post(Palette.WoodDark, 0f, 0.28f, 0f, 1.48f, 0.04f, 0.38f);
        // The feet start at 0.3, inside the soil that ends at 0.32, and the reach stays within the
        // soil's edges.
        Flowers.Scatter(m, new Vector3(0f, 0.3f, 0f), 0.7f, 0.17f, 16, 3);
        m.SolidPost(Vector3.Zero, 1.6f, 0.45f, 0.5f);
    }
}
