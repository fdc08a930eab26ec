/*
 * Builds the inside of one storey of the school, with five rooms in a row along the south, a
 * corridor to the north and a stairwell at either end. Draw turns the floor number into a height,
 * lays floors and ceilings, sets up partitions with their signs, then adds furniture, lamps and
 * windows room by room, and the corridor last. The tables are indexed by floor, 0 to 2, and rooms
 * count from west to east. WestEdgeX gives the room borders that nearly every step relies on.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using static Kobura.Game.Places.School.SchoolPlan;

namespace Kobura.Game.Places.School;

internal static class SchoolFloor
{
    /// <summary>
    /// One entry per floor: Curtain goes to the windows, Line to the corridor stripes and the
    /// signs.
    /// </summary>
    private static readonly (Color Curtain, Color Line)[] Tones =
        [(Color.FromHex("#CDEBEE"), Palette.Teal), (Color.FromHex("#FFE9B5"), Palette.Mustard), (Color.FromHex("#FAD3DA"), Palette.Coral)];

    /// <summary>
    /// One entry more than there are floors with rooms, because signs on the top floor still need a
    /// name for the way up.
    /// </summary>
    private static readonly string[] Levels = ["1F", "2F", "3F", "ROOF"];

    private static readonly Color Mint = Color.FromHex("#B9DDC0");
    private static readonly Color Straw = Color.FromHex("#F0D9A0");

    /// <summary>
    /// First index is the floor, second the room. Each floor needs five entries, since the loops
    /// count to five without checking.
    /// </summary>
    private static readonly RoomPlan[][] Rooms =
    [
        [
            new("1-A", ClassRooms.FirstA, Mint, Palette.WoodLight), new("1-B", ClassRooms.FirstB, Palette.WoodLight, Palette.WoodLight),
            new("", EntranceHall.Prop, Palette.Wood, Palette.Paving),
            new("NURSE", Furnishings.Infirmary, Palette.Rose, Palette.Cream), new("OFFICE", Furnishings.Office, Palette.Teal, Palette.WoodLight),
        ],
        [
            new("2-A", ClassRooms.SecondA, Palette.Leaf, Palette.WoodLight), new("2-B", ClassRooms.SecondB, Palette.Sky, Palette.WoodLight),
            new("LIBRARY", Furnishings.Library, Palette.Wood, Palette.Wood),
            new("ART", Furnishings.ArtRoom, Palette.Mustard, Palette.Cream), new("SCIENCE", Furnishings.ScienceRoom, Palette.Sky, Palette.Stone),
        ],
        [
            new("3-A", ClassRooms.ThirdA, Palette.Wood, Palette.Wood), new("3-B", ClassRooms.ThirdB, Palette.Coral, Palette.WoodLight),
            new("LOUNGE", Furnishings.Lounge, Palette.Coral, Palette.WoodLight),
            new("MUSIC", Furnishings.MusicRoom, Palette.Teal, Palette.Wood), new("3-C", ClassRooms.ThirdC, Straw, Palette.WoodLight),
        ],
    ];

    /// <summary>
    /// Colours for the lower part of the southern wall, from west to east. Each ends at a distance in metres from the wall's western end.
    /// </summary>
    public static IReadOnlyList<(float Until, Color Dado)> Dados(int floor) =>
        [(East + WestEdgeX(0), Palette.WoodLight), .. Rooms[floor].Select(static (room, i) => (East + WestEdgeX(i + 1), room.Dado))];

    public static Model Draw(int floor)
    {
        var m = new Model();
        float y = floor * Storey;
        Floors(m, y, floor);
        Partitions(m, y, floor);
        for (int i = 0; i < 5; i++)
        {
            // The furniture's origin is the room's south-western corner, 0.15 m in from the wall
            // line.
            m.Put(Rooms[floor][i].Furniture, new Vector3(WestEdgeX(i), y, South + 0.15f));
            var walls = new Bounds(new Vector3(WestEdgeX(i), y, South), new Vector3(WestEdgeX(i + 1), y + Storey, CorridorSouth));
            m.Lamp(new Vector3((WestEdgeX(i) + WestEdgeX(i + 1)) / 2f, y + 2.6f, South + 3.5f), 9f, 1f, room: walls);
            Windows(m, i, y, Tones[floor].Curtain);
        }

        m.Put(Corridor.Draw(floor, Tones[floor].Line), new Vector3(0f, y, 0f));
        var corridor = new Bounds(new Vector3(-East, y, CorridorSouth), new Vector3(East, y + Storey, North));
        // No lamp is added here between X -12 and 12.
        foreach (float x in (ReadOnlySpan<float>)[-20f, -12f, 12f, 20f])
        {
            m.Lamp(new Vector3(x, y + 2.6f, 47.7f), 8f, 0.9f, room: corridor);
        }

        return m;
    }

    private static void Windows(Model m, int room, float y, Color color)
    {
        bool isMiddle = room == 2;
        // The entrance hall gets no windows. The comparison is exact, because floor 0 times any
        // storey height is 0.
        if (isMiddle && y == 0f)
        {
            return;
        }

        for (int i = 0; i < (isMiddle ? 4 : 3); i++)
        {
            // The middle room's four windows are centred on X 0, at -4.8, -1.6, 1.6 and 4.8. Other
            // rooms have three, the first 1.5 m from their western edge.
            float x = isMiddle ? (i - 1.5f) * 3.2f : WestEdgeX(room) + 1.5f + (i * 2.62f);
            Daylight.Draw(m, new Vector3(x, y, South + 0.1f), isMiddle ? 2.2f : 2f, color);
        }
    }

    /// <summary>
    /// Takes 0 to 5, where 5 is the eastern edge of the last room. Rooms 0 to 2 are counted from
    /// the western stairwell and the rest from the middle room. That room is symmetrical just when
    /// StairWellX equals MiddleRoomHalfWidth plus two room widths.
    /// </summary>
    private static float WestEdgeX(int room) => room switch
    {
        < 3 => -StairWellX + (room * RoomWidth),
        _ => MiddleRoomHalfWidth + ((room - 3) * RoomWidth),
    };

    private static void Floors(Model m, float y, int floor)
    {
        for (int i = 0; i < 5; i++)
        {
            var color = Rooms[floor][i].Floor;
            // The finish follows from the colour, so a room gets boards just by using one of these
            // two wood tones.
            bool isWood = color == Palette.Wood || color == Palette.WoodLight;
            m.Paint(color, isWood ? Finish.Boards : Finish.Linoleum).Floor(WestEdgeX(i), South, WestEdgeX(i + 1), CorridorSouth, y + 0.005f, 0.8f);
        }

        m.Paint(Palette.Cream, Finish.Linoleum).Floor(-East, CorridorSouth, East, North, y + 0.005f);
        foreach (float z in (ReadOnlySpan<float>)[CorridorSouth + 0.25f, North - 0.4f])
        {
            m.Paint(Tones[floor].Line, Finish.Airy).Floor(-East, z, East, z + 0.12f, y + 0.012f);
        }

        // Upper floors are open above the steps.
        for (int side = -1; side <= 1; side += 2)
        {
            float from = floor == 0 ? South : FlightNorth;
            // Multiplying by side reverses the order in the west, so the smaller X has to be
            // picked again.
            var (a, b) = (Math.Min(side * StairWellX, side * East), Math.Max(side * StairWellX, side * East));
            m.Paint(Palette.Cream, Finish.Linoleum).Floor(a, from, b, CorridorSouth, y + 0.005f);
            if (floor > 0)
            {
                // The ground floor adds no solid here. This one also covers the corridor's end,
                // since it runs to North.
                m.Solid(new Vector3(a, y - 0.2f, from), new Vector3(b, y, North));
            }

            if (floor < SchoolPlan.Floors - 1)
            {
                m.Paint(Palette.White, Finish.Inner).Ceiling(a, FlightNorth, b, North, y + Storey - 0.2f);
            }
        }

        if (floor > 0)
        {
            // The slab is 0.2 m thick, so its underside meets the ceiling of the storey below,
            // which is drawn at Storey - 0.2.
            m.Solid(new Vector3(-StairWellX, y - 0.2f, South), new Vector3(StairWellX, y, North));
        }

        m.Paint(Palette.White, Finish.Inner).Ceiling(-StairWellX, South, StairWellX, North, y + Storey - 0.2f);
    }

    private static void Partitions(Model m, float y, int floor)
    {
        for (int i = 0; i < 5; i++)
        {
            float width = WestEdgeX(i + 1) - WestEdgeX(i);
            bool middle = i == 2;
            // The entrance hall is open to the corridor. Elsewhere the window starts 2.5 m from
            // each end, which leaves 1.2 m to the middle of either door.
            Opening[] openings = middle && floor == 0
                ? [Opening.Gap(width / 2f, 9f)]
                :
                [
                    Opening.Sliding(1.3f), Opening.Sliding(width - 1.3f),
                    new(OpeningKind.ShopWindow, width / 2f, width - 5f, 1.1f, 2.3f),
                ];
            // Running from east to west turns the wall's outside to the corridor, so OutsideDado
            // is seen there and Dado in the room.
            new Wall(new Vector2(WestEdgeX(i + 1), CorridorSouth), new Vector2(WestEdgeX(i), CorridorSouth))
            {
                Bottom = y,
                Height = Storey - 0.2f,
                Thickness = 0.14f,
                Openings = openings,
                IsIndoors = true,
                Dado = Rooms[floor][i].Dado,
                OutsideDado = Palette.WoodLight,
                Frame = Palette.Wood,
            }.Draw(m);
        }

        Signs(m, y, floor);
        for (int i = 0; i <= 5; i++)
        {
            // The outside of a wall is a little longer than its inside. The outermost walls turn the longer side to the stairs, to close the corner.
            var (from, to) = (new Vector2(WestEdgeX(i), South), new Vector2(WestEdgeX(i), CorridorSouth));
            // An inner wall runs north, with its inside towards the room in the west and its
            // outside towards the one in the east. Wall 0 runs south instead, which turns its
            // inside to room 0.
            new Wall(i == 0 ? to : from, i == 0 ? from : to)
            {
                Bottom = y,
                Height = i is 0 or 5 ? Storey : Storey - 0.2f,
                Thickness = 0.14f,
                IsIndoors = true,
                Dado = Rooms[floor][Math.Max(0, i - 1)].Dado,
                OutsideDado = i is 0 or 5 ? Palette.WoodLight : Rooms[floor][i].Dado,
            }.Draw(m);
        }
    }

    private static void Signs(Model m, float y, int floor)
    {
        var tone = Tones[floor].Line;
        for (int i = 0; i < 5; i++)
        {
            string name = Rooms[floor][i].Name;
            // An empty name gives an empty list and thus no signs. Otherwise there is one near
            // each door, 0.9 m further in than the door's middle.
            foreach (float x in name.Length == 0 ? [] : (ReadOnlySpan<float>)[WestEdgeX(i) + 2.2f, WestEdgeX(i + 1) - 2.2f])
            {
                SchoolSigns.Room(m, name, new Vector3(x, y, CorridorSouth), tone);
            }
        }

        // The ground floor has nothing below it; the empty text also suppresses the sign for the
        // way down.
        var (up, down) = (Levels[floor + 1], floor == 0 ? "" : Levels[floor - 1]);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            SchoolSigns.Stairs(m, up, down, new Vector3(side * (StairWellX + 0.1f), y, CorridorSouth), tone, 1f);
            float middle = side * (StairWellX + East) / 2f;
            // Up hangs west of the stairwell's middle and down east of it, in both stairwells
            // alike, as the offset does not depend on side.
            m.Put(SchoolSigns.Flight(up, goesUp: true, tone), new Vector3(middle - 1.05f, y + 2.5f, FlightNorth - 0.1f));
            if (down.Length > 0)
            {
                m.Put(SchoolSigns.Flight(down, goesUp: false, tone), new Vector3(middle + 1.05f, y + 2.5f, FlightNorth - 0.1f));
            }
        }
    }

    /// <param name="Name">Text for the signs; empty for none.</param>
    private sealed record RoomPlan(string Name, Prop Furniture, Color Dado, Color Floor);
}
