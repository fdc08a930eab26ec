/*
 * Describes a log-clad hostel as a map part: a Hall of 14 by 10 supplies shell and room, and two
 * callbacks dress them. Hall calls the inner one to divide and furnish the room, with a fireplace
 * from its own helper, and the outer one last, to add logs, chimney, bench and woodpile. Positions
 * are fixed numbers that rely on the hall's size and its default height and side windows, so these
 * must change together.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class Hostel
{
    [Listed(Order = 13)]
    public static readonly MapPart Part = new(
        "Hostel",
        12f,
        [
            .. new Hall("Hostel", 14f, 10f)
            {
                // HasBareWalls keeps Hall's flowers and pipes off the back wall, where Logs puts
                // its rows. In "Inside = Inside" the left side is Hall's property and the right
                // side the method below.
                Wall = Palette.Wood, Inner = Palette.WoodLight, Accent = Palette.Red, Roof = Palette.LeafDeep, Board = "HOSTEL",
                HasBareWalls = true,
                Inside = Inside,
                Outside = Outside,
            }.Areas,
        ],
        new Vector3(-0.6f, 1.8f, 4.4f),
        new Vector3(-4.6f, 0.9f, -3f))
    {
        TemplateName = "MAP_PART_13_HOSTEL",
        Kind = "TIRED",
        MeetingPoint = new(-1.4f, 0f, 1.6f),
    };

    private static void Inside(Model m)
    {
        new Wall(new(1.6f, -5f), new(1.6f, 5f))
        {
            Height = 3.4f, IsIndoors = true, Outside = Palette.WoodLight, Inside = Palette.WoodLight, Openings = [Opening.Gap(7f, 1.6f, 2.2f)],
        }.Draw(m);
        for (int i = 0; i < 4; i++)
        {
            m.Put(Furniture.BunkBed, new Vector3(i < 2 ? 6.3f : 2.4f, 0f, i % 2 == 0 ? -3.8f : -1.2f), i < 2 ? 180f : 0f);
        }

        m.Put(Lockers.Prop, new Vector3(4.4f, 0f, -4.7f)).Put(Furniture.LowTable, new Vector3(4.6f, 0.03f, 2.4f));
        Fire(m, new Vector3(-5.2f, 0f, -4.7f));
        Rugs.Draw(m, -5.2f, -2.3f, 1.6f, Palette.Red, Palette.Cream);
        m.Put(Sofa.Prop, new Vector3(-3.3f, 0f, -2.3f), -90f).Put(Sofa.Prop, new Vector3(-5.2f, 0f, -0.4f), 180f);

        m.Put(Furniture.PingPong, new Vector3(-0.5f, 0f, -1.8f)).Put(Furniture.CoatStand, new Vector3(-6.4f, 0f, 4.3f)).Put(Bookshelf.Prop, new Vector3(-1.2f, 0f, -4.9f));

        m.Post(Palette.Wood, -4.4f, 0.6f, 2.8f, 3f, 0.07f, 1.1f, 0.02f);
        m.SolidPost(new Vector3(-4.4f, 0f, 2.8f), 3f, 0.67f, 1.1f);
        for (int i = 0; i < 3; i++)
        {
            m.Put(Chair.Prop, new Vector3(-5.4f + i, 0f, 2f)).Put(Chair.Prop, new Vector3(-5.4f + i, 0f, 3.6f), 180f);
        }

        m.Post(Palette.Cream, -4.4f, 0.67f, 2.8f, 0.8f, 0.02f, 0.8f);
        for (int i = 0; i < 16; i++)
        {
            Span<Color> colors = [Palette.Red, Palette.Teal, Palette.Mustard, Palette.Leaf];
            // Integer division gives the row and the remainder the column, so 16 tiles form a 4 by
            // 4 square. Adding the row shifts the colours by one each time, and tiles 0, 5, 10 and
            // 15 on the diagonal stand taller.
            m.Post(colors[(i + (i / 4)) % 4], -4.7f + (i % 4 * 0.2f), 0.69f, 2.5f + (i / 4 * 0.2f), 0.16f, i % 5 == 0 ? 0.1f : 0.01f, 0.16f);
        }

        for (int i = 0; i < 4; i++)
        {
            var at = new Vector3(1.3f, 0.05f, -4.4f + (i * 0.7f));
            Span<Color> colors = [Palette.Coral, Palette.Teal, Palette.Mustard, Palette.Navy];
            m.Post(colors[i], at.X, at.Y, at.Z, 0.3f, 0.55f, 0.42f, 0.1f);
            m.Post(colors[i].Shade(0.85f), at.X - 0.16f, at.Y + 0.05f, at.Z, 0.1f, 0.25f, 0.3f, 0.04f);
        }

        m.Put(NoticeBoard.Prop, new Vector3(1.48f, 0f, 3.6f), -90f);
    }

    /// <summary>
    /// Builds the fireplace around a point that must lie on the floor, since the stones, opening
    /// and shelf use fixed heights while the flames, log and lamp add at.Y. Three rows of four
    /// stones, 1.13 apart and 1.14 tall, end at 3.40, the hall's default height.
    /// </summary>
    private static void Fire(Model m, Vector3 at)
    {
        for (int i = 0; i < 12; i++)
        {
            m.Post(Palette.StoneDark.Vary(i, 0.12f), at.X - 0.9f + (i % 4 * 0.6f), i / 4 * 1.13f, at.Z, 0.62f, 1.14f, 0.5f, 0.05f);
        }

        m.Post(Palette.Navy.Shade(0.5f), at.X, 0.1f, at.Z + 0.22f, 1.1f, 0.85f, 0.1f);
        m.Post(Palette.Wood, at.X, 1.15f, at.Z + 0.15f, 2.7f, 0.12f, 0.6f, 0.03f);
        for (int i = 0; i < 5; i++)
        {
            m.Paint(i % 2 == 0 ? Palette.Mustard : Palette.Coral, Finish.Glow)
                .Lathe(at + new Vector3(-0.32f + (i * 0.16f), 0.14f, 0.33f), [new(0.1f, 0f), new(0.11f, 0.12f), new(0f, 0.34f + (0.2f * (i % 3)))], 7);
        }

        m.Rod(Palette.WoodDark, at + new Vector3(-0.4f, 0.15f, 0.4f), at + new Vector3(0.4f, 0.15f, 0.4f), 0.07f);
        m.Lamps.Add(new LampSpot(at + new Vector3(0f, 0.8f, 1f), Palette.Mustard, 5f, 1.2f, false));
        m.SolidPost(at, 2.5f, 3f, 0.7f);
    }

    private static void Outside(Model m)
    {
        foreach (float x in (ReadOnlySpan<float>)[-6.3f, -2.1f, 2.1f, 6.3f])
        {
            m.Post(Palette.WoodDark, x, 0.1f, 5.13f, 0.14f, 3.2f, 0.08f);
        }

        Logs(m);
        // The chimney shares its x with the fireplace. It starts at 3, below the roof slope, which
        // is at 4.0 here, and ends at 7.2, above the ridge at 6.4.
        m.Post(Palette.Brick, -5.2f, 3f, -4f, 0.9f, 4.2f, 0.9f, 0.04f);
        m.Put(Bench.Prop, new Vector3(-4.4f, 0f, 6.2f)).Put(Bicycle.WithNote(0), new Vector3(4.6f, 0f, 6f), 80f).Put(Bicycle.Prop, new Vector3(5.5f, 0f, 6f), 80f);
        for (int i = 0; i < 5; i++)
        {
            // Three logs lie below and two above; the upper row moves by 0.15, half the spacing,
            // to rest in the hollows.
            m.Rod(
                Palette.Wood.Vary(i, 0.1f), new Vector3(7.5f, 0.2f + (i / 3 * 0.28f), -2f + (i % 3 * 0.3f) + (i / 3 * 0.15f)),
                new Vector3(8.7f, 0.2f + (i / 3 * 0.28f), -2f + (i % 3 * 0.3f) + (i / 3 * 0.15f)), 0.15f, 8);
        }
    }

    /// <summary>The logs leave gaps for the windows.</summary>
    private static void Logs(Model m)
    {
        for (int i = 0; i < 9; i++)
        {
            // Rows run from 0.66 to 3.14. The side windows are centred at z -2 and 2, so the five
            // rows from 0.97 to 2.21 are cut into three pieces there. The back wall has no
            // openings and gets whole logs.
            float y = 0.66f + (i * 0.31f);
            var color = Palette.Wood.Vary(i * 3, 0.08f);
            m.Rod(color, new Vector3(-6.95f, y, -5.06f), new Vector3(6.95f, y, -5.06f), 0.16f, 8);
            foreach (var (from, to) in y is > 0.8f and < 2.5f ? (ReadOnlySpan<(float, float)>)[(-4.95f, -3f), (-1f, 1f), (3f, 4.95f)] : [(-4.95f, 4.95f)])
            {
                m.Rod(color, new Vector3(-7.06f, y, from), new Vector3(-7.06f, y, to), 0.16f, 8).Rod(color, new Vector3(7.06f, y, from), new Vector3(7.06f, y, to), 0.16f, 8);
            }
        }
    }
}
