/*
 * Furnishes the art, science and music rooms and keeps the colours and room measures that the
 * whole partial class uses. Each room is a static Prop whose lambda calls the small drawing
 * methods with positions in room coordinates. Variety comes from loop indices and fixed seeds
 * instead of a running random source, so a room does not depend on what was drawn before it.
 * Belongings is not used by these rooms; it dresses a single desk by its number.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.School;

/// <summary>
/// Furniture for the rooms of the school. A room's south-west corner is the origin; windows are at z = 0, the corridor at <see cref="Depth"/>.
/// </summary>
internal static partial class Furnishings
{
    /// <summary>
    /// An index must be 0 to 4. Callers with larger numbers reduce them with % 5.
    /// </summary>
    private static readonly Color[] Colors = [Palette.Coral, Palette.Sky, Palette.Mustard, Palette.Teal, Palette.Rose];

    public static readonly Prop ArtRoom = new(static m =>
    {
        for (int i = 0; i < 5; i++)
        {
            float yaw = (i * 72f) + 36f;
            // The easels form a ring of radius 2. One yaw turns both the offset and the easel, so
            // each of them shows the same side to the middle.
            var offset = Vector3.Transform(new Vector3(0f, 0f, 2f), Angles.ToRotation(0f, yaw, 0f));
            m.Put(Easel.Prop, new Vector3(4.1f, 0f, 3.6f) + offset, yaw);
        }

        m.Paint(Palette.White).Lathe(new Vector3(4.1f, 0f, 3.6f), [new(0.4f, 0f), new(0.34f, 0.1f), new(0.34f, 0.7f), new(0.42f, 0.78f), new(0f, 0.78f)], 14);
        // Stands on the plinth, whose profile ends at 0.78. The flowers start at 1.08, which is
        // 0.3 up the vase.
        m.Paint(Palette.Teal).Lathe(new Vector3(4.1f, 0.78f, 3.6f), [new(0.08f, 0f), new(0.16f, 0.15f), new(0.06f, 0.3f), new(0.09f, 0.36f)], 10);
        Flowers.Scatter(m, new Vector3(4.1f, 1.08f, 3.6f), 0.1f, 0.1f, 7, 2);
        m.SolidPost(new Vector3(4.1f, 0f, 3.6f), 0.7f, 1f, 0.7f);
        Splashes(m, new Vector3(4.1f, 0.02f, 3.6f));
        DryingLine(m, new Vector3(0.4f, 2.55f, 6.9f), new Vector3(Width - 0.4f, 2.55f, 6.9f));
        for (int i = 0; i < 5; i++)
        {
            ClassThings.Portrait(m, new Vector3(Width - 0.09f, 1.95f, 1f + (i * 0.8f)), i + 4);
        }

        m.Put(WallShelf.Prop, new Vector3(0.09f, -0.1f, 4.6f), 90f);
        Table(m, new Vector3(0.85f, 0f, 4.6f), 1.1f, 1.9f);
        m.Put(Bookshelf.Prop, new Vector3(0.09f, 0f, 2f), 90f);
        Pictures(m, new Vector3(Width - 0.09f, 1.1f, 2.6f), -90f, 4);
        CeilingLamps(m, Width, 2);
    });

    public static readonly Prop ScienceRoom = new(static m =>
    {
        m.Put(Blackboard.Prop, new Vector3(0.09f, 0f, 3.7f), 90f);
        Chart(m, new Vector3(0.09f, 1.2f, 6.6f), 90f, 9, 4);
        Planets(m, new Vector3(4.6f, SchoolPlan.Storey - 0.2f, 3.7f));
        ClassThings.FishTank(m, new Vector3(Width - 0.35f, 1.32f, 4.9f));
        WallClock(m, new Vector3(0.09f, 2.4f, 3.7f), 90f);
        Pictures(m, new Vector3(Width - 0.09f, 1.25f, 6.2f), -90f, 2);
        Span<Color> liquids = [Palette.Rose, Palette.Sky, Palette.LeafLight, Palette.Mustard];
        for (int i = 0; i < 4; i++)
        {
            // Two by two tables: x is 3.3 or 6.1, z is 2 or 5.2.
            var at = new Vector3(3.3f + (i % 2 * 2.8f), 0f, 2f + (i / 2 * 3.2f));
            m.Post(Palette.White, at.X, 0f, at.Z, 1f, 0.64f, 1.7f, 0.03f);
            m.Post(Palette.Navy, at.X, 0.64f, at.Z, 1.1f, 0.05f, 1.8f, 0.015f);
            m.SolidPost(at, 1.1f, 0.69f, 1.8f);
            for (int k = 0; k < 3; k++)
            {
                var glass = at + new Vector3((k - 1) * 0.16f, 0.69f, 0.3f - (k * 0.25f));
                // The flask is two lathes that meet at radius 0.03 and height 0.14: a coloured
                // belly and a white neck. Adding i shifts the order of the liquids from table to
                // table.
                m.Paint(liquids[(i + k) % 4]).Lathe(glass, [new(0.09f, 0f), new(0.03f, 0.14f)], 8);
                m.Paint(Palette.White).Lathe(glass, [new(0.03f, 0.14f), new(0.03f, 0.22f), new(0.045f, 0.23f)], 8);
            }

            for (int side = -1; side <= 1; side += 2)
            {
                // Multiplying the yaw by the side turns the stools on both sides towards the
                // table.
                Stool(m, at + new Vector3(side * 0.85f, 0f, 0.4f), -90f * side);
                Stool(m, at + new Vector3(side * 0.85f, 0f, -0.4f), -90f * side);
            }
        }

        m.Put(Bookshelf.Prop, new Vector3(Width - 0.09f, 0f, 2f), -90f);
        m.Put(Bookshelf.Prop, new Vector3(Width - 0.09f, 0f, 4f), -90f);
        CeilingLamps(m, Width, 2);
    });

    public static readonly Prop MusicRoom = new(static m =>
    {
        m.Put(Piano.Prop, new Vector3(0.5f, 0f, 3.6f), 90f);
        for (int i = 0; i < 8; i++)
        {
            // Two arcs of four chairs around (1.6, 3.6), at angles of -0.75, -0.25, 0.25 and 0.75
            // radians and distances of 3.2 and 4.5.
            var (sin, cos) = MathF.SinCos((i % 4 - 1.5f) * 0.5f);
            float far = 3.2f + (i / 4 * 1.3f);
            var seat = new Vector3(1.6f + (cos * far), 0f, 3.6f + (sin * far));
            // 28.6 degrees is the arc's step of 0.5 radians, so each chair looks at the arc's
            // centre. Change both numbers together.
            m.Put(Chair.Prop, seat, -90f - ((i % 4 - 1.5f) * 28.6f));

            // The music stand is 0.55 nearer to the centre on the same line, directly in front of
            // the player.
            var stand = seat - new Vector3(cos * 0.55f, 0f, sin * 0.55f);
            m.Rod(Palette.MetalDark, stand, stand + new Vector3(0f, 0.58f, 0f), 0.014f, 5);
            m.Paint(Palette.White).Plate(stand + new Vector3(0.02f, 0.56f, -0.17f), Vector3.UnitZ * 0.34f, new Vector3(-0.07f, 0.24f, 0f), new Vector3(0.012f, 0f, 0f));
        }

        WallClock(m, new Vector3(0.09f, 2.3f, 3.6f), 90f);
        Pictures(m, new Vector3(0.09f, 1.2f, 1.5f), 90f, 2);
        ClassThings.Guitar(m, new Vector3(Width - 0.6f, 0f, 0.55f));
        ClassThings.Guitar(m, new Vector3(Width - 1.2f, 0f, 0.5f));
        ClassThings.Motto(m, new Vector3(Width - 0.09f, 2.3f, 3.6f), "LOUDER! (NOT YOU, DRUMS)");
        Drum(m, new Vector3(1.2f, 0f, 1.1f), 0.34f, Palette.Red);
        Drum(m, new Vector3(2f, 0f, 0.8f), 0.22f, Palette.Mustard);
        Pictures(m, new Vector3(Width - 0.09f, 1.2f, 3.6f), -90f, 5);
        m.Put(Bookshelf.Prop, new Vector3(0.09f, 0f, 6.2f), 90f);
        CeilingLamps(m, Width, 2);
    });

    private static void Splashes(Model m, Vector3 middle)
    {
        for (int i = 0; i < 26; i++)
        {
            // A step of 2.4 radians, about 137.5 degrees, spreads the spots around the middle
            // without forming visible spokes.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float far = 0.9f + (1.9f * Palette.Chance(i + 60));
            // Each spot lies 0.0004 higher than the one before, so overlapping spots do not
            // flicker. The seeds for distance (60 to 85) and size (90 to 115) do not overlap,
            // which keeps the two unrelated.
            m.Paint(Colors[i % 5], Finish.Airy).Disc(middle + new Vector3(sin * far, 0.0004f * i, cos * far), Vector3.UnitY, 0.03f + (0.08f * Palette.Chance(i + 90)), 7);
        }
    }

    /// <summary>
    /// The line has to run along X, because the sheets are posts that are thin in z and their blots
    /// face +Z and -Z.
    /// </summary>
    private static void DryingLine(Model m, Vector3 from, Vector3 to)
    {
        m.Rod(Palette.Cream, from, to, 0.008f, 3);
        for (int i = 0; i < 9; i++)
        {
            // Gives shares from 0.07 to 0.92, so the sheets stay clear of both ends.
            var at = Vector3.Lerp(from, to, (i + 0.7f) / 9.5f);
            m.Post(Palette.White, at.X, at.Y - 0.46f, at.Z, 0.42f, 0.45f, 0.006f);
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                // Blots are drawn on both faces, just outside the sheet's half thickness of 0.003.
                // The second overlaps the first and therefore lies 0.001 further out.
                m.Paint(Colors[i % 5], Finish.Airy).Disc(at + new Vector3(-0.05f, -0.2f, side * 0.005f), Vector3.UnitZ * side, 0.11f, 9);
                m.Paint(Colors[(i + 2) % 5], Finish.Airy).Disc(at + new Vector3(0.07f, -0.31f, side * 0.006f), Vector3.UnitZ * side, 0.07f, 5);
            }

            m.Post(Palette.Wood, at.X, at.Y - 0.03f, at.Z, 0.025f, 0.07f, 0.02f);
        }
    }

    private static void Planets(Model m, Vector3 top)
    {
        ReadOnlySpan<(float Far, float Size, float Low)> planets =
        [
            (0f, 0.24f, 0.55f), (0.6f, 0.07f, 0.5f), (1f, 0.1f, 0.6f), (1.45f, 0.11f, 0.48f), (1.95f, 0.19f, 0.62f), (2.6f, 0.15f, 0.8f),
        ];
        // Goes by the same index as the planets, so both lists need the same length.
        Span<Color> colors = [Palette.Mustard, Palette.StoneDark, Palette.Peach, Palette.Sky, Palette.Clay, Palette.Sand];
        for (int i = 0; i < planets.Length; i++)
        {
            var (far, size, low) = planets[i];
            var (sin, cos) = MathF.SinCos(i * 2.1f);
            var hook = top + new Vector3(sin * far, 0f, cos * far);
            m.Rod(Palette.Cream, hook, hook - new Vector3(0f, low, 0f), 0.005f, 3);
            // Adding the size to the string's length puts the ball's top at the end of the string.
            m.Paint(colors[i]).Ball(hook - new Vector3(0f, low + size, 0f), size, 2);
        }

        // The ring belongs to the last planet and repeats its numbers: index 5, distance 2.6 and
        // depth 0.8 + 0.15 = 0.95. They must change along with that entry. The inner radius of 0.2
        // leaves 0.05 around the ball.
        var (lastSin, lastCos) = MathF.SinCos(5 * 2.1f);
        m.Paint(Palette.Clay).Lathe(top + new Vector3(lastSin * 2.6f, -0.95f, lastCos * 2.6f), [new(0.2f, 0f), new(0.29f, 0.004f), new(0.29f, 0.01f), new(0.2f, 0.014f)], 18);
    }

    /// <summary>
    /// Decides from the number alone what a desk carries, in a pattern that repeats every 12 desks:
    /// numbers 1, 4 and 7 have no bag, 2 and 6 no books, and 10 has neither. Numbers must not be
    /// negative, as they index Colors.
    /// </summary>
    internal static void Belongings(Model m, int number)
    {
        var color = Colors[number * 3 % 5];
        if (number % 3 != 1)
        {
            m.Paint(color).Block(new Vector3(0.325f, 0.2f, -0.17f), new Vector3(0.415f, 0.46f, 0.13f), 0.03f);
            m.Post(color.Shade(0.8f), 0.37f, 0.46f, -0.02f, 0.02f, 0.12f, 0.03f);
        }

        if (number % 4 != 2)
        {
            m.Post(Palette.White, -0.05f, 0.625f, 0f, 0.28f, 0.012f, 0.2f);
            m.Post(Colors[number % 5], -0.05f, 0.637f, 0.005f, 0.29f, 0.008f, 0.21f);
            m.Post(Palette.Mustard, 0.19f, 0.625f, -0.02f, 0.015f, 0.015f, 0.15f);
        }
    }

    /// <summary>
    /// Being constants, these can be used by the initializers above them. The Library and Lounge
    /// props use their own, wider measure.
    /// </summary>
    private const float Width = SchoolPlan.RoomWidth;
    private const float Depth = SchoolPlan.RoomDepth - 0.3f;
}
