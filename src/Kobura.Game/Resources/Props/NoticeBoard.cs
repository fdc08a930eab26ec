/*
 * Draws a framed board with eleven pinned notes in two rows, through a shared Prop that holds
 * Draw.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Resources.Building;

namespace Kobura.Game.Resources.Props;

/// <summary>A cork board for the wall behind it, full of notes.</summary>
public static class NoticeBoard
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/notice-board")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Post(Palette.Wood, 0f, 0.85f, 0.02f, 1.9f, 0.95f, 0.04f, 0.01f);
        m.Post(Palette.Sand, 0f, 0.9f, 0.03f, 1.8f, 0.85f, 0.04f);
        Span<Color> notes = [Palette.White, Palette.Mustard, Palette.Rose, Palette.Sky, Palette.Cream];
        for (int i = 0; i < 11; i++)
        {
            // The offsets 0, 20 and 40 give width, height and shift numbers of their own; with
            // eleven notes they don't overlap.
            float width = 0.18f + (0.12f * Palette.Chance(i));
            float height = 0.2f + (0.1f * Palette.Chance(i + 20));
            // Notes 0 to 5 fill the upper row, 6 to 10 the lower one, which starts again at the
            // left.
            float x = -0.72f + (i % 6 * 0.29f) + (0.04f * Palette.Chance(i + 40));
            // Steps of 3 in 5 run 0, 3, 1, 4, 2, so neighbours in a row differ in colour.
            m.Post(notes[(i * 3) % 5], x, i < 6 ? 1.36f : 0.96f, 0.055f, width, height, 0.006f);
            m.Post(Palette.Red, x, (i < 6 ? 1.36f : 0.96f) + height - 0.04f, 0.062f, 0.025f, 0.025f, 0.012f);
        }
    }
}
