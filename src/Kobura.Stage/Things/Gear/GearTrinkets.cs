/*
 * Builds the models of small gear, such as rings, books, flowers and keys, around or above the
 * origin. Draw first derives colours and a sign from the kind's number, then a switch on the
 * category places the parts. Key, Quaver and Hoop hold the shapes that take more steps or serve
 * several cases. Everything is added to the Model passed in, and nothing is remembered between
 * calls.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Bag;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class GearTrinkets
{
    private const int QuaverKeyNumber = 5;

    private static readonly Vector2[][] Signs = [Emblem.Flower, Emblem.Heart, Emblem.Star, Emblem.Drop, Emblem.Snow, Emblem.Gem];

    private static readonly Color[] Metals = [Palette.Metal, Palette.Mustard, Color.FromHex("#D8A35C"), Palette.MetalDark];

    public static void Draw(Model m, GearKind kind)
    {
        var (main, trim) = GearColors.Of(kind.Number);
        // The signs wrap after six and the colours after eight, so number 7 reuses the first sign
        // with a colour pair not seen before.
        var sign = Signs[(kind.Number - 1) % Signs.Length];
        switch (kind.Category)
        {
            case GearCategory.Rings:
                // The hoop's top is at 0.09 + 0.08 = 0.17, so the emblem centred at 0.2 sits on it
                // like a stone.
                Hoop(m.Paint(Palette.Mustard), new(0f, 0.09f, 0f), 0.08f, 0.014f);
                Emblem.Draw(m.Paint(main), sign, new(0f, 0.2f, 0f), 0.04f, 0.025f);
                break;
            case GearCategory.Amulets:
                Hoop(m.Paint(trim), new(0f, 0.2f, 0f), 0.11f, 0.006f);
                Emblem.Draw(m.Paint(main), sign, new(0f, 0.07f, 0f), 0.06f, 0.025f);
                break;
            case GearCategory.Books:
                m.Paint(main).Block(new(-0.1f, 0f, -0.03f), new(0.1f, 0.27f, 0.03f), 0.008f);
                // The pages lie inside the cover on three sides but reach x = 0.106, past the
                // cover's 0.1, so they show on the side away from the spine.
                m.Paint(Palette.Cream).Block(new(-0.085f, 0.008f, -0.022f), new(0.106f, 0.262f, 0.022f), 0.002f);
                Emblem.Draw(m.Paint(trim), sign, new(0f, 0.15f, 0.03f), 0.05f, 0.012f);
                break;
            case GearCategory.Gems:
                Emblem.Draw(m.Paint(main), Emblem.Gem, new(0f, 0.11f, 0f), 0.1f, 0.06f);
                m.Paint(Palette.White).Ball(new(-0.035f, 0.15f, 0.045f), 0.012f, 2);
                break;
            case GearCategory.Flowers:
                m.Paint(Palette.Leaf).Rod(new(0f, 0f, 0f), new(0f, 0.2f, 0f), 0.008f, 8);
                m.Paint(Palette.LeafLight).Ball(new(0.035f, 0.09f, 0f), new Vector3(0.035f, 0.014f, 0.01f), 2);
                Emblem.Draw(m.Paint(main), kind.Number % 2 == 0 ? Emblem.Heart : Emblem.Flower, new(0f, 0.24f, 0f), 0.075f, 0.025f);
                m.Paint(Palette.Mustard).Ball(new(0f, 0.24f, 0.02f), 0.022f, 2);
                break;
            case GearCategory.Artefacts:
                m.Paint(Palette.Wood).Block(new(-0.09f, 0f, -0.06f), new(0.09f, 0.05f, 0.06f), 0.012f);
                m.Paint(main).Ball(new(0f, 0.14f, 0f), 0.085f, 3);
                Emblem.Draw(m.Paint(Palette.Mustard), sign, new(0f, 0.14f, 0.075f), 0.045f, 0.02f);
                break;
            // This guarded case must stand before the plain Keys case, which would otherwise take
            // every key.
            case GearCategory.Keys when kind.Number == QuaverKeyNumber:
                Quaver(m, Palette.Mustard);
                break;
            case GearCategory.Keys:
                // No 1 is subtracted here, so key 1 gets the second metal and key 4 wraps to the
                // first.
                Key(m, main, Metals[kind.Number % Metals.Length]);
                break;
            // Whatever category has no case above ends up here.
            default:
                // A drink with a straw.
                m.Paint(kind.Number % 2 == 0 ? Palette.Rose : Palette.LeafLight).Rod(new(0f, 0f, 0f), new(0f, 0.17f, 0f), 0.055f, 16);
                m.Paint(Palette.White).Rod(new(0f, 0.165f, 0f), new(0f, 0.185f, 0f), 0.06f, 16);
                m.Paint(Palette.Red).Rod(new(0.01f, 0.18f, 0f), new(0.045f, 0.29f, 0f), 0.008f, 8);
                break;
        }
    }

    private static void Key(Model m, Color ribbon, Color metal)
    {
        // The hoop's lowest point is 0.2 - 0.045 = 0.155, just where the shaft ends, so the two
        // join.
        Hoop(m.Paint(metal), new(0f, 0.2f, 0f), 0.045f, 0.011f);
        m.Rod(metal, new(0f, 0.02f, 0f), new(0f, 0.155f, 0f), 0.009f, 10);
        m.Paint(metal).Block(new(0f, 0.02f, -0.006f), new(0.045f, 0.036f, 0.006f), 0.002f);
        m.Paint(metal).Block(new(0f, 0.05f, -0.006f), new(0.034f, 0.064f, 0.006f), 0.002f);
        m.Paint(ribbon).Rod(new(0f, 0.24f, 0f), new(-0.05f, 0.3f, 0.01f), 0.008f, 6);
        m.Paint(ribbon).Rod(new(0f, 0.24f, 0f), new(0.045f, 0.31f, 0.01f), 0.008f, 6);
    }

    /// <summary>
    /// Draws a key as a musical note standing on its head: the oval note head is the handle at the
    /// top, and the flag at the foot takes the place of the teeth.
    /// </summary>
    private static void Quaver(Model m, Color metal)
    {
        m.Paint(metal).Ball(new(-0.036f, 0.235f, 0f), new Vector3(0.048f, 0.034f, 0.012f), 3);
        m.Rod(metal, new(0f, 0.02f, 0f), new(0f, 0.235f, 0f), 0.009f, 10);
        ReadOnlySpan<Vector3> flag = [new(0f, 0.024f, 0f), new(0.03f, 0.05f, 0f), new(0.052f, 0.075f, 0f), new(0.05f, 0.12f, 0f)];
        for (int i = 1; i < flag.Length; i++)
        {
            // Each piece tapers, and the ball after it has the piece's end radius, 0.009, 0.006
            // and then 0.003, to round the joint. A fifth point would bring that radius to zero.
            m.Paint(metal).Rod(flag[i - 1], flag[i], 0.014f - (i * 0.002f), 8, 0.012f - (i * 0.003f));
            m.Paint(metal).Ball(flag[i], 0.012f - (i * 0.003f), 1);
        }
    }

    /// <summary>
    /// Approximates an upright ring in the XY plane with straight rods. The balls, as thick as the
    /// rods, fill the wedge left open at each bend.
    /// </summary>
    private static void Hoop(Shapes.Draft draft, Vector3 center, float radius, float thick)
    {
        const int Parts = 20;
        for (int i = 0; i < Parts; i++)
        {
            // For the last part, On(20) is a full turn and lands on On(0) again, which closes the
            // ring.
            draft.Rod(On(i), On(i + 1), thick, 8);
            draft.Ball(On(i), thick, 1);
        }

        Vector3 On(int i)
        {
            // Sine goes to x and cosine to y, so point 0 is at the top and point 5 at +x.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Parts);
            return center + new Vector3(sin * radius, cos * radius, 0f);
        }
    }
}
