/*
 * Adds one pedestal for each colour, drawn as three stacked turned parts with an emblem on the
 * front.
 */
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class Pedestals
{
    private static readonly Color[] Colors = [Palette.Rose, Palette.Sky, Palette.Mustard, Palette.Teal, Palette.Coral, Palette.LeafLight];

    [CatalogueFamily("pedestals")]
    public static void AddTo(Catalogue catalogue)
    {
        for (int i = 0; i < Colors.Length; i++)
        {
            // A copy for each round. The lambda would otherwise share i, which stands past the end
            // of Colors once the loop is over.
            int number = i;
            catalogue.AddThing($"pedestalsSources/PEDESTAL_{i + 1}", m => Draw(m, number));
        }
    }

    private static void Draw(Model m, int number)
    {
        var color = Colors[number];
        // Even numbers are round, odd ones eight-sided.
        int sides = number % 2 == 0 ? 36 : 8;
        m.Paint(Palette.Cream).Lathe(default, [new(0.62f, 0f), new(0.62f, 0.07f), new(0.58f, 0.1f), new(0f, 0.1f)], sides);
        m.Paint(color).Lathe(new(0f, 0.1f, 0f), [new(0.5f, 0f), new(0.5f, 0.16f), new(0f, 0.16f)], sides);
        m.Paint(Palette.White).Lathe(new(0f, 0.26f, 0f), [new(0.5f, 0f), new(0.55f, 0.02f), new(0.55f, 0.05f), new(0.51f, 0.07f), new(0f, 0.07f)], sides);
        Emblem.Draw(m.Paint(Palette.Mustard), number % 3 == 0 ? Emblem.Heart : number % 3 == 1 ? Emblem.Star : Emblem.Flower, new(0f, 0.18f, 0.5f), 0.085f, 0.03f);
        // The height matches the stack: 0.1 + 0.16 + 0.07.
        m.SolidPost(default, 1f, 0.33f, 1f);
    }
}
