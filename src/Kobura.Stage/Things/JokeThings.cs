/*
 * Registers five props, each drawn by its own lambda: a handle through the hand at the origin and
 * a head built in a loop above it. The loops turn an index into a height along the head, and a
 * sine curve or a growing radius sets how far parts stand out there. All heads end at a similar
 * height, so keep the reach when changing one.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

/// <summary>Props for jokes with a straw puppet. The player's hand is at the origin, and the tip is about 0.74 m above it.</summary>
internal static class JokeThings
{
    [CatalogueFamily("things for jokes")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddThing("jokes/feather", static m =>
        {
            m.Rod(Palette.Cream, new(0f, -0.12f, 0f), new(0f, 0.2f, 0f), 0.012f, 8).Rod(Palette.Cream, new(0f, 0.2f, 0f), new(0.03f, 0.7f, 0f), 0.011f, 8, 0.003f);
            for (int i = 0; i < 30; i++)
            {
                // The power 0.7 moves the widest place down: the sine peaks where part^0.7 is 0.5,
                // at about 37% of the way up instead of halfway.
                float part = i / 29f, y = 0.17f + (0.5f * part), wide = 0.035f + (0.075f * MathF.Sin(MathF.PI * MathF.Pow(part, 0.7f)));
                var color = i is 9 or 10 or 11 or 20 or 21 ? Palette.White : Palette.Coral.Vary(i, 0.05f);
                foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
                {
                    // The root moves sideways with the square of part and gets to 0.03 at the top,
                    // where the bent shaft ends.
                    var stem = new Vector3(0.06f * part * part * 0.5f, y, 0f);
                    // Pair 15 rises by just 0.02 instead of 0.06, which breaks the even row of
                    // barbs with a notch.
                    m.Rod(color, stem, stem + new Vector3(side * wide, i == 15 ? 0.02f : 0.06f, 0f), 0.019f, 6, 0.009f);
                }
            }
        });
        catalogue.AddThing("jokes/ladle", static m =>
        {
            m.Rod(Palette.WoodLight, new(0f, -0.14f, 0f), new(0f, 0.6f, 0f), 0.016f, 10);
            m.Paint(Palette.Coral).Ball(new(0f, -0.14f, 0f), 0.024f, 2);
            m.Paint(Palette.WoodLight).Ball(new(0f, 0.65f, 0f), new Vector3(0.078f, 0.1f, 0.03f), 3);
            // The darker hollow reaches z = 0.036, past the bowl's 0.03, so it shows on the front
            // and not on the back.
            m.Paint(Palette.Wood).Ball(new(0f, 0.655f, 0.016f), new Vector3(0.058f, 0.078f, 0.02f), 3);
        });
        catalogue.AddThing("jokes/mop", static m =>
        {
            m.Rod(Palette.Teal, new(0f, -0.16f, 0f), new(0f, 0.52f, 0f), 0.015f, 10).Rod(Palette.Mustard, new(0f, 0.5f, 0f), new(0f, 0.56f, 0f), 0.035f, 12);
            for (int i = 0; i < 18; i++)
            {
                // Turning by about the golden angle each time keeps strands from falling into
                // rows, while away grows from 0.03 to about 0.1 to fill the head from the middle
                // outwards.
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                float away = 0.03f + (0.075f * i / 18f);
                m.Rod(Palette.Cream.Vary(i, 0.06f), new(sin * 0.02f, 0.55f, cos * 0.02f), new(sin * away, 0.73f - (i % 3 * 0.02f), cos * away), 0.015f, 6, 0.012f);
            }
        });
        catalogue.AddThing("jokes/duster", static m =>
        {
            m.Rod(Palette.Wood, new(0f, -0.13f, 0f), new(0f, 0.34f, 0f), 0.015f, 10).Rod(Palette.Mustard, new(0f, 0.3f, 0f), new(0f, 0.35f, 0f), 0.026f, 12);
            for (int i = 0; i < 34; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                // The sine's argument stays between 0.15 and 0.9 of pi, so the head is widest near
                // its middle and blunt at both ends, not pointed.
                float part = i / 33f, wide = 0.115f * MathF.Sin(MathF.PI * (0.15f + (0.75f * part)));
                var color = (i % 3) switch { 0 => Palette.Rose, 1 => Palette.Blossom, _ => Palette.Rose.Shade(0.88f) };
                m.Paint(color).Ball(new(sin * wide * 0.7f, 0.37f + (0.32f * part), cos * wide * 0.7f), new Vector3(0.052f, 0.044f, 0.052f), 1);
            }
        });
        catalogue.AddThing("jokes/whisk", static m =>
        {
            m.Rod(Palette.Coral, new(0f, -0.14f, 0f), new(0f, 0.2f, 0f), 0.024f, 12).Rod(Palette.Metal, new(0f, 0.2f, 0f), new(0f, 0.3f, 0f), 0.02f, 12);
            for (int loop = 0; loop < 10; loop++)
            {
                for (int i = 0; i < 8; i++)
                {
                    // Piece i ends where piece i + 1 starts, so eight straight pieces join into
                    // one bent wire.
                    m.Rod(Palette.Metal.Shade(loop % 2 == 0 ? 1.1f : 0.95f), Wire(loop, i), Wire(loop, i + 1), 0.006f, 5);
                }
            }

            static Vector3 Wire(int loop, int i)
            {
                var (sin, cos) = MathF.SinCos(loop * MathF.Tau / 10f);
                // The width is zero at part 0 and part 1, so the wires meet at the handle and at
                // the tip. The power 1.5 puts the widest place at about 63% of the way up. Wires
                // loop and loop + 5 face each other and form one closed loop.
                float part = i / 8f, wide = 0.095f * MathF.Sin(MathF.PI * MathF.Pow(part, 1.5f));
                return new(sin * wide, 0.29f + (0.45f * part), cos * wide);
            }
        });
    }
}
