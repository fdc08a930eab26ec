/*
 * Models three boards on a wall, each with nine boxes or jars. Build hands the scene object to the
 * shared Prop, and Draw works out each item's shape, height and colour from its number, so the
 * goods look the same each time.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>The origin is at the foot of the wall that the shelf hangs on.</summary>
public static class WallShelf
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/wall-shelf")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.SolidPost(new Vector3(0f, 1.1f, 0.15f), 2.2f, 1.3f, 0.3f);
        Span<Color> goods = [Palette.Mustard, Palette.Coral, Palette.Teal, Palette.Cream, Palette.Rose, Palette.LeafLight, Palette.Sky];
        for (int board = 0; board < 3; board++)
        {
            float y = 1.1f + (board * 0.45f);
            m.Post(Palette.Wood, 0f, y, 0.15f, 2.2f, 0.04f, 0.3f, 0.01f);
            for (int i = 0; i < 9; i++)
            {
                // Counting 11 per board, though only 9 items stand there, shifts the pattern:
                // boxes are at places 0, 3 and 6 on the first board, but 1, 4 and 7 on the second.
                int number = (board * 11) + i;
                float x = (i - 4) * 0.235f;
                float height = 0.14f + (0.14f * Palette.Chance(number));
                var color = goods[(number * 5) % goods.Length];
                if (number % 3 == 0)
                {
                    m.Post(color, x, y + 0.04f, 0.15f, 0.19f, height, 0.16f, 0.01f);
                }
                else
                {
                    m.Rod(color, new Vector3(x, y + 0.04f, 0.15f), new Vector3(x, y + 0.04f + height, 0.15f), 0.075f, 8);
                    // The lid adds 0.04. Even with a Chance of 1, it ends 0.36 above y, clear of
                    // the next board at 0.45.
                    m.Rod(Palette.WoodLight, new Vector3(x, y + 0.04f + height, 0.15f), new Vector3(x, y + 0.08f + height, 0.15f), 0.06f, 8);
                }
            }
        }
    }
}
