/*
 * Models an open boat from planks between neighbouring ribs, mirrored to both sides, and then adds
 * the floor, stern, benches and an oar. A single box makes it solid.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Boat
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/boat")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        // X is half the width of the hull and Y the place along it, from the bow at 1.5 to the
        // stern at -1.3.
        ReadOnlySpan<Vector2> ribs = [new(0.1f, 1.5f), new(0.42f, 0.9f), new(0.55f, 0f), new(0.5f, -0.9f), new(0.38f, -1.3f)];
        for (int i = 0; i + 1 < ribs.Length; i++)
        {
            var (a, b) = (ribs[i], ribs[i + 1]);
            for (int side = -1; side <= 1; side += 2)
            {
                var (top, next) = (new Vector3(a.X * side, 0.42f, a.Y), new Vector3(b.X * side, 0.42f, b.Y));
                // Planks lean inwards by 0.1 on their way down. That equals the half width at the
                // bow, so the two sides meet there at the bottom.
                var down = new Vector3(-side * 0.1f, -0.36f, 0f);
                m.Paint(Palette.Teal).Plate(top, next - top, down, new Vector3(-side * 0.04f, 0f, 0f));
                m.Paint(Palette.White).Plate(top, next - top, Vector3.UnitY * 0.05f, new Vector3(-side * 0.06f, 0f, 0f));
            }
        }

        m.Post(Palette.Wood, 0f, 0.08f, -0.1f, 0.78f, 0.04f, 2.2f);
        m.Post(Palette.Teal, 0f, 0.08f, -1.28f, 0.72f, 0.38f, 0.05f);
        m.Post(Palette.WoodLight, 0f, 0.27f, 0.3f, 0.9f, 0.04f, 0.24f, 0.01f);
        m.Post(Palette.WoodLight, 0f, 0.27f, -0.7f, 0.9f, 0.04f, 0.24f, 0.01f);
        m.Rod(Palette.WoodLight, new Vector3(-0.9f, 0.5f, 0.5f), new Vector3(0.3f, 0.34f, -0.5f), 0.025f);
        m.SolidPost(Vector3.Zero, 1.1f, 0.45f, 2.8f);
    }
}
