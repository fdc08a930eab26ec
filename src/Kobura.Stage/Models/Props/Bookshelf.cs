/*
 * Models a bookshelf whose books get their sizes, colors and gaps from Palette.Chance, with
 * numbers made from the row and the place in it.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Bookshelf
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/bookshelf")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Post(Palette.WoodDark, 0f, 0f, 0.01f, 1.5f, 1.75f, 0.02f);
        for (int side = -1; side <= 1; side += 2)
        {
            m.Post(Palette.Wood, side * 0.74f, 0f, 0.16f, 0.04f, 1.75f, 0.32f);
        }

        Span<Color> covers = [Palette.Red, Palette.Teal, Palette.Mustard, Palette.Navy, Palette.Coral, Palette.Cream, Palette.Leaf, Palette.Sky];
        // Five boards but four rows of books: the last pass only adds the top board.
        for (int row = 0; row <= 4; row++)
        {
            float y = row * 0.42f;
            m.Post(Palette.Wood, 0f, y, 0.16f, 1.46f, 0.035f, 0.32f);
            float x = -0.7f;
            for (int i = 0; row < 4 && x < 0.6f; i++)
            {
                float chance = Palette.Chance((row * 31) + i);
                float width = 0.07f + (0.13f * chance);
                float height = 0.24f + (0.1f * Palette.Chance((row * 17) + i + 5));
                // Width and cover come from the same chance: 0.5 gives a width of 0.135 and cover
                // 498 % 8 = 2, mustard. The book is drawn 8 mm narrower than its place, which
                // leaves a slit to the next.
                m.Post(covers[(int)(chance * 997f) % covers.Length], x + (width / 2f), y + 0.035f, 0.15f, width - 0.008f, height, 0.2f);
                x += width + (Palette.Chance((row * 7) + i) > 0.85f ? 0.16f : 0f);
            }
        }

        m.SolidPost(new Vector3(0f, 0f, 0.16f), 1.52f, 1.78f, 0.32f);
    }
}
