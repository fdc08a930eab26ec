/*
 * Draws four open crates in a block of two by two, filled with balls, as the props Fruit and
 * Bread. Both share Draw and differ only in the four colours they pass, one for each crate, so a
 * new kind needs a list of at least four.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Crates
{
    public static readonly Prop Fruit = new(static m => Draw(m, [Palette.Red, Palette.Mustard, Palette.Leaf, Palette.Clay]));
    public static readonly Prop Bread = new(static m => Draw(m, [Palette.WoodLight, Palette.Clay, Palette.Sand, Palette.Wood]));

    [Template("props/fruit-crates")]
    public static void BuildFruit(SceneObject it) => Fruit.Build(it);

    [Template("props/bread-crates")]
    public static void BuildBread(SceneObject it) => Bread.Build(it);

    private static void Draw(Model m, ReadOnlySpan<Color> colors)
    {
        for (int box = 0; box < 4; box++)
        {
            // Boxes 0 and 1 form the front row and 2 and 3 the back row, which is higher. Box 3
            // gets column 1 and row 1, so x = 0.36, y = 0.5 and z = -0.22.
            var (column, row) = (box % 2, box / 2);
            float x = (column - 0.5f) * 0.72f;
            float y = 0.3f + (row * 0.2f);
            float z = 0.22f - (row * 0.44f);
            m.Post(Palette.Wood.Vary(box), x, 0f, z, 0.68f, y, 0.42f);
            m.Post(Palette.WoodLight.Vary(box), x, y, z + 0.2f, 0.7f, 0.12f, 0.03f);
            m.Post(Palette.WoodLight.Vary(box), x, y, z - 0.2f, 0.7f, 0.12f, 0.03f);
            m.Post(Palette.WoodLight.Vary(box), x - 0.34f, y, z, 0.03f, 0.12f, 0.42f);
            m.Post(Palette.WoodLight.Vary(box), x + 0.34f, y, z, 0.03f, 0.12f, 0.42f);
            for (int i = 0; i < 12; i++)
            {
                // Lays the balls out as 4 by 3, centred on the crate: i = 0 lies 0.2325 to one
                // side and 0.12 to the back.
                var at = new Vector3(x + (((i % 4) - 1.5f) * 0.155f), y + 0.08f, z + (((i / 4) - 1) * 0.12f));
                m.Paint(colors[box].Vary(i, 0.1f)).Ball(at, new Vector3(0.078f, 0.07f, 0.065f), 0);
            }
        }

        m.SolidPost(Vector3.Zero, 1.45f, 0.7f, 0.9f);
    }
}
