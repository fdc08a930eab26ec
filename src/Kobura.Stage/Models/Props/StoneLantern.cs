/*
 * Draws a six-sided stone lantern around a glowing box, with a lamp and a solid.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class StoneLantern
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/stone-lantern")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        // Each pair is a radius and a height, from the bottom up.
        m.Paint(Palette.StoneDark).Lathe(Vector3.Zero, [new(0.2f, 0f), new(0.2f, 0.08f), new(0.1f, 0.14f), new(0.09f, 0.42f), new(0.2f, 0.5f), new(0.2f, 0.55f)], 6);
        m.Paint(Palette.Lamp, Finish.Glow).Post(new Vector3(0f, 0.55f, 0f), 0.2f, 0.2f, 0.2f);
        // The posts are centred 0.11 out and the glowing box ends at 0.1, so they cover its
        // upright edges.
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-1f, -1f), (1f, -1f), (1f, 1f), (-1f, 1f)])
        {
            m.Post(Palette.StoneDark, x * 0.11f, 0.55f, z * 0.11f, 0.05f, 0.2f, 0.05f);
        }

        // The roof starts at 0.74, just under the box's top at 0.75, so no slit is left between
        // them.
        m.Paint(Palette.Stone).Lathe(Vector3.Zero, [new(0.3f, 0.74f), new(0.12f, 0.88f), new(0.05f, 0.9f), new(0.06f, 0.97f), new(0f, 1f)], 6);
        m.Lamp(new Vector3(0f, 0.9f, 0f), 6f, 1f);
        m.SolidPost(Vector3.Zero, 0.4f, 0.95f, 0.4f);
    }
}
