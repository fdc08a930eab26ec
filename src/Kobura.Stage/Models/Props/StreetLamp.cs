/*
 * Draws a street lamp whose pole holds a shade and a glowing bulb out on an arm, with a solid
 * around the pole only.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class StreetLamp
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/street-lamp")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Paint(Palette.Navy).Lathe(Vector3.Zero, [new(0.14f, 0f), new(0.14f, 0.12f), new(0.06f, 0.3f), new(0.045f, 3.1f)], 8);
        // The arm starts at 3.05, inside the pole that ends at 3.1.
        m.Rod(Palette.Navy, new Vector3(0f, 3.05f, -0.02f), new Vector3(0f, 3.25f, 0.4f), 0.035f);
        m.Paint(Palette.Navy).Lathe(new Vector3(0f, 3.02f, 0.45f), [new(0.22f, 0.14f), new(0.12f, 0.28f), new(0f, 0.33f)], 10);
        m.Paint(Palette.Lamp, Finish.Glow).Ball(new Vector3(0f, 3.1f, 0.45f), new Vector3(0.17f, 0.14f, 0.17f));
        // The lamp is at 2.7, clear of the bulb, whose lowest point is at 2.96.
        m.Lamp(new Vector3(0f, 2.7f, 0.5f), 9f, 1.1f);
        m.SolidPost(Vector3.Zero, 0.22f, 3f, 0.22f);
    }
}
