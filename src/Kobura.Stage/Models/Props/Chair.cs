/*
 * Models a chair that faces +Z and marks where to sit on it.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Chair
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/chair")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Post(Palette.Wood, 0f, 0.31f, 0f, 0.38f, 0.03f, 0.36f, 0.012f);
        // The back leans away from the seat by 3 cm over its height of 18 cm.
        m.Paint(Palette.Wood).Plate(new Vector3(-0.19f, 0.48f, -0.18f), Vector3.UnitX * 0.38f, new Vector3(0f, 0.18f, -0.03f), Vector3.UnitZ * -0.025f);
        foreach (float x in (ReadOnlySpan<float>)[-0.16f, 0.16f])
        {
            m.Post(Palette.MetalDark, x, 0f, 0.15f, 0.03f, 0.31f, 0.03f);
            // The rear legs are twice as long as the front ones because they also carry the back.
            m.Post(Palette.MetalDark, x, 0f, -0.17f, 0.03f, 0.62f, 0.03f);
        }

        // The top of the seat is at 0.31 + 0.03 = 0.34.
        m.Seat(new Vector3(0f, 0.34f, 0f));
    }
}
