/*
 * Registers small wearable things: friendship rings, spiked bands, shoulder armour and sets of
 * nails. Each entry is a lambda that draws into the model it is given, and the index decides
 * colour, sign and size. The four numbered kinds share one loop and pick from Colors with
 * different offsets, wrapping at its end. All sizes are small, with a ring's radius at 0.011.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class Costumes
{
    private static readonly Color[] Colors = [Palette.Sky, Palette.LeafLight, Palette.Mustard, Palette.Teal, Palette.Coral, Palette.Rose];

    [CatalogueFamily("costumes")]
    public static void AddTo(Catalogue catalogue)
    {
        // The names, the signs and Colors are matched by index, so a new ring needs an entry at
        // the same place in all three.
        string[] rings = ["1_AQUAINTANCE", "2_FRIEND", "3_BFF", "4_BUDDY", "5_TRUST", "6_BOND"];
        Vector2[][] signs = [Emblem.Drop, Emblem.Flower, Emblem.Star, Emblem.Snow, Emblem.Gem, Emblem.Heart];
        for (int i = 0; i < rings.Length; i++)
        {
            var (color, sign) = (Colors[i], signs[i]);
            catalogue.AddThing("Ring Items/RING_" + rings[i], m =>
            {
                DrawHoop(m, Palette.Mustard, 0.011f, 0.0018f);
                Emblem.Draw(m.Paint(color), sign, new(0f, 0.017f, 0f), 0.0075f, 0.003f);
            });
        }

        for (int i = 0; i < 4; i++)
        {
            // The lambdas run after the loop variable has moved on, so they read this copy.
            int number = i;
            catalogue.AddThing($"Spike Items/SPIKE_ITEM_{i + 1}", m => DrawSpikes(m, number));
            catalogue.AddThing($"Armor Items/ARMOR_ITEM_{i + 1}", m => DrawShoulder(m, number));
            catalogue.AddThing($"Acrylic Nails/ACRYLIC_NAIL_SIZE_{i + 1}", m =>
            {
                for (int finger = 0; finger < 5; finger++)
                {
                    // This is half the nail's length, and as it is also the centre's height, each
                    // nail starts at Y = 0. For number 0 the middle nail gets 0.007 and the outer
                    // ones 0.0054.
                    float length = 0.007f + (number * 0.003f) - (MathF.Abs(finger - 2f) * 0.0008f);
                    m.Paint(Colors[(finger + number) % Colors.Length]).Ball(new((finger - 2f) * 0.016f, length, 0f), new Vector3(0.006f, length, 0.002f), 2);
                }
            });
        }
    }

    private static void DrawHoop(Model m, Color color, float radius, float thickness)
    {
        const int Parts = 18;
        for (int i = 0; i < Parts; i++)
        {
            m.Rod(color, At(i), At(i + 1), thickness, 6);
            // A ball as thick as the rods fills the gap at each bend. The last rod ends at At(18),
            // a full turn, so the hoop closes.
            m.Paint(color).Ball(At(i), thickness, 0);
        }

        Vector3 At(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Parts);
            return new Vector3(sin, cos, 0f) * radius;
        }
    }

    private static void DrawSpikes(Model m, int number)
    {
        int count = 5 + number;
        // The profile ends on its first point, so the turned shape is a closed band, open in the
        // middle, and not a solid disc.
        m.Paint(Palette.Navy).Lathe(Vector3.Zero, [new(0.045f, 0f), new(0.05f, 0.004f), new(0.05f, 0.036f), new(0.045f, 0.04f), new(0.042f, 0.02f), new(0.045f, 0f)], 24);
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
            var outwards = new Vector3(sin, 0f, cos);
            // The foot lies at radius 0.048, inside the band's outer wall at 0.05, so no gap shows
            // under the spike.
            var foot = (outwards * 0.048f) + (Vector3.UnitY * 0.02f);
            m.Paint(Colors[(number + 2) % Colors.Length]).Rod(foot, foot + (outwards * 0.032f), 0.015f, 12, 0.005f);
            // Slightly wider than the spike's end of 0.005, so it covers the cut and leaves a
            // blunt tip.
            m.Paint(Colors[(number + 2) % Colors.Length]).Ball(foot + (outwards * 0.032f), 0.0055f, 1);
        }
    }

    private static void DrawShoulder(Model m, int number)
    {
        var color = Colors[(number + 3) % Colors.Length];
        for (int i = 0; i < 3; i++)
        {
            // Each layer is 0.012 narrower than the one below and sits 0.026 higher, less than a
            // layer's height of 0.07, so the layers overlap like scales.
            float wide = 0.1f - (i * 0.012f);
            m.Paint(i % 2 == 0 ? color : Palette.Cream).Lathe(
                new(0f, i * 0.026f, 0f), [new(wide, 0f), new(wide * 1.04f, 0.012f), new(wide * 0.85f, 0.045f), new(wide * 0.45f, 0.065f), new(0f, 0.07f)], 24);
        }

        Emblem.Draw(m.Paint(Palette.Mustard), number % 2 == 0 ? Emblem.Star : Emblem.Flower, new(0f, 0.045f, 0.1f), 0.032f, 0.012f);
    }
}
