/*
 * Furnishes one floor's corridor, which runs along X between CorridorSouth and North. Draw starts
 * from Furnish and adds the way board; calling Furnish alone gives the same corridor without it.
 * Both return a new Model. Things on the north wall are turned by 180 degrees to face into the
 * corridor, posters on the south wall are not turned. The floor counts from 0 and also selects
 * posters, plants and locker decoration.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using static Kobura.Game.Places.School.SchoolPlan;

namespace Kobura.Game.Places.School;

internal static class Corridor
{
    private const float NorthWallZ = North - 0.11f;
    private const float SouthWallZ = CorridorSouth + 0.08f;

    /// <summary>
    /// Indexed by floor, so Draw throws for a floor outside 0 to 2.
    /// </summary>
    private static readonly (string Title, string Left, string Right)[] WayBoards =
        [("FLOOR 1", "1-A  1-B", "NURSE  OFFICE  GYM"), ("FLOOR 2", "2-A  2-B", "ART  SCIENCE"), ("FLOOR 3", "3-A  3-B", "MUSIC  3-C")];

    public static Model Draw(int floor, Color tone)
    {
        var m = Furnish(floor, tone);
        WayBoard(m, WayBoards[floor], tone);
        return m;
    }

    /// <summary>Furniture at the northern wall stands between its windows, which are four metres apart.</summary>
    public static Model Furnish(int floor, Color tone)
    {
        var m = new Model();
        foreach (float x in (ReadOnlySpan<float>)[-20f, -12f, 12f, 20f])
        {
            m.Put(Lockers.Prop, new Vector3(x, 0f, North - 0.12f), 180f);
            LockerDecoration(m, new Vector3(x, 1.5f, North - 0.32f), floor + (int)x);
        }

        m.Put(NoticeBoard.Prop, new Vector3(floor == 1 ? 4f : -4f, 0f, North - 0.12f), 180f);
        m.Put(WashBasin.Prop, new Vector3(8f, 0f, North - 0.34f), 180f);
        Furnishings.Pictures(m, new Vector3(-8f, 1.15f, NorthWallZ), 180f, 2);
        m.Put(Bench.Prop, new Vector3(-16f, 0f, North - 0.42f), 180f);
        Poster.Draw(m, new Vector3(-16f, 1.2f, NorthWallZ), 180f, floor + 1);
        m.Put(FlowerPot.Of(floor + 2), new Vector3(-22.9f, 0f, North - 0.5f), 0f, 1.2f);

        for (int i = 0; i < 3; i++)
        {
            // Two posters hang side by side at each of three spots, with numbers 4 apart: floor 1
            // gets 3 and 7, 4 and 8, 5 and 9.
            float x = i == 0 ? -MiddleRoomHalfWidth - RoomWidth : i == 1 ? MiddleRoomHalfWidth + RoomWidth : MiddleRoomHalfWidth + 0.05f;
            Poster.Draw(m, new Vector3(x + 0.31f, 1.15f, SouthWallZ), 0f, (floor * 3) + i, 0.95f);
            Poster.Draw(m, new Vector3(x - 0.31f, 1.22f, SouthWallZ), 0f, (floor * 3) + i + 4, 0.95f);
        }

        m.Paint(Palette.Red).Lathe(new Vector3(23f, 0.35f, CorridorSouth + 0.2f), [new(0.09f, 0f), new(0.09f, 0.42f), new(0.03f, 0.5f), new(0.03f, 0.58f)], 8);
        // Gives eleven lamps. The last one depends on the float sum not passing 24, so count the
        // lamps again after changing the step.
        for (float x = -24f; x <= 24f; x += 4.8f)
        {
            Furnishings.TubeLamp(m, new Vector3(x, Storey - 0.2f, 47.7f));
        }

        FloorNumbers(m, floor, tone);
        return m;
    }

    private static void WayBoard(Model m, (string Title, string Left, string Right) ways, Color tone)
    {
        var board = new Model();
        board.Post(tone, 0f, 1f, 0.02f, 2.1f, 1.1f, 0.04f, 0.015f);
        board.Post(Palette.White, 0f, 1.05f, 0.025f, 2f, 0.72f, 0.045f);
        Fit(ways.Title, 1.93f, 0.15f, 0f, 1.8f, Palette.White, 0.042f);

        // For a reader of the board, X runs to the left.
        foreach (var (text, side, y) in (ReadOnlySpan<(string, float, float)>)[(ways.Left, 1f, 1.58f), (ways.Right, -1f, 1.24f)])
        {
            // The text is shifted by 0.16 away from the arrow, and its room of 1.4 ends before the
            // arrow's base at 0.74.
            Fit(text, y, 0.15f, -side * 0.16f, 1.4f, Palette.Navy, 0.05f);
            var arrow = board.Paint(Palette.Coral, Finish.Airy);
            var tip = new Vector3(side * 0.9f, y, 0.05f);
            arrow.Triangle(
                arrow.Corner(tip, Vector3.UnitZ), arrow.Corner(tip + new Vector3(-side * 0.16f, 0.11f, 0f), Vector3.UnitZ),
                arrow.Corner(tip + new Vector3(-side * 0.16f, -0.11f, 0f), Vector3.UnitZ));
        }

        m.Put(board, new Vector3(0f, 0f, North - 0.11f), 180f);

        // Shrinks the letters only when the text is too wide: at height 0.15, a text 2.8 wide with
        // room for 1.4 is written at 0.075.
        void Fit(string text, float y, float height, float x, float room, Color color, float z) =>
            Lettering.Write(board, text, new Vector3(x, y, z), MathF.Min(height, height * room / Lettering.Width(text, height)), color);
    }

    private static void FloorNumbers(Model m, int floor, Color tone)
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var number = new Model();
            Lettering.Write(number, $"{floor + 1}F", Vector3.Zero, 0.5f, tone);
            m.Put(number, new Vector3(side * 24f, 2.32f, North - 0.108f), 180f);
        }
    }

    /// <summary>
    /// The point given is where the things rest, which is why the ball of radius 0.13 is lifted by
    /// 0.13.
    /// </summary>
    private static void LockerDecoration(Model m, Vector3 at, int number)
    {
        // The mask gives 0 to 3 for the negative numbers from lockers at negative x too, where %
        // would not: -19 & 3 is 1.
        switch (number & 3)
        {
            case 0:
                m.Put(FlowerPot.Fern, at - new Vector3(0.5f, 0f, 0f), 0f, 0.7f);
                break;
            case 1:
                m.Paint(Palette.Clay).Ball(at + new Vector3(0.3f, 0.13f, 0f), 0.13f, 2);
                break;
            case 2:
                ClassThings.Books(m, at + new Vector3(0.4f, 0f, 0f), 5);
                break;
            default:
                m.Put(ClassThings.Box, at, 8f, 0.7f);
                break;
        }
    }
}
