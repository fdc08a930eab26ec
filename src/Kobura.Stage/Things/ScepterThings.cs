/*
 * Adds fifteen wands to the catalogue, eight of them also in a winged form, at several levels of
 * detail. AddTo captures a number for each recipe, and Draw derives colours, sign and length from
 * that number alone, so a wand looks alike wherever it is drawn.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

/// <summary>Magic wands with few triangles, because each player in a full room may hold two of them.</summary>
internal static class ScepterThings
{
    private static readonly Vector2[][] Signs = [Emblem.Star, Emblem.Heart, Emblem.Flower, Emblem.Snow, Emblem.Gem, Emblem.Drop];

    private static readonly Color[] Colors =
        [Palette.Mustard, Palette.Rose, Palette.Sky, Palette.Teal, Palette.Coral, Palette.LeafLight, Palette.BlossomDeep, Palette.RoofBlue];

    [CatalogueFamily("scepters")]
    public static void AddTo(Catalogue catalogue)
    {
        for (int i = 0; i <= 14; i++)
        {
            int number = i;
            catalogue.AddFineToCoarse($"Scepter Items/SCEPTER_{number}", (m, detail) => Draw(m, number, false, detail));
            // Only 2 to 9 have a second entry, with _A at the end of the name.
            if (number is >= 2 and <= 9)
            {
                catalogue.AddFineToCoarse($"Scepter Items/SCEPTER_{number}_A", (m, detail) => Draw(m, number, true, detail));
            }
        }
    }

    private static void Draw(Model m, int number, bool winged, int detail)
    {
        var main = Colors[number % Colors.Length];
        // Three places further in a list of eight, so never the same entry as the main colour.
        // Eight colours and six signs repeat together only after 24 numbers, which keeps the
        // fifteen wands distinct.
        var second = Colors[(number + 3) % Colors.Length];
        var staff = number % 2 == 0 ? Palette.White : Palette.Mustard;
        // Cycles through lengths of 0.62, 0.7 and 0.78. Collar, sign and wings are placed from it.
        float top = 0.62f + (number % 3 * 0.08f);
        // Detail only adds sides, so at 0 the staff has four.
        m.Paint(staff).Rod(new(0f, 0.04f, 0f), new(0f, top, 0f), 0.014f, 4 + (detail * 2));
        m.Paint(second).Ball(new(0f, 0.03f, 0f), 0.03f, 1);
        m.Paint(second).Lathe(new(0f, 0.2f, 0f), [new(0.016f, 0f), new(0.022f, 0.02f), new(0.022f, 0.1f), new(0.016f, 0.12f)], 4 + (detail * 3));
        m.Paint(Palette.Mustard).Lathe(new(0f, top - 0.05f, 0f), [new(0.014f, 0f), new(0.045f, 0.035f), new(0.045f, 0.05f), new(0f, 0.055f)], 4 + (detail * 3));
        var middle = new Vector3(0f, top + 0.11f, 0f);
        Emblem.Draw(m.Paint(main), Signs[number % Signs.Length], middle, 0.12f, 0.035f);
        m.Paint(Palette.White).Ball(middle + new Vector3(0f, 0f, 0.03f), new Vector3(0.028f, 0.028f, 0.016f), 1);
        m.Paint(Palette.White).Ball(middle - new Vector3(0f, 0f, 0.03f), new Vector3(0.028f, 0.028f, 0.016f), 1);
        if (winged)
        {
            for (int side = -1; side <= 1; side += 2)
            {
                for (int i = 0; i < 3; i++)
                {
                    // Each feather sits further out, higher and a little taller than the one
                    // before, mirrored by side.
                    m.Paint(Palette.White.Vary(i)).Ball(new(side * (0.075f + (i * 0.03f)), top - 0.01f + (i * 0.022f), 0f), new Vector3(0.05f, 0.022f + (i * 0.006f), 0.012f), 1);
                }
            }
        }
    }
}
