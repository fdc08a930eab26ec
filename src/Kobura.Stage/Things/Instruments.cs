/*
 * Registers the models of drumsticks, a microphone, string instruments and a bow. The violin and
 * the guitar both come from DrawStringInstrument, which scales one body outline and derives the
 * places of neck, head, bridge and strings from the body size, so only the proportions and colours
 * differ. The outline is worked out once, when the class is first used, and is then shared.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class Instruments
{
    /// <summary>
    /// Walks once around an oval in 48 steps and pulls points in towards the middle, which makes a
    /// waist. The half-width is about 0.52 at 60 degrees but 0.78 * 0.62 = 0.48 at 90. Abs is
    /// needed because a negative base with the exponent 1.3 would give NaN.
    /// </summary>
    private static readonly Vector2[] BodyOutline =
        [.. Enumerable.Range(0, 48).Select(static i => i * MathF.Tau / 48f).Select(static t =>
            new Vector2(MathF.Sin(t) * 0.78f, MathF.Cos(t)) * (0.62f + (0.38f * MathF.Pow(MathF.Abs(MathF.Cos(t)), 1.3f))))];

    [CatalogueFamily("instruments")]
    public static void AddTo(Catalogue catalogue)
    {
        // Both sticks look the same; the side goes into the template name alone.
        foreach (string side in new[] { "LEFT", "RIGHT" })
        {
            catalogue.AddThing("Instrument Items/DRUMSTICK_" + side, static m =>
            {
                m.Paint(Palette.WoodLight).Rod(new(0f, -0.08f, 0f), new(0f, 0.26f, 0f), 0.011f, 12, 0.007f);
                m.Paint(Palette.WoodLight).Ball(new(0f, 0.27f, 0f), new Vector3(0.011f, 0.017f, 0.011f), 2);
                // The grip is slightly thicker than the stick and starts 0.001 lower, so it covers
                // the stick's end too.
                m.Paint(Palette.Coral).Rod(new(0f, -0.081f, 0f), new(0f, 0f, 0f), 0.013f, 12);
            });
        }

        catalogue.AddThing("Instrument Items/MICROPHONE", static m =>
        {
            m.Paint(Palette.Rose).Rod(new(0f, -0.07f, 0f), new(0f, 0.1f, 0f), 0.014f, 16, 0.022f);
            m.Paint(Palette.Mustard).Rod(new(0f, 0.1f, 0f), new(0f, 0.112f, 0f), 0.03f, 16);
            m.Paint(Palette.Metal).Ball(new(0f, 0.14f, 0f), 0.036f, 3);
            // The ring's radius is 0.001 more than the ball's, just enough to show around it.
            m.Paint(Palette.White).Rod(new(0f, 0.135f, 0f), new(0f, 0.145f, 0f), 0.037f, 20);
        });
        catalogue.AddThing("Instrument Items/VIOLIN", static m => DrawStringInstrument(m, 0.16f, 0.024f, Palette.Clay, Palette.WoodDark, 0.2f));
        catalogue.AddThing("Instrument Items/ELECTRIC_GUITAR_PINK", static m =>
        {
            DrawStringInstrument(m, 0.23f, 0.026f, Palette.Rose, Palette.WoodLight, 0.42f);
            Emblem.Draw(m.Paint(Palette.White), Emblem.Heart, new(0.09f, -0.13f, 0.026f), 0.035f, 0.006f);
        });
        // Draws a bow, in spite of the name: a wooden stick with a white band of hair along its
        // front.
        catalogue.AddThing("Instrument Items/VIOLIN_KNIFE", static m =>
        {
            m.Paint(Palette.Wood).Rod(new(0f, -0.1f, 0f), new(0f, 0.45f, 0f), 0.007f, 8);
            m.Paint(Palette.White).Rod(new(0f, -0.06f, 0.022f), new(0f, 0.44f, 0.014f), 0.004f, 6);
            m.Post(Palette.WoodDark, 0f, -0.08f, 0.012f, 0.014f, 0.05f, 0.03f, 0.004f);
            m.Post(Palette.Wood, 0f, 0.43f, 0.008f, 0.012f, 0.02f, 0.022f, 0.004f);
        });
    }

    private static void DrawStringInstrument(Model m, float size, float depth, Color body, Color neck, float length)
    {
        Emblem.Draw(m.Paint(body), BodyOutline, Vector3.Zero, size, depth);
        // The origin is the middle of the body, so the neck ends at size + length: 0.36 for the
        // violin and 0.65 for the guitar.
        float end = size + length;
        m.Paint(neck).Block(new(-0.016f, size * 0.2f, depth * 0.7f), new(0.016f, end, depth + 0.01f), 0.004f);
        m.Paint(body).Block(new(-0.026f, end - 0.01f, depth * 0.5f), new(0.026f, end + 0.07f, depth + 0.006f), 0.01f);
        m.Paint(neck).Block(new(-0.035f, -size * 0.5f, depth * 0.8f), new(0.035f, (-size * 0.5f) + 0.018f, depth + 0.014f), 0.004f);
        for (int i = 0; i < 4; i++)
        {
            float x = (i - 1.5f) * 0.008f;
            // The strings start inside the bridge and run just above the neck, whose front is at
            // depth + 0.01.
            m.Paint(Palette.White).Rod(new(x, -size * 0.48f, depth + 0.013f), new(x, end + 0.01f, depth + 0.012f), 0.0016f, 4);
            float side = i % 2 == 0 ? -1f : 1f;
            // The integer division i / 2 puts pegs 0 and 1 at one height and 2 and 3 a step
            // higher, while the side alternates.
            m.Paint(Palette.Mustard).Ball(new(side * 0.034f, end + 0.015f + (i / 2 * 0.03f), depth * 0.8f), 0.009f, 1);
        }
    }
}
