/*
 * Builds models of hand-held gear from rods, balls and blocks. Draw picks a shape by category and
 * passes proportions to Sword, Axe or Shield, which take colours from GearColors and vary details
 * by remainders of the kind's number, so that one method yields a whole series. No state is kept
 * between calls; the parts go straight into the given Model. Numbers must run from 1 to 8, since
 * Signs is indexed with number - 1 and doesn't wrap.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Bag;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

/// <summary>Toy weapons and shields. The grip is at the origin, and weapons point up.</summary>
internal static class GearBlades
{
    /// <summary>
    /// The handle reaches this far below the origin, where the hand is, so a second hand gets about
    /// twice the room.
    /// </summary>
    private const float OneHandGripLength = 0.1f, TwoHandGripLength = 0.21f;

    private static readonly Vector2[][] Signs = [Emblem.Star, Emblem.Heart, Emblem.Drop, Emblem.Flower, Emblem.Gem, Emblem.Snow, Emblem.Star, Emblem.Heart];

    public static void Draw(Model m, GearKind kind)
    {
        int number = kind.Number;
        switch (kind.Category)
        {
            case GearCategory.Swords:
                // The length cycles with the number: 1 gives 0.58, 2 gives 0.6, and 3 drops back
                // to 0.56.
                Sword(m, number, 0.56f + (0.02f * (number % 3)), 0.045f, OneHandGripLength);
                break;
            case GearCategory.BigSwords:
                Sword(m, number, 1.02f + (0.03f * (number % 3)), 0.075f, TwoHandGripLength);
                break;
            case GearCategory.Daggers:
                Sword(m, number, 0.27f, 0.036f, OneHandGripLength);
                break;
            case GearCategory.Axes:
                Axe(m, number, 0.52f, 0.13f, isDouble: false);
                break;
            case GearCategory.BigAxes:
                Axe(m, number, 0.98f, 0.2f, isDouble: true);
                break;
            // A category without a case above becomes a shield, so a new weapon category needs its
            // own case.
            default:
                Shield(m, number);
                break;
        }
    }

    private static void Sword(Model m, int number, float length, float wide, float grip)
    {
        var (main, trim) = GearColors.Of(number);
        float guard = wide * (number % 2 == 0 ? 2.8f : 2.2f);
        m.Paint(trim).Rod(new(0f, -grip, 0f), new(0f, 0.09f, 0f), 0.02f, 12);
        m.Paint(Palette.Mustard).Ball(new(0f, -grip - 0.01f, 0f), 0.03f, 2);
        m.Paint(Palette.Mustard).Block(new(-guard, 0.08f, -0.028f), new(guard, 0.12f, 0.028f), 0.016f);
        // The number test sits in the loop condition: multiples of 3 get a ball at both ends of
        // the guard, other numbers skip the loop.
        for (int side = -1; side <= 1 && number % 3 == 0; side += 2)
        {
            m.Paint(Palette.Mustard).Ball(new(side * guard, 0.12f, 0f), 0.03f, 2);
        }

        float top = 0.1f + length;
        if (number % 4 == 3)
        {
            // Numbers 3 and 7 get a wavy blade of seven flattened balls, shifted right and left in
            // turn. Their centres lie length / 6.5 apart and each reaches length / 9 both ways, so
            // neighbours overlap without gaps.
            for (int i = 0; i < 7; i++)
            {
                float side = i % 2 == 0 ? 0.15f : -0.15f;
                m.Paint(main).Ball(new(side * wide, 0.13f + (length * i / 6.5f), 0f), new Vector3(wide, length / 9f, 0.018f), 2);
            }
        }
        else
        {
            m.Paint(main).Block(new(-wide, 0.11f, -0.017f), new(wide, top, 0.017f), 0.015f);
            m.Paint(main).Ball(new(0f, top - 0.01f, 0f), new Vector3(wide, wide * 1.7f, 0.017f), 2);
            // The stripe is thicker than the blade, 0.021 against 0.017, so it shows on both
            // faces.
            m.Paint(Palette.White).Block(new(-wide * 0.22f, 0.15f, -0.021f), new(wide * 0.22f, top - 0.05f, 0.021f), 0.004f);
        }

        Emblem.Draw(m.Paint(trim), Signs[number - 1], new(0f, 0.1f, 0f), 0.03f + (wide * 0.1f), 0.038f);
    }

    private static void Axe(Model m, int number, float length, float wide, bool isDouble)
    {
        var (main, trim) = GearColors.Of(number);
        float grip = isDouble ? TwoHandGripLength : OneHandGripLength;
        m.Paint(Palette.Wood).Rod(new(0f, -grip - 0.02f, 0f), new(0f, length, 0f), 0.021f, 12);
        m.Paint(trim).Rod(new(0f, -grip, 0f), new(0f, 0.08f, 0f), 0.026f, 12);
        m.Paint(Palette.Mustard).Ball(new(0f, length, 0f), 0.032f, 2);
        float at = length - (wide * 0.75f);
        for (int side = -1; side <= 1; side += 2)
        {
            // A single axe has its blade on the +x side; the other side gets a small knob and
            // skips the blade.
            if (side < 0 && !isDouble)
            {
                m.Paint(trim).Ball(new(-0.05f, at, 0f), new Vector3(0.045f, wide * 0.35f, 0.035f), 2);
                continue;
            }

            m.Paint(main).Ball(new(side * wide * 0.62f, at, 0f), new Vector3(wide * 0.62f, wide * (number % 2 == 0 ? 0.95f : 0.75f), 0.026f), 3);
            // The white edge reaches 0.95 + 0.33 = 1.28 of wide, just past the blade's 0.62 + 0.62
            // = 1.24, and so stands out along the rim.
            m.Paint(Palette.White).Ball(new(side * wide * 0.95f, at, 0f), new Vector3(wide * 0.33f, wide * 0.6f, 0.02f), 2);
        }

        Emblem.Draw(m.Paint(trim), Signs[number - 1], new(isDouble ? 0f : wide * 0.4f, at, 0f), wide * 0.24f, 0.04f);
    }

    private static void Shield(Model m, int number)
    {
        var (main, trim) = GearColors.Of(number);
        const float Y = 0.05f;
        var face = new Vector3(0f, Y, 0.05f);
        m.Paint(trim).Rod(new(0f, Y - 0.09f, 0f), new(0f, Y + 0.09f, 0f), 0.016f, 10);
        var size = number % 2 == 0 ? new Vector3(0.21f, 0.26f, 0.03f) : new Vector3(0.23f, 0.23f, 0.035f);
        // The rim is a tenth larger than the face but flatter and set further back, so from the
        // front it shows as a border.
        m.Paint(trim).Ball(face, size * new Vector3(1.1f, 1.1f, 0.7f), 3);
        m.Paint(main).Ball(face + new Vector3(0f, 0f, 0.012f), size, 3);
        Emblem.Draw(m.Paint(Palette.White), Signs[number - 1], face + new Vector3(0f, 0f, 0.035f), 0.1f, 0.02f);
    }
}
