/*
 * Models a ferry as one prop around a sea-level origin, with the bow towards +Z. Build is the
 * template's entry point and passes the scene object to Prop, which was given Draw as its drawing
 * routine. Draw stacks scaled copies of one hull outline, sets cabin, bridge and funnel on top of
 * them, and ends with a single solid box.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>The bow points forward, and the origin is at sea level.</summary>
internal static class Ferry
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/ferry")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        Vector2[] hull = [new(-1.7f, -5f), new(1.7f, -5f), new(2f, -2f), new(2f, 2f), new(1.5f, 4.2f), new(0f, 6.2f), new(-1.5f, 4.2f), new(-2f, 2f), new(-2f, -2f)];
        // The layers share one outline and differ in scale and height: coral ends at 0.2 where
        // white starts, the navy rim spans 1.1 to 1.24, and the deck ends at 1.26 so that it shows
        // above the rim.
        m.Paint(Palette.Coral).Prism([.. hull.Select(static p => p * 0.94f)], -0.6f, 0.8f);
        m.Paint(Palette.White).Prism(hull, 0.2f, 0.9f);
        m.Paint(Palette.Navy).Prism([.. hull.Select(static p => p * 1.02f)], 1.1f, 0.14f);
        m.Paint(Palette.WoodLight).Prism([.. hull.Select(static p => p * 0.93f)], 1.2f, 0.06f);
        m.Post(Palette.Cream, 0f, 1.25f, -1.2f, 2.7f, 2f, 4.2f, 0.12f);
        m.Post(Palette.Teal, 0f, 3.25f, -1.1f, 3.1f, 0.14f, 4.8f, 0.06f);
        m.Post(Palette.Cream, 0f, 3.4f, 0f, 1.7f, 1.3f, 1.6f, 0.1f);
        m.Post(Palette.Coral, 0f, 4.7f, 0f, 2f, 0.12f, 1.9f, 0.05f);
        for (int i = 0; i < 4; i++)
        {
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                // The cabin wall is at 1.35, so a pane centred at 1.33 with radius 0.06 bulges out
                // to 1.39.
                m.Paint(Palette.Sky, Finish.LitPane).Ball(new Vector3(side * 1.33f, 2.4f, -2.8f + (i * 1.05f)), new Vector3(0.06f, 0.3f, 0.3f), 2);
            }
        }

        m.Paint(Palette.Sky, Finish.LitPane).Sheet(new Vector3(-0.7f, 3.85f, 0.82f), Vector3.UnitX * 1.4f, Vector3.UnitY * 0.6f);
        m.Paint(Palette.Coral).Lathe(new Vector3(0f, 3.35f, -2.2f), [new(0.42f, 0f), new(0.38f, 1.3f)], 14);
        m.Paint(Palette.Navy).Lathe(new Vector3(0f, 4.6f, -2.2f), [new(0.4f, 0f), new(0.4f, 0.3f), new(0.2f, 0.3f)], 14);
        m.Rod(Palette.White, new Vector3(0f, 1.2f, 4.6f), new Vector3(0f, 3.6f, 4.6f), 0.04f, 6);
        m.Paint(Palette.Mustard).Plate(new Vector3(0f, 3f, 4.6f), new Vector3(0f, -0.05f, -0.9f), new Vector3(0f, 0.5f, 0f), new Vector3(0.02f, 0f, 0f));
        // The box stops at z = 5, so the bow tip, which reaches 6.2, lies outside it.
        m.Solid(new Vector3(-2f, -1f, -5f), new Vector3(2f, 5f, 5f));
    }
}
