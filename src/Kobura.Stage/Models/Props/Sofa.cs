/*
 * Draws a sofa for two from boxes, with a pillow, a seat on each cushion and one solid.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Sofa
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/sofa")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Post(Palette.Teal, 0f, 0.08f, 0f, 1.5f, 0.21f, 0.7f, 0.06f);
        // The cushions start at 0.25, inside the base that ends at 0.29, so no gap shows between
        // them.
        m.Post(Palette.Teal.Shade(1.08f), -0.34f, 0.25f, 0.05f, 0.66f, 0.12f, 0.58f, 0.05f);
        m.Post(Palette.Teal.Shade(1.08f), 0.34f, 0.25f, 0.05f, 0.66f, 0.12f, 0.58f, 0.05f);
        m.Post(Palette.Teal, 0f, 0.25f, -0.3f, 1.5f, 0.46f, 0.2f, 0.07f);
        m.Post(Palette.Teal, -0.72f, 0.1f, 0f, 0.18f, 0.41f, 0.7f, 0.06f);
        m.Post(Palette.Teal, 0.72f, 0.1f, 0f, 0.18f, 0.41f, 0.7f, 0.06f);
        m.Post(Palette.Mustard, -0.46f, 0.37f, -0.12f, 0.3f, 0.28f, 0.12f, 0.05f);
        // 0.37 is the cushions' top, 0.25 + 0.12, and must follow it.
        m.Seat(new Vector3(-0.32f, 0.37f, 0.08f));
        m.Seat(new Vector3(0.32f, 0.37f, 0.08f));
        // The solid ends at the seats' height, so the back and the arms rise above it.
        m.SolidPost(Vector3.Zero, 1.6f, 0.37f, 0.7f);
    }
}
