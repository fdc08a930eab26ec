/*
 * Draws the inside of seven classrooms, each as one Prop with its own chalk drawing, seating and
 * decoration. Every room starts with Front, which adds what they share: board, teacher's desk,
 * clock, lamps, cupboard, poster and bin. The seats come from Rows, Islands, Horseshoe or a loop
 * of the room's own, and all of these go through Place, which sets one desk and chair. X runs from
 * the board to the back wall, and Z runs along the board.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using static Kobura.Stage.Models.ClassThings;

namespace Kobura.Game.Places.School;

/// <summary>The origin is the south-west corner of the room.</summary>
internal static class ClassRooms
{
    private const float Width = SchoolPlan.RoomWidth;
    /// <summary>
    /// The face of the back wall, 0.09 m inside the room's width; things on the front wall use x
    /// 0.09 in the same way.
    /// </summary>
    private const float BackWallX = Width - 0.09f;

    /// <summary>
    /// The middle of the front wall. The teacher's desk and clock in Front repeat its z of 3.7, so
    /// they have to move with it.
    /// </summary>
    private static readonly Vector3 Board = new(0.09f, 0f, 3.7f);

    public static readonly Prop FirstA = new(static m =>
    {
        Front(m, static c =>
        {
            // Colours alternate and the heights repeat in threes, -0.36, -0.29 and -0.22, so the
            // rings go up and down along the board.
            for (int i = 0; i < 7; i++)
            {
                c.Ring(i % 2 == 0 ? Palette.Rose : Palette.Mustard, new(-1.5f + (i * 0.5f), -0.36f + (0.07f * (i % 3))), 0.08f, 6);
            }
        }, ("WELCOME 1-A!", 0f, 0.18f, 0.27f, Palette.White));
        Rows(m);
        BagShelves(m, SchoolPlan.RoomWidth);
        // Two rows of six: the remainder picks the row and the half picks the column, so portrait
        // 5 hangs at height 1.82 and z 2.74.
        for (int i = 0; i < 12; i++)
        {
            Portrait(m, new Vector3(BackWallX, 1.3f + (i % 2 * 0.52f), 1.5f + (i / 2 * 0.62f)), i);
        }

        Garland(m, new Vector3(0.4f, 2.95f, 0.6f), new Vector3(Width - 0.4f, 2.95f, 7f), 17);
        // The globe, books and cups of other rooms stand at this same height of 0.78 along the
        // back wall, each with its own number.
        FishTank(m, new Vector3(BackWallX - 0.22f, 0.78f, 5.6f));
        m.Put(FlowerPot.Fern, new Vector3(0.4f, 0f, 0.45f));
    });

    public static readonly Prop FirstB = new(static m =>
    {
        Front(m, static c =>
        {
            // Draws four boxes 0.2 apart, beside the words from "MENU" to "CAKES!!!", which are
            // spaced by the same step. Only the first two get a tick.
            for (int i = 0; i < 4; i++)
            {
                c.Line(
                    Palette.White, new(-1.55f, 0.2f - (i * 0.2f)), new(-1.55f, 0.31f - (i * 0.2f)),
                    new(-1.44f, 0.31f - (i * 0.2f)), new(-1.44f, 0.2f - (i * 0.2f)), new(-1.55f, 0.2f - (i * 0.2f)));
                if (i < 2)
                {
                    c.Line(Palette.Mustard, new(-1.54f, 0.26f - (i * 0.2f)), new(-1.49f, 0.21f - (i * 0.2f)), new(-1.4f, 0.36f - (i * 0.2f)));
                }
            }

            c.Ring(Palette.Rose, new(1.1f, -0.1f), 0.26f, 14);
            c.Line(Palette.Rose, new(0.84f, -0.1f), new(0.9f, -0.42f), new(1.3f, -0.42f), new(1.36f, -0.1f));
        }, ("CAKE CAFE: TO DO", -0.55f, 0.45f, 0.13f, Palette.Mustard), ("MENU", -1.05f, 0.26f, 0.1f, Palette.White), ("APRONS", -0.95f, 0.06f, 0.1f, Palette.White),
            ("SIGN", -1.08f, -0.14f, 0.1f, Palette.White), ("CAKES!!!", -0.9f, -0.34f, 0.1f, Palette.White));
        // Only eight seats, in two rows pushed to the north side, which leaves the south half free
        // for the unfinished sign and the boxes.
        for (int i = 0; i < 8; i++)
        {
            Place(m, new Vector3(2.75f + (i % 4 * 1.2f), 0f, 4.5f + (i / 4 * 1.3f)), -90f, i);
        }

        UnfinishedSign(m, new Vector3(3.7f, 0f, 1.9f));
        BagShelves(m, SchoolPlan.RoomWidth);
        // Three boxes stand on the floor and two on top of them: box 3 has the x of box 0 again,
        // but a height of 0.42.
        for (int i = 0; i < 5; i++)
        {
            m.Put(Box, new Vector3(6.9f - (i % 3 * 0.55f), i > 2 ? 0.42f : 0f, 0.6f + (0.05f * i)), i * 17f);
        }

        Garland(m, new Vector3(0.6f, 2.9f, 7.3f), new Vector3(Width - 0.6f, 2.9f, 7.3f), 15);
        Garland(m, new Vector3(0.4f, 2.9f, 0.9f), new Vector3(Width - 0.4f, 2.9f, 3.4f), 15);
        Poster.Draw(m, new Vector3(BackWallX, 1.3f, 2f), -90f, 0, 1.3f);
        Poster.Draw(m, new Vector3(BackWallX, 1.3f, 5f), -90f, 6);
        Poster.Draw(m, new Vector3(BackWallX, 1.3f, 5.8f), -90f, 3);
    });

    public static readonly Prop SecondA = new(static m =>
    {
        Front(m, static c =>
        {
            c.Line(Palette.Sky, new(-0.1f, 0.42f), new(0.15f, 0.25f), new(0.1f, 0.02f), new(0.45f, -0.15f), new(0.5f, -0.38f), new(0.9f, -0.45f));
            c.Line(Palette.LeafLight, new(0.5f, 0.15f), new(0.75f, 0.45f), new(0.95f, 0.22f), new(1.15f, 0.4f), new(1.45f, 0.05f));
            c.Dot(Palette.Mustard, new(1.45f, 0.42f), 0.08f);
        }, ("RIVERS", -1.05f, 0.36f, 0.18f, Palette.White), ("SPRING", -1f, 0.08f, 0.1f, Palette.Sky),
            ("VALLEY", -1f, -0.12f, 0.1f, Palette.Sky), ("SEA?", -1f, -0.32f, 0.1f, Palette.Sky));
        Islands(m);
        BagShelves(m, SchoolPlan.RoomWidth);
        WorldMap(m, new Vector3(BackWallX, 1.15f, 3.7f));
        Globe(m, new Vector3(BackWallX - 0.2f, 0.78f, 6f));
        // Each pot gets another kind, turn and size from its index, so the row along the south
        // wall does not look copied.
        for (int i = 0; i < 7; i++)
        {
            m.Put(FlowerPot.Of(i + 1), new Vector3(0.5f + (i * 1.15f), 0f, 0.42f), i * 50f, 0.9f + (0.35f * Palette.Chance(i)));
        }
    });

    public static readonly Prop SecondB = new(static m =>
    {
        Front(m, static c =>
        {
            c.Line(Palette.White, new(0.6f, -0.3f), new(1.4f, -0.3f), new(0.6f, 0.3f), new(0.6f, -0.3f));
            c.Line(Palette.Rose, new(0.6f, -0.2f), new(0.7f, -0.2f), new(0.7f, -0.3f));
        }, ("A + B = ?", -0.9f, 0.25f, 0.2f, Palette.White), ("CRANES: 312", -0.85f, -0.25f, 0.13f, Palette.Mustard));
        Rows(m);
        BagShelves(m, SchoolPlan.RoomWidth);
        // Four cranes hang on the south side and three on the north, 0.2 m below the storey's
        // height; crane 5 is at x 3.25 and z 7.1.
        for (int i = 0; i < 7; i++)
        {
            PaperCranes(m, new Vector3(1.7f + (i % 4 * 1.55f), SchoolPlan.Storey - 0.2f, i < 4 ? 0.55f : 7.1f), i);
        }

        Furnishings.Chart(m, new Vector3(BackWallX, 1.25f, 1.9f), -90f, 7, 5);
        Furnishings.Pictures(m, new Vector3(BackWallX, 1.3f, 4.2f), -90f, 3);
        m.Put(FlowerPot.Orange, new Vector3(0.4f, 0f, 0.45f));
    });

    public static readonly Prop ThirdA = new(static m =>
    {
        Front(m, static c =>
        {
            c.Line(Palette.White, new(-1.6f, 0.08f), new(-0.2f, 0.08f));
            c.Line(Palette.Mustard, new(0.4f, -0.3f), new(0.8f, 0f), new(1.1f, -0.12f), new(1.55f, 0.4f));
        }, ("12 DAYS", -0.9f, 0.3f, 0.26f, Palette.White), ("YOU CAN DO IT!", -0.85f, -0.18f, 0.12f, Palette.Rose));
        Rows(m);
        BagShelves(m, SchoolPlan.RoomWidth);
        for (int i = 0; i < 4; i++)
        {
            Books(m, new Vector3(BackWallX - 0.2f, 0.78f, 1.6f + (i * 1.2f)), 4 + i);
        }

        Motto(m, new Vector3(BackWallX, 1.9f, 3.7f), "STEP BY STEP");
        Furnishings.Chart(m, new Vector3(BackWallX, 1.05f, 3.7f), -90f, 9, 4);
        m.Put(FlowerPot.SwordPlant, new Vector3(0.4f, 0f, 0.45f));
        m.Put(FlowerPot.SwordPlant, new Vector3(Width - 0.5f, 0f, 0.45f));
    });

    public static readonly Prop ThirdB = new(static m =>
    {
        Front(m, static c =>
        {
            // Two upright and two level lines make a grid for noughts and crosses. The rings below
            // lie in its middle and top left cells, and the crossed lines in its bottom right one,
            // so they have to move with it.
            for (int i = 0; i < 2; i++)
            {
                c.Line(Palette.White, new(0.85f + (i * 0.25f), -0.35f), new(0.85f + (i * 0.25f), 0.4f));
                c.Line(Palette.White, new(0.6f, -0.1f + (i * 0.25f)), new(1.35f, -0.1f + (i * 0.25f)));
            }

            c.Ring(Palette.Rose, new(0.97f, 0.03f), 0.08f, 8);
            c.Ring(Palette.Rose, new(0.72f, 0.28f), 0.08f, 8);
            c.Line(Palette.Sky, new(1.15f, -0.3f), new(1.3f, -0.15f));
            c.Line(Palette.Sky, new(1.3f, -0.3f), new(1.15f, -0.15f));
        }, ("3-B 41", -1f, 0.28f, 0.2f, Palette.Mustard), ("REST 17", -0.95f, -0.05f, 0.14f, Palette.White), ("NO RUNNING!", -0.85f, -0.4f, 0.1f, Palette.White));
        Islands(m);
        BagShelves(m, SchoolPlan.RoomWidth);
        for (int i = 0; i < 5; i++)
        {
            Jersey(m, new Vector3(BackWallX, 1.35f, 1.8f + (i * 0.95f)), i + 3, Palette.Coral);
        }

        Furnishings.Cup(m, new Vector3(BackWallX - 0.2f, 0.78f, 2.2f), 1f);
        Furnishings.Cup(m, new Vector3(BackWallX - 0.2f, 0.78f, 2.7f), 0.7f);
        m.Paint(Palette.Clay).Ball(new Vector3(7.6f, 0.13f, 0.7f), 0.13f, 2);
        m.Paint(Palette.White).Ball(new Vector3(7.2f, 0.12f, 0.5f), 0.12f, 2);
        m.Put(FlowerPot.Fern, new Vector3(0.4f, 0f, 0.45f));
    });

    public static readonly Prop ThirdC = new(static m =>
    {
        Front(m, static c =>
        {
            c.Line(Palette.Clay, new(-0.95f, -0.52f), new(-0.88f, -0.05f), new(-1.2f, 0.2f));
            c.Line(Palette.Clay, new(-0.75f, -0.52f), new(-0.8f, -0.05f), new(-0.5f, 0.22f));
            // Places blossoms in a spiral: a turn of 2.4 radians, close to the golden angle, with
            // a distance that grows by the square root, spreads them evenly. Blossom 4 is 0.22
            // out, before the spread is widened to 1.5 in X and flattened to 0.6 in Y to form a
            // treetop over the trunk lines.
            for (int i = 0; i < 16; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                float far = 0.11f * MathF.Sqrt(i);
                c.Dot(i % 3 == 0 ? Palette.White : i % 3 == 1 ? Palette.Blossom : Palette.Rose, new(-0.85f + (sin * far * 1.5f), 0.25f + (cos * far * 0.6f)), 0.075f, 7);
            }

            for (int i = 0; i < 3; i++)
            {
                c.Ring(Palette.White, new(0.15f + (i * 0.36f), -0.12f), 0.1f, 10);
                c.Line(Palette.Sky, new(0.05f + (i * 0.36f), -0.5f), new(0.15f + (i * 0.36f), -0.22f), new(0.25f + (i * 0.36f), -0.5f));
                // The first two figures get eyes; the third stays a blank ring.
                if (i < 2)
                {
                    c.Dot(Palette.White, new(0.11f + (i * 0.36f), -0.1f), 0.014f, 5);
                    c.Dot(Palette.White, new(0.19f + (i * 0.36f), -0.1f), 0.014f, 5);
                }
            }
        }, ("THANK YOU", 0.8f, 0.34f, 0.2f, Palette.White));
        Furnishings.Stool(m, new Vector3(0.75f, 0f, 2.4f), 90f);
        Horseshoe(m);
        BagShelves(m, SchoolPlan.RoomWidth);
        Photos(m, new Vector3(BackWallX, 1.2f, 3.7f));
        Guitar(m, new Vector3(7.6f, 0f, 0.55f));
        m.Put(FlowerPot.Orange, new Vector3(0.4f, 0f, 0.45f));
    });

    /// <summary>
    /// Needs at least one entry in words, because the poster's number is taken from words[0].
    /// </summary>
    private static void Front(Model m, Action<Chalk> drawing, params ReadOnlySpan<(string Text, float X, float Y, float Height, Color Color)> words)
    {
        // The board is drawn in a model of its own, so that chalk positions count from the board
        // itself, before the whole is turned by 90 degrees onto the front wall.
        var board = new Model();
        Blackboard.Draw(board, drawing, words);
        m.Put(board, Board, 90f);
        m.Put(TeacherDesk.Prop, new Vector3(1.25f, 0f, 3.7f), 90f);
        Furnishings.WallClock(m, new Vector3(0.09f, 2.4f, 3.7f), 90f);
        Furnishings.Chart(m, new Vector3(0.09f, 1.25f, 6.3f), 90f, 5, 3);
        Furnishings.CeilingLamps(m, Width, 2);
        BroomCupboard(m, new Vector3(BackWallX, 0f, 6.85f));
        // The number of words plus the length of the first text gives rooms different posters
        // without another parameter: "WELCOME 1-A!" alone gives 13. Changing a room's words can
        // therefore change its poster.
        Poster.Draw(m, new Vector3(0.09f, 1.15f, 7.15f), 90f, words.Length + words[0].Text.Length, 0.9f);
        // The bin is drawn as a part of the room, so the spot template adds only its use;
        // props/bin would draw a second one. Both positions must stay the same.
        m.Put(Bin.Prop, new Vector3(0.4f, 0f, 6.2f), 0f, 0.8f).Thing("props/bin-spot", new Vector3(0.4f, 0f, 6.2f));
    }

    private static void Rows(Model m)
    {
        // Four by four seats facing the board. The quotient moves away from the board and the
        // remainder along it: seat 6 is at x 3.95 and z 4.3.
        for (int i = 0; i < 16; i++)
        {
            Place(m, new Vector3(2.75f + (i / 4 * 1.2f), 0f, 1.2f + (i % 4 * 1.55f)), -90f, i);
        }
    }

    private static void Islands(Model m)
    {
        // Sixteen seats in four groups of four, where two pairs face each other. Seat 13 belongs
        // to the group at x 5.6 and z 5.25, on its left half and north side, so it lands at x 5.27
        // and z 5.48, turned by 180 degrees.
        for (int i = 0; i < 16; i++)
        {
            var island = new Vector3(3.1f + (i / 8 * 2.5f), 0f, 2.15f + (i / 4 % 2 * 3.1f));
            bool south = i % 2 == 0;
            Place(m, island + new Vector3(i % 4 / 2 == 0 ? -0.33f : 0.33f, 0f, south ? -0.23f : 0.23f), south ? 0f : 180f, i);
        }
    }

    private static void Horseshoe(Model m)
    {
        // Three sides of four seats look inwards, and the side towards the board stays open. The
        // offsets 4 and 8 give each seat its own number, on which the chair and belongings depend.
        for (int i = 0; i < 4; i++)
        {
            Place(m, new Vector3(2.9f + (i * 0.85f), 0f, 1.5f), 0f, i);
            Place(m, new Vector3(2.9f + (i * 0.85f), 0f, 5.7f), 180f, i + 4);
            Place(m, new Vector3(6.5f, 0f, 2.35f + (i * 0.85f)), -90f, i + 8);
        }
    }

    /// <summary>
    /// Puts a desk, its chair and some belongings together around the desk's origin, then sets the
    /// group down turned by yaw. At yaw 0 the sitter looks along positive Z, and at -90 towards the
    /// board.
    /// </summary>
    private static void Place(Model m, Vector3 at, float yaw, int number)
    {
        var place = new Model();
        place.Put(Desk.Prop, Vector3.Zero);
        // Pulls the chair back and turns it a little, by the seat's number: a chance of 0.5 leaves
        // it straight and 0.75 turns it by 4 degrees. Adding 30 takes another chance for the turn
        // than for the distance.
        place.Put(Chair.Prop, new Vector3(0f, 0f, -0.4f - (0.12f * Palette.Chance(number))), 16f * (Palette.Chance(number + 30) - 0.5f));
        Furnishings.Belongings(place, number);
        m.Put(place, at, yaw);
    }
}
