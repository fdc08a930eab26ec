/*
 * Builds small furniture and clutter models in code from primitive shapes. Fixed pieces are shared
 * static Prop fields, each holding a static builder that fills the Model handed to it, while
 * pieces that vary by colour or seed are methods returning a new Model on every call. Coordinates
 * are local with y up, and larger pieces are composed by putting one model inside another. Solids
 * and lamps are added to the same model as the visible shapes, so their numbers must be kept in
 * step by hand.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

internal static class TraceThings
{
    /// <summary>
    /// OpenDrawer and Notes index this with a literal 4, so a shorter array would throw and a fifth
    /// entry would not be picked. It stands above those props because static initialisers run in
    /// textual order.
    /// </summary>
    private static readonly Color[] Colors = [Palette.Mustard, Palette.Rose, Palette.Sky, Palette.LeafLight];

    /// <summary>
    /// BookTowers wraps its index with Covers.Length, so entries can be added here without touching
    /// the loop.
    /// </summary>
    private static readonly Color[] Covers = [Palette.Brick, Palette.Teal, Palette.Navy, Palette.Mustard, Palette.LeafDeep, Palette.Rose];

    public static Model JacketChair(Color color)
    {
        var m = new Model();
        m.Put(Chair.Prop, Vector3.Zero);
        m.Post(color, 0f, 0.3f, -0.225f, 0.42f, 0.36f, 0.05f, 0.02f).Post(color, 0f, 0.6f, -0.175f, 0.46f, 0.06f, 0.15f, 0.025f)
            .Post(color.Shade(0.94f), 0f, 0.42f, -0.125f, 0.4f, 0.22f, 0.04f, 0.015f);
        // The sign mirrors one sleeve to both sides; each runs from the shoulder at y 0.62 down
        // and slightly outwards to y 0.24.
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Rod(color.Shade(0.9f), new Vector3(side * 0.22f, 0.62f, -0.19f), new Vector3(side * 0.26f, 0.24f, -0.2f), 0.05f, 8, 0.04f);
        }

        return m;
    }

    public static readonly Prop Snack = new(static m =>
    {
        m.Paint(Palette.White).Lathe(Vector3.Zero, [new(0.06f, 0f), new(0.13f, 0.015f), new(0.13f, 0.022f), new(0f, 0.012f)], 14);
        m.Paint(Palette.Clay).Ball(new Vector3(-0.02f, 0.045f, 0f), new Vector3(0.075f, 0.045f, 0.06f), 2);
        m.Paint(Palette.Cream).Ball(new Vector3(0.04f, 0.045f, 0.01f), new Vector3(0.022f, 0.03f, 0.04f), 1);
        // The remainder staggers the crumbs in depth while x keeps growing: z runs 0.1, 0.065,
        // 0.03, then 0.1 and 0.065 again.
        for (int i = 0; i < 5; i++)
        {
            m.Paint(Palette.Clay).Ball(new Vector3(0.16f + (0.03f * i), 0.006f, 0.1f - (0.035f * (i % 3))), 0.007f, 0);
        }

        // The profile lists radius and height pairs: up the outside, over the rim at 0.1, then
        // down to 0.08 and in to the axis, so the cup looks filled to just below its rim.
        m.Paint(Palette.Coral).Lathe(new Vector3(-0.24f, 0f, 0.04f),
            [new(0.04f, 0f), new(0.045f, 0.1f), new(0.037f, 0.1f), new(0.035f, 0.08f), new(0f, 0.08f)], 12);
    });

    public static Model Slippers(Color color)
    {
        var m = new Model();
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-0.09f, 0f), (0.1f, 0.07f)])
        {
            m.Paint(color.Shade(0.85f)).Ball(new Vector3(x, 0.015f, z), new Vector3(0.055f, 0.02f, 0.13f), 1);
            m.Paint(color).Ball(new Vector3(x, 0.04f, z + 0.05f), new Vector3(0.06f, 0.045f, 0.08f), 2);
            m.Paint(Palette.White).Ball(new Vector3(x, 0.09f, z + 0.05f), 0.02f, 1);
        }

        return m;
    }

    public static readonly Prop Bandages = new(static m =>
    {
        // The stone core is 0.002 longer than the white roll at both ends; with equal lengths its
        // end faces would lie in the same plane as the roll's.
        m.Rod(Palette.White, new Vector3(-0.04f, 0.06f, 0f), new Vector3(0.04f, 0.06f, 0f), 0.06f, 14).Rod(Palette.Stone, new Vector3(-0.042f, 0.06f, 0f), new Vector3(0.042f, 0.06f, 0f), 0.02f, 8);
        // Each strip starts at the z where the last one ended, giving a band 1.08 long. Both x
        // edges get the same sine offset, so the band sways but stays 0.08 wide.
        for (int i = 0; i < 9; i++)
        {
            m.Paint(Palette.White.Shade(i % 2 == 0 ? 1f : 0.96f), Finish.Airy).Floor(-0.04f + (0.03f * MathF.Sin(i * 0.7f)), i * 0.12f, 0.04f + (0.03f * MathF.Sin(i * 0.7f)), (i + 1) * 0.12f, 0.012f);
        }

        m.Post(Palette.White, 0.4f, 0f, 0.2f, 0.36f, 0.16f, 0.24f, 0.02f).Post(Palette.Red, 0.4f, 0.16f, 0.2f, 0.12f, 0.005f, 0.035f).Post(Palette.Red, 0.4f, 0.16f, 0.2f, 0.035f, 0.005f, 0.12f);
    });

    public static readonly Prop Practice = new(static m =>
    {
        m.Paint(Palette.Navy).Ball(new Vector3(-0.5f, 0.16f, 0f), new Vector3(0.3f, 0.17f, 0.17f), 2);
        m.Rod(Palette.Mustard, new Vector3(-0.66f, 0.3f, 0f), new Vector3(-0.34f, 0.3f, 0f), 0.02f, 6);
        m.Post(Palette.Rose, 0f, 0f, 0.1f, 0.5f, 0.03f, 0.3f, 0.012f).Post(Palette.White, 0.13f, 0.03f, 0.1f, 0.05f, 0.003f, 0.3f);
        m.Rod(Palette.Sky, new Vector3(-0.08f, 0f, -0.26f), new Vector3(-0.08f, 0.2f, -0.26f), 0.04f, 10).Rod(Palette.White, new Vector3(-0.08f, 0.2f, -0.26f), new Vector3(-0.08f, 0.25f, -0.26f), 0.025f, 8);
        // Gives point i of the rope's curve. The loop draws 22 pieces between points 0 and 22, and
        // the handles below attach to those two points, so the 22 there must follow the loop
        // bound.
        Vector3 Rope(int i) => new(0.75f + (0.36f * MathF.Cos(i * 0.42f)), 0.014f, (0.24f * MathF.Sin(i * 0.31f)) + (i * 0.01f));
        for (int i = 0; i < 22; i++)
        {
            m.Rod(Palette.Coral, Rope(i), Rope(i + 1), 0.012f, 5);
        }

        m.Rod(Palette.Wood, Rope(0), Rope(0) + new Vector3(0.05f, 0.008f, -0.13f), 0.02f, 7).Rod(Palette.Wood, Rope(22), Rope(22) + new Vector3(0.08f, 0.008f, 0.11f), 0.02f, 7);
    });

    public static readonly Prop OpenDrawer = new(static m =>
    {
        m.Post(Palette.Metal, 0f, 0f, 0.26f, 0.5f, 1.12f, 0.5f, 0.015f);
        for (int i = 0; i < 3; i++)
        {
            // The top drawer, i 2, has its front pulled out to 0.86 while the other two stay near
            // the cabinet face at 0.51.
            float z = i == 2 ? 0.86f : 0.52f;
            m.Post(Palette.Metal.Shade(1.1f), 0f, 0.05f + (i * 0.35f), z, 0.46f, 0.32f, 0.025f, 0.006f)
                .Post(Palette.MetalDark, 0f, 0.22f + (i * 0.35f), z + 0.02f, 0.16f, 0.025f, 0.03f);
        }

        // The tray spans z 0.49 to 0.85, bridging the cabinet face and the pulled front so that no
        // gap shows between them.
        m.Post(Palette.MetalDark, 0f, 0.78f, 0.67f, 0.42f, 0.02f, 0.36f);
        for (int i = 0; i < 6; i++)
        {
            // Folder 3 is white, shifted sideways and 0.36 tall instead of 0.23, so it ends at y
            // 1.16, above the cabinet top at 1.12.
            m.Post(i == 3 ? Palette.White : Colors[i % 4], i == 3 ? 0.05f : 0f, 0.8f, 0.56f + (i * 0.045f), 0.38f, i == 3 ? 0.36f : 0.23f, 0.012f);
        }

        m.SolidPost(new Vector3(0f, 0f, 0.43f), 0.5f, 1.12f, 0.86f);
    });

    public static readonly Prop Notes = new(static m =>
    {
        var last = Vector3.Zero;
        for (int i = 0; i < 11; i++)
        {
            // Four columns centred on x 0, with rows from the integer division i / 4. Note 6 is
            // column 2, row 1, so it starts from x 0.15 and y 0.27 before the Chance offsets are
            // added.
            var at = new Vector3(((i % 4) - 1.5f) * 0.3f + (0.1f * Palette.Chance(i + 4)), (i / 4 * 0.27f) + (0.09f * Palette.Chance(i + 30)), 0.012f);
            m.Post(Colors[i * 3 % 4], at.X, at.Y - 0.09f, at.Z, 0.19f, 0.18f, 0.008f);
            for (int line = 0; line < 3; line++)
            {
                // The third line is shorter, and moving it left by 0.025 keeps the left edges
                // level: 0.025 + 0.04 equals half of 0.13. Its z puts the back of the ink on the
                // note's front face at 0.016.
                m.Post(Palette.Navy, at.X - (line == 2 ? 0.025f : 0f), at.Y + 0.035f - (line * 0.04f), 0.018f, line == 2 ? 0.08f : 0.13f, 0.01f, 0.004f);
            }

            if (i % 3 == 0)
            {
                var pin = at + new Vector3(0f, 0.07f, 0.012f);
                m.Paint(Palette.Red).Ball(pin, 0.014f, 1);
                // Notes 0, 3, 6 and 9 carry pins. The first has no earlier pin, and a thread from
                // it would start at the zero vector.
                if (i > 0)
                {
                    m.Rod(Palette.Red, last, pin, 0.004f, 4);
                }

                last = pin;
            }
        }
    });

    public static Model DeskLamp(Color color)
    {
        var m = new Model();
        m.Paint(color).Lathe(Vector3.Zero, [new(0.1f, 0f), new(0.09f, 0.025f), new(0.014f, 0.04f), new(0.014f, 0.34f), new(0f, 0.35f)], 14);
        m.Paint(color).Lathe(new Vector3(0f, 0.32f, 0f), [new(0.16f, 0f), new(0.09f, 0.14f), new(0f, 0.15f)], 16);
        m.Paint(Palette.Lamp, Finish.Glow).Lathe(new Vector3(0f, 0.295f, 0f), [new(0f, 0f), new(0.14f, 0.005f), new(0.14f, 0.03f)], 16);
        m.Lamps.Add(new LampSpot(new Vector3(0f, 0.5f, 0f), Palette.NightLight, 3.4f, 1.9f, IsNightOnly: true));
        return m;
    }

    /// <summary>
    /// The seed must not be negative, because the remainder that picks a cover would then be
    /// negative too and the array access would throw.
    /// </summary>
    public static Model BookTowers(int seed)
    {
        var m = new Model();
        for (int tower = 0; tower < 3; tower++)
        {
            var foot = new Vector3((tower - 1f) * 0.36f, 0f, 0.16f * Palette.Chance(seed + tower));
            // The cast drops the fraction: a Chance of 0.5 gives 4 + 4 = 8 books.
            int count = 4 + (int)(9f * Palette.Chance(seed + tower + 5));
            for (int i = 0; i < count; i++)
            {
                var book = new Model();
                // Thickness depends on seed and i but not on the tower, so books at the same level
                // match across the towers.
                float thick = 0.035f + (0.02f * Palette.Chance(seed + i));
                // The page block starts 0.006 up and is 0.012 thinner than the book, leaving a
                // cover layer of 0.006 below and above it.
                book.Post(Covers[(seed + (tower * 2) + i) % Covers.Length].Vary(i), 0f, 0f, 0f, 0.23f, thick, 0.3f, 0.005f)
                    .Post(Palette.Cream, 0.006f, 0.006f, 0f, 0.225f, thick - 0.012f, 0.306f);
                m.Put(book, foot, (50f * Palette.Chance((seed * 7) + (tower * 13) + i)) - 25f);
                // The foot climbs with the stack, so after the loop it marks the tower's top,
                // which is where the open book's two pages start.
                foot.Y += thick;
            }

            if (tower == 1)
            {
                foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
                {
                    m.Paint(Palette.White).Plate(foot, new Vector3(side * 0.2f, 0.05f, 0f), Vector3.UnitZ * 0.28f, Vector3.UnitY * 0.012f);
                }
            }
        }

        m.SolidPost(new Vector3(0f, 0f, 0.08f), 1f, 0.4f, 0.4f);
        return m;
    }

    public static readonly Prop Leak = new(static m =>
    {
        m.Paint(Palette.Sky.Shade(0.9f), Finish.Airy).Disc(new Vector3(0.06f, 0.006f, 0.04f), Vector3.UnitY, 0.42f, 18);
        m.Paint(Palette.Metal).Lathe(Vector3.Zero, [new(0.15f, 0f), new(0.21f, 0.34f), new(0.19f, 0.34f), new(0.17f, 0.24f), new(0f, 0.24f)], 16);
        // At this height the bucket's inner wall has a radius of about 0.176, so the water disc
        // just fits inside it.
        m.Paint(Palette.Sky, Finish.Water).Disc(new Vector3(0f, 0.27f, 0f), Vector3.UnitY, 0.175f, 16);
        m.Paint(Palette.Sky).Ball(new Vector3(0f, 1.1f, 0f), new Vector3(0.014f, 0.03f, 0.014f), 1);
        m.Paint(Palette.Sky).Ball(new Vector3(0f, 2.3f, 0f), new Vector3(0.014f, 0.03f, 0.014f), 1);
        m.SolidPost(Vector3.Zero, 0.4f, 0.34f, 0.4f);
    });

    public static readonly Prop Papers = new(static m =>
    {
        ReadOnlySpan<Color> papers = [Palette.Cream, Color.FromHex("#F7E3A6"), Color.FromHex("#F3D3D8"), Palette.Cream, Color.FromHex("#CFE3EA")];
        for (int i = 0; i < papers.Length; i++)
        {
            var sheet = new Model();
            // Sheets are 0.006 apart, with shadow, paper and ink at steps of 0.002 within that, so
            // no two layers share a height and flicker.
            float y = 0.02f + (i * 0.006f);
            sheet.Paint(papers[i].Shade(0.68f), Finish.Airy).Floor(-0.118f, -0.162f, 0.118f, 0.15f, y);
            sheet.Paint(papers[i].Shade(0.98f), Finish.Airy).Floor(-0.11f, -0.15f, 0.11f, 0.15f, y + 0.002f);
            for (int line = 0; line < 7; line++)
            {
                float end = line == 0 ? 0.02f : line == 6 ? -0.03f : 0.05f + (0.035f * Palette.Chance((i * 7) + line));
                sheet.Paint(line == 0 ? Palette.Coral : Palette.Navy, Finish.Airy).Floor(-0.085f, 0.1f - (line * 0.034f), end, 0.112f - (line * 0.034f), y + 0.004f);
            }

            // Sheets spiral outwards, 2.4 radians apart: sheet 0 lies 0.084 from the centre and
            // sheet 4 lies 0.644.
            m.Put(sheet, new Vector3(MathF.Sin(i * 2.4f), 0f, MathF.Cos(i * 2.4f)) * (0.14f * (i + 0.6f)), i * 67f);
        }
    });

    public static Model WetBoots(Color color)
    {
        var m = new Model();
        m.Paint(Palette.Sky.Shade(0.9f), Finish.Airy).Disc(new Vector3(0.04f, 0.02f, 0f), Vector3.UnitY, 0.3f, 16);
        m.Rod(color, new Vector3(-0.12f, 0.02f, -0.04f), new Vector3(-0.12f, 0.3f, -0.04f), 0.06f, 10, 0.07f)
            .Post(color, -0.12f, 0.02f, 0.03f, 0.12f, 0.1f, 0.24f, 0.04f);
        // This boot lies on its side: its shaft runs along x at an almost constant height, where
        // the first one stands upright.
        m.Rod(color, new Vector3(0.08f, 0.08f, -0.02f), new Vector3(0.34f, 0.085f, 0.03f), 0.06f, 10, 0.07f)
            .Post(color, 0.06f, 0.02f, 0.06f, 0.11f, 0.12f, 0.22f, 0.04f);
        return m;
    }
}
