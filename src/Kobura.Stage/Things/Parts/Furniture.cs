/*
 * Registers builders for indoor pieces under "build/..." names; each builder fills the Model it is
 * handed. Drawn shapes and solids are separate: Post, Rod, Lathe and Ball give the look, while
 * SolidPost, Seat and Lamp add a blocking box, a sitting point or a light, so resizing a shape
 * means adjusting those figures by hand. Heights are measured up from y = 0, and parts are stacked
 * by repeating the height where the one below ends. Legs, Bedding, Table, Lamp and Counter hold
 * the shapes that several entries share, and Counter also takes a callback that dresses its
 * worktop.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

/// <summary>
/// Keeps no fields. The lambdas are static and so cannot capture anything, which leaves the Model
/// argument as the only thing a builder changes.
/// </summary>
internal static class Furniture
{
    [CatalogueFamily("furniture")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddThing("build/armchair", Armchair);
        catalogue.AddThing("build/stool", static m =>
        {
            // The seat disc starts at 0.34, the leg height passed on the next line, so those two
            // figures move together. Its profile climbs 0.09 to a top of 0.43, just over the
            // sitting point at 0.42.
            m.Paint(Palette.Coral, Finish.Painted).Lathe(new Vector3(0f, 0.34f, 0f), [new(0.17f, 0f), new(0.19f, 0.04f), new(0.16f, 0.08f), new(0f, 0.09f)], 14);
            Legs(m, 0.11f, 0.11f, 0.34f, 0.022f);
            m.Seat(new Vector3(0f, 0.42f, 0f));
            m.SolidPost(Vector3.Zero, 0.36f, 0.4f, 0.36f);
        });
        catalogue.AddThing("build/cushion", static m =>
        {
            m.Paint(Palette.Mustard, Finish.Painted).Ball(new Vector3(0f, 0.08f, 0f), new Vector3(0.3f, 0.09f, 0.3f), 2);
            m.Seat(new Vector3(0f, 0.15f, 0f));
        });
        catalogue.AddThing("build/table", static m => Table(m, 1.6f, 0.85f));
        catalogue.AddThing("build/small-table", static m => Table(m, 0.7f, 0.7f));
        catalogue.AddThing("build/bed", Bed);
        catalogue.AddThing("build/bunk-bed", static m =>
        {
            // Each bunk gets its own solid, 0.25 high, rather than one box around the whole bed.
            // The lower ends at 0.47 and the upper starts at 1.35, so the space between them stays
            // open.
            foreach (float level in (ReadOnlySpan<float>)[0.22f, 1.35f])
            {
                m.Post(Palette.WoodLight, 0f, level, 0f, 1f, 0.12f, 2f, 0.02f);
                Bedding(m, 1f, level + 0.1f);
                m.SolidPost(new Vector3(0f, level, 0f), 1f, 0.25f, 2f);
            }

            Legs(m, 0.48f, 0.98f, 1.95f, 0.045f);
            m.Rod(Palette.WoodLight, new(0.5f, 1.72f, -0.95f), new(0.5f, 1.72f, 0.4f), 0.03f);
            // Ladder rungs at heights 0.3, 0.56 and so on up to 1.6. They span z 0.5 to 0.92,
            // beyond the guard rail that ends at z 0.4, which leaves the top bunk open where the
            // ladder arrives.
            for (int i = 0; i < 6; i++)
            {
                m.Rod(Palette.Wood, new(0.54f, 0.3f + (i * 0.26f), 0.5f), new(0.54f, 0.3f + (i * 0.26f), 0.92f), 0.022f);
            }
        });
        catalogue.AddThing("build/wardrobe", Wardrobe);
        catalogue.AddThing("build/drawers", static m =>
        {
            m.Paint(Palette.WoodLight, Finish.Painted).Post(new Vector3(0f, 0.06f, 0f), 0.9f, 0.78f, 0.42f, 0.02f);
            Legs(m, 0.38f, 0.15f, 0.08f, 0.03f);
            // Fronts 0.21 high repeat every 0.24, leaving gaps of 0.03. The knobs sit 0.105 above
            // each front's lower edge, which is half its height, so a new front height needs a new
            // knob offset.
            for (int i = 0; i < 3; i++)
            {
                m.Post(Palette.Cream, 0f, 0.11f + (i * 0.24f), 0.2f, 0.8f, 0.21f, 0.04f, 0.01f);
                m.Paint(Palette.Mustard).Ball(new Vector3(-0.16f, 0.215f + (i * 0.24f), 0.23f), 0.025f);
                m.Paint(Palette.Mustard).Ball(new Vector3(0.16f, 0.215f + (i * 0.24f), 0.23f), 0.025f);
            }

            m.SolidPost(Vector3.Zero, 0.9f, 0.84f, 0.42f);
        });
        catalogue.AddThing("build/fireplace", Fireplace);
        catalogue.AddThing("build/floor-lamp", static m => Lamp(m, 1.35f, 0.2f));
        catalogue.AddThing("build/table-lamp", static m => Lamp(m, 0.26f, 0.13f));
        catalogue.AddThing("build/ceiling-lamp", static m =>
        {
            m.Rod(Palette.MetalDark, new(0f, 0.32f, 0f), new(0f, 0.7f, 0f), 0.012f);
            // The origin is the shade's lower rim, not a floor: the shade rises to 0.32, where the
            // rod begins, and the light is placed 0.2 below the rim, outside the shade.
            m.Paint(Palette.Teal, Finish.Painted).Lathe(Vector3.Zero, [new(0.3f, 0f), new(0.26f, 0.14f), new(0.1f, 0.3f), new(0f, 0.32f)], 18);
            m.Paint(Palette.Lamp, Finish.Glow).Ball(new Vector3(0f, 0.03f, 0f), new Vector3(0.15f, 0.09f, 0.15f));
            m.Lamp(new Vector3(0f, -0.2f, 0f), 6f, nightOnly: false);
        });
        catalogue.AddThing("build/clock", static m =>
        {
            // Each layer stands further forward than the last so it is not buried: the case ends
            // at z 0.03, the face at 0.036, and the hands run along z 0.045.
            m.Paint(Palette.Coral, Finish.Painted).Rod(new(0f, 0f, -0.03f), new(0f, 0f, 0.03f), 0.2f, 24);
            m.Paint(Palette.White).Rod(new(0f, 0f, 0f), new(0f, 0f, 0.036f), 0.165f, 24);
            m.Rod(Palette.Navy, new(0f, 0f, 0.045f), new(0.06f, 0.06f, 0.045f), 0.009f).Rod(Palette.Navy, new(0f, 0f, 0.045f), new(-0.02f, 0.125f, 0.045f), 0.007f);
        });
        // Counter calls its callback unconditionally, so a bare worktop needs an empty lambda;
        // null would throw.
        catalogue.AddThing("build/kitchen", static m => Counter(m, static _ => { }));
        catalogue.AddThing("build/sink", static m => Counter(m, static t =>
        {
            // Starts at 0.86, the top of Counter's worktop. The profile rises to a rim at 0.015
            // and falls back to 0.004, so the basin is a shallow dish lying on the surface and no
            // hole has to be cut.
            t.Paint(Palette.Metal).Lathe(new Vector3(0f, 0.86f, 0.02f), [new(0.2f, 0f), new(0.2f, 0.015f), new(0.17f, 0.015f), new(0.14f, 0.004f), new(0f, 0.004f)], 18);
            t.Rod(Palette.Metal, new(0f, 0.86f, -0.2f), new(0f, 1.08f, -0.2f), 0.018f).Rod(Palette.Metal, new(0f, 1.07f, -0.2f), new(0f, 1.04f, -0.03f), 0.016f);
        }));
        catalogue.AddThing("build/stove", static m => Counter(m, static t =>
        {
            t.Post(Palette.MetalDark, 0f, 0.86f, 0f, 0.66f, 0.015f, 0.5f, 0.005f);
            // Lays four rings in a 2 by 2 grid: i % 2 picks the column and the integer division i
            // / 2 the row. For i = 3 that gives x = 0.15 and z = 0.12, the spot where the pan
            // below is placed; its base at 0.885 just clears the ring top at 0.883.
            for (int i = 0; i < 4; i++)
            {
                t.Paint(i == 0 ? Palette.Coral : Palette.Metal)
                    .Lathe(new Vector3((i % 2 * 0.3f) - 0.15f, 0.875f, (i / 2 * 0.24f) - 0.12f), [new(0.09f, 0f), new(0.09f, 0.008f), new(0f, 0.008f)], 16);
            }

            t.Paint(Palette.Red).Lathe(new Vector3(0.15f, 0.885f, 0.12f), [new(0.1f, 0f), new(0.11f, 0.12f), new(0.1f, 0.12f), new(0.09f, 0.03f), new(0f, 0.03f)], 16);
        }));
        catalogue.AddThing("build/fridge", static m =>
        {
            m.Paint(Palette.Sky, Finish.Painted).Post(Vector3.Zero, 0.75f, 1.7f, 0.65f, 0.05f);
            m.Post(Palette.White, 0f, 1.1f, 0.315f, 0.68f, 0.02f, 0.03f).Rod(Palette.Metal, new(-0.28f, 0.75f, 0.36f), new(-0.28f, 1.02f, 0.36f), 0.018f)
                .Rod(Palette.Metal, new(-0.28f, 1.2f, 0.36f), new(-0.28f, 1.4f, 0.36f), 0.018f);
            m.SolidPost(Vector3.Zero, 0.75f, 1.7f, 0.65f);
        });
        catalogue.AddThing("build/tea-set", static m =>
        {
            m.Paint(Palette.White, Finish.Painted).Lathe(Vector3.Zero, [new(0.05f, 0f), new(0.09f, 0.05f), new(0.07f, 0.12f), new(0.03f, 0.135f), new(0f, 0.14f)], 14);
            m.Rod(Palette.White, new(0.07f, 0.05f, 0f), new(0.15f, 0.12f, 0f), 0.014f);
            foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-0.2f, 0.06f), (0.05f, 0.2f)])
            {
                // One profile makes both saucer and cup. It runs out along the saucer, in to the
                // foot, up the outer wall to 0.065, then over the lip and down to 0.02 at the
                // centre, which leaves the cup hollow.
                m.Paint(Palette.Rose).Lathe(
                    new Vector3(x, 0f, z),
                    [new(0.07f, 0f), new(0.075f, 0.01f), new(0.03f, 0.012f), new(0.05f, 0.065f), new(0.042f, 0.065f), new(0f, 0.02f)], 12);
            }
        });
        catalogue.AddThing("build/cake", static m =>
        {
            m.Paint(Palette.Rose, Finish.Painted).Lathe(Vector3.Zero, [new(0.2f, 0f), new(0.2f, 0.11f), new(0f, 0.11f)], 20);
            m.Paint(Palette.White).Lathe(new Vector3(0f, 0.11f, 0f), [new(0.205f, -0.02f), new(0.205f, 0.015f), new(0f, 0.025f)], 20);
            for (int i = 0; i < 8; i++)
            {
                // Steps of 45 degrees round a circle of radius 0.15, inside the cake's 0.2. At
                // height 0.15 the berries, 0.024 in radius, sink slightly into the icing instead
                // of hovering.
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8f);
                m.Paint(Palette.Red).Ball(new Vector3(sin * 0.15f, 0.15f, cos * 0.15f), 0.024f);
            }
        });
        catalogue.AddThing("build/lights", Lights);
        catalogue.AddThing("build/books", static m =>
        {
            // Needs one colour per pass of the loop below, since colors[i] throws if the count
            // grows past the list.
            ReadOnlySpan<Color> colors = [Palette.Red, Palette.Teal, Palette.Mustard, Palette.Navy];
            for (int i = 0; i < 4; i++)
            {
                // Books are 0.04 thick but stacked every 0.045, so their faces never coincide.
                // Width shrinks from 0.24 to 0.195 going up, and the two remainders shift the
                // books unevenly.
                m.Paint(colors[i], i == 0 ? Finish.Painted : Finish.Matte)
                    .Post(new Vector3(0.012f * (i % 2), i * 0.045f, 0.01f * (i % 3)), 0.24f - (0.015f * i), 0.04f, 0.17f, 0.008f);
            }
        });
    }

    /// <summary>
    /// x and z are distances from the centre line, so the legs stand 2x and 2z apart. They run from
    /// the floor to high and are only drawn; the caller adds the solid that covers them.
    /// </summary>
    private static void Legs(Model m, float x, float z, float high, float radius)
    {
        foreach (var (a, b) in (ReadOnlySpan<(float, float)>)[(-1f, -1f), (1f, -1f), (-1f, 1f), (1f, 1f)])
        {
            m.Rod(Palette.Wood, new Vector3(a * x, 0f, b * z), new Vector3(a * x, high, b * z), radius, 8);
        }
    }

    private static void Armchair(Model m)
    {
        var draft = m.Paint(Palette.Teal, Finish.Painted);
        draft.Post(new Vector3(0f, 0.08f, 0f), 0.8f, 0.22f, 0.7f, 0.06f);
        draft.Post(new Vector3(0f, 0.25f, -0.29f), 0.8f, 0.5f, 0.2f, 0.08f);
        draft.Post(new Vector3(-0.36f, 0.1f, 0.02f), 0.17f, 0.42f, 0.68f, 0.07f);
        draft.Post(new Vector3(0.36f, 0.1f, 0.02f), 0.17f, 0.42f, 0.68f, 0.07f);
        // The cushion's top, 0.27 + 0.11 = 0.38, is also the sitting height. The solid stops just
        // below it at 0.37, although the back rises to 0.75.
        m.Post(Palette.Cream, 0f, 0.27f, 0.05f, 0.54f, 0.11f, 0.56f, 0.05f);
        m.Seat(new Vector3(0f, 0.38f, 0.08f));
        m.SolidPost(Vector3.Zero, 0.86f, 0.37f, 0.7f);
    }

    private static void Table(Model m, float wide, float deep)
    {
        m.Paint(Palette.WoodLight, Finish.Painted).Post(new Vector3(0f, 0.57f, 0f), wide, 0.055f, deep, 0.02f);
        // Insets the legs 0.08 from each edge: a 1.6 by 0.85 top puts them at 0.72 and 0.345 from
        // the centre. Both sizes must therefore exceed 0.16. Leg height equals the underside of
        // the top.
        Legs(m, (wide / 2f) - 0.08f, (deep / 2f) - 0.08f, 0.57f, 0.032f);
        m.SolidPost(new Vector3(0f, 0f, 0f), wide, 0.62f, deep);
    }

    private static void Bed(Model m)
    {
        m.Paint(Palette.WoodLight).Post(new Vector3(0f, 0.12f, 0f), 1.3f, 0.16f, 2.05f, 0.03f);
        m.Post(Palette.Wood, 0f, 0f, -1.02f, 1.36f, 0.85f, 0.08f, 0.03f).Post(Palette.Wood, 0f, 0f, 1.02f, 1.36f, 0.42f, 0.08f, 0.03f);
        // Begins 0.02 below the frame's top of 0.28, so no gap shows under the mattress.
        Bedding(m, 1.3f, 0.26f);
        m.SolidPost(Vector3.Zero, 1.36f, 0.4f, 2.1f);
        m.Seat(new Vector3(-0.55f, 0.45f, 0.3f), -90f);
        m.Seat(new Vector3(0.55f, 0.45f, 0.3f), 90f);
    }

    /// <summary>
    /// Draws mattress, cover and pillow upwards from y; solids and seats are left to the caller,
    /// because the bed and the bunks need different ones.
    /// </summary>
    private static void Bedding(Model m, float wide, float y)
    {
        m.Post(Palette.White, 0f, y, 0f, wide - 0.06f, 0.13f, 1.94f, 0.05f);
        // Slightly wider and higher than the mattress so that it wraps over it. It spans z -0.37
        // to 0.97, leaving the pillow end bare.
        m.Paint(Palette.Rose, Finish.Painted).Post(new Vector3(0f, y + 0.05f, 0.3f), wide - 0.01f, 0.13f, 1.34f, 0.06f);
        m.Paint(Palette.Cream).Ball(new Vector3(0f, y + 0.16f, -0.72f), new Vector3(wide * 0.34f, 0.07f, 0.2f), 2);
    }

    private static void Wardrobe(Model m)
    {
        m.Paint(Palette.WoodLight, Finish.Painted).Post(new Vector3(0f, 0.06f, 0f), 1.2f, 1.9f, 0.56f, 0.03f);
        m.Post(Palette.Wood, 0f, 1.94f, 0f, 1.28f, 0.06f, 0.62f, 0.02f);
        Legs(m, 0.52f, 0.2f, 0.08f, 0.04f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // Each door covers 0.02 to 0.56 on its side, leaving a 0.04 gap in the middle; the
            // knobs at 0.06 flank that gap.
            m.Post(Palette.Cream, side * 0.29f, 0.14f, 0.275f, 0.54f, 1.74f, 0.02f, 0.01f);
            m.Paint(Palette.Mustard).Ball(new Vector3(side * 0.06f, 0.95f, 0.3f), 0.03f);
        }

        m.SolidPost(Vector3.Zero, 1.2f, 1.96f, 0.56f);
    }

    private static void Fireplace(Model m)
    {
        var draft = m.Paint(Palette.Brick, Finish.Painted);
        draft.Post(new Vector3(-0.55f, 0f, 0f), 0.3f, 1f, 0.5f, 0.01f);
        draft.Post(new Vector3(0.55f, 0f, 0f), 0.3f, 1f, 0.5f, 0.01f);
        // At 0.84 wide the lintel reaches 0.02 into each pillar, whose inner faces are 0.8 apart,
        // and its top at 1.0 carries the mantel.
        draft.Post(new Vector3(0f, 0.72f, 0f), 0.84f, 0.28f, 0.5f);
        draft.Post(new Vector3(0f, 1.06f, -0.08f), 0.9f, 1.7f, 0.34f, 0.01f);
        m.Post(Palette.WoodDark, 0f, 1f, 0.02f, 1.56f, 0.08f, 0.6f, 0.02f).Post(Palette.Stone, 0f, 0f, 0.12f, 1.5f, 0.06f, 0.7f, 0.02f);
        m.Post(Palette.MetalDark.Shade(0.6f), 0f, 0.05f, -0.2f, 0.84f, 0.68f, 0.06f);
        m.Rod(Palette.Bark, new(-0.25f, 0.11f, 0.02f), new(0.25f, 0.11f, -0.04f), 0.05f).Rod(Palette.Bark, new(-0.2f, 0.17f, -0.08f), new(0.22f, 0.19f, 0.05f), 0.045f);
        foreach (var (x, high, color) in (ReadOnlySpan<(float, float, string)>)[(-0.12f, 0.3f, "#F79B3C"), (0.1f, 0.36f, "#F9B64A"), (0f, 0.24f, "#FFE08A")])
        {
            // The profile scales with high and is widest at 0.3 of it: a flame of 0.36 bulges at
            // 0.108 and closes to a point at 0.36.
            m.Paint(Color.FromHex(color), Finish.Glow).Lathe(new Vector3(x, 0.16f, 0f), [new(0.04f, 0f), new(0.09f, high * 0.3f), new(0f, high)], 8);
        }

        // Placed at z 0.5, in front of the pillars that end at 0.25, so the light does not start
        // inside the masonry.
        m.Lamp(new Vector3(0f, 0.5f, 0.5f), 5f, nightOnly: false);
        m.SolidPost(Vector3.Zero, 1.5f, 2.7f, 0.5f);
    }

    /// <summary>
    /// Sizes the whole lamp from stem height and shade radius. With 1.35 and 0.2 the shade spans
    /// 1.33 to 1.61, and bulb and light both lie at 1.45. The light's offset of 0.1 is fixed, so in
    /// smaller lamps it no longer matches the bulb's centre.
    /// </summary>
    private static void Lamp(Model m, float high, float wide)
    {
        m.Paint(Palette.Wood).Lathe(Vector3.Zero, [new(wide * 0.75f, 0f), new(wide * 0.7f, 0.03f), new(0.016f, 0.05f), new(0.014f, high)], 14);
        m.Paint(Palette.Mustard, Finish.Painted).Lathe(new Vector3(0f, high - 0.02f, 0f), [new(wide, 0f), new(wide * 0.65f, wide * 1.4f)], 18);
        m.Paint(Palette.Lamp, Finish.Glow).Ball(new Vector3(0f, high + (wide * 0.5f), 0f), new Vector3(wide * 0.6f, wide * 0.75f, wide * 0.6f));
        m.Lamp(new Vector3(0f, high + 0.1f, 0f), 5f, nightOnly: false);
        m.SolidPost(Vector3.Zero, wide * 1.4f, high + wide, wide * 1.4f);
    }

    private static void Counter(Model m, Action<Model> top)
    {
        m.Paint(Palette.Teal, Finish.Painted).Post(new Vector3(0f, 0.08f, 0f), 0.9f, 0.72f, 0.56f, 0.01f);
        m.Post(Palette.MetalDark, 0f, 0f, -0.03f, 0.86f, 0.08f, 0.48f).Post(Palette.WoodLight, 0f, 0.8f, 0.01f, 0.92f, 0.06f, 0.62f, 0.015f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Rod(Palette.White, new(side * 0.05f, 0.45f, 0.3f), new(side * 0.05f, 0.65f, 0.3f), 0.012f);
            m.Post(Palette.Teal.Shade(0.85f), side * 0.445f, 0.08f, 0.27f, 0.01f, 0.72f, 0.03f);
        }

        // Runs once the worktop is in place, with its surface at 0.8 + 0.06 = 0.86, the height
        // callbacks build from. The solid also ends there, so whatever a callback draws on top
        // adds nothing to it.
        top(m);
        m.SolidPost(Vector3.Zero, 0.92f, 0.86f, 0.6f);
    }

    private static void Lights(Model m)
    {
        const int Parts = 11;
        ReadOnlySpan<Color> colors = [Palette.Coral, Palette.Mustard, Palette.Teal, Palette.Rose];
        var before = Place(0);
        for (int i = 1; i <= Parts; i++)
        {
            var at = Place(i);
            m.Rod(Palette.MetalDark, before, at, 0.01f, 4);
            // The loop starts at 1 and this test drops the last point, so bulbs hang from the ten
            // inner joints and not from the two ends.
            if (i < Parts)
            {
                m.Paint(colors[i % 4], Finish.Glow).Ball(at - new Vector3(0f, 0.08f, 0f), new Vector3(0.05f, 0.065f, 0.05f));
            }

            // Carries the end point over so that the next piece of wire starts exactly where this
            // one stopped.
            before = at;
        }

        m.Lamp(new Vector3(0f, -0.4f, 0f), 6f);

        static Vector3 Place(int i)
        {
            // Maps 0..Parts to -1..1, and the square makes the wire sag: the ends sit at x = ±1.5,
            // y = 0.45 and the middle comes close to 0. Without the float cast, integer division
            // would put all points but the last at the left end.
            float part = ((float)i / Parts * 2f) - 1f;
            return new Vector3(part * 1.5f, 0.45f * part * part, 0f);
        }
    }
}
