/*
 * Draws a block of six lockers with coloured doors and handles. It extends forwards from z = 0, so
 * its back can stand against a wall.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Lockers
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/lockers")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        Span<Color> colors = [Palette.Coral, Palette.Mustard, Palette.Teal];
        m.Post(Palette.WoodDark, 0f, 0f, 0.2f, 1.84f, 0.08f, 0.36f);
        m.Post(Palette.Wood, 0f, 0.08f, 0.2f, 1.86f, 1.42f, 0.4f, 0.02f);
        for (int i = 0; i < 6; i++)
        {
            // Places three doors in each of two rows: i = 4 gives x = 0 and y = 0.81. Doors above
            // each other share a base colour.
            var (x, y) = (((i % 3) - 1) * 0.6f, 0.14f + (i / 3 * 0.67f));
            m.Post(colors[i % 3].Vary(i), x, y, 0.41f, 0.55f, 0.62f, 0.03f, 0.012f);
            m.Post(Palette.White, x + 0.19f, y + 0.3f, 0.43f, 0.035f, 0.09f, 0.03f);
        }

        m.SolidPost(new Vector3(0f, 0f, 0.2f), 1.86f, 1.5f, 0.42f);
    }
}
