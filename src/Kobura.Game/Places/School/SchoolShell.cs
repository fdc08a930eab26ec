/*
 * Builds the outside of the main building: the outer walls storey by storey, the bands and pillars
 * on them, and the porch. Draw then adds the front decorations, the roof terrace and the clock
 * tower to the same model, the tower standing on RoofLevel. X = 0 is the middle of the entrance,
 * and south is towards smaller Z. The entrance is set separately in Walls, Trim and Porch, so
 * moving it means changing all three.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using static Kobura.Game.Places.School.SchoolPlan;

namespace Kobura.Game.Places.School;

internal static class SchoolShell
{
    /// <summary>
    /// Shared by the door in Walls and the gap in Trim, so that the two stay in line.
    /// </summary>
    private const float GymDoorZ = CorridorSouth + 1.8f;

    public static Model Draw()
    {
        var m = new Model();
        for (int floor = 0; floor < Floors; floor++)
        {
            Walls(m, floor);
        }

        Trim(m);
        Porch(m);
        m.Put(SchoolFront.Draw(), Vector3.Zero);
        m.Put(RoofTerrace.Draw(), Vector3.Zero);
        m.Put(ClockTower.Draw(), new Vector3(0f, RoofLevel, South + 2.6f));
        return m;
    }

    private static void Walls(Model m, int floor)
    {
        float y = floor * Storey;
        // Openings are placed by distance along the wall from its first corner. The south wall
        // starts at X = -East, so East + x stands for building X; 2.25 gives -25.75, the middle of
        // the west stair well.
        var south = new List<Opening> { LandingWindow(2.25f), LandingWindow((East * 2f) - 2.25f) };
        foreach (float room in (ReadOnlySpan<float>)[-StairWellX, -StairWellX + RoomWidth, MiddleRoomHalfWidth, MiddleRoomHalfWidth + RoomWidth])
        {
            for (int i = 0; i < 3; i++)
            {
                south.Add(Opening.Window(East + room + 1.5f + (i * 2.62f), 2f));
            }
        }

        if (floor == 0)
        {
            south.Add(Opening.Double(East));
            south.Add(new Opening(OpeningKind.ShopWindow, East - 3.3f, 3f, 0.4f, 2.4f));
            south.Add(new Opening(OpeningKind.ShopWindow, East + 3.3f, 3f, 0.4f, 2.4f));
        }
        else
        {
            for (int i = 0; i < 4; i++)
            {
                south.Add(Opening.Window(East + ((i - 1.5f) * 3.2f), 2.2f));
            }
        }

        var north = new List<Opening>();
        for (int i = 0; i < 14; i++)
        {
            // This wall runs from east to west, so distances count from the east corner: 2 to 54
            // of 56 m.
            north.Add(Opening.Window(2f + (i * 4f), 1.8f));
        }

        Opening[] east = floor == 0 ? [Opening.Double(GymDoorZ - South)] : [Opening.Window(CorridorSouth - South + 1.7f)];
        // The four sides go round the building in one direction, so the outside stays on the same
        // hand of each wall. Turning one round would also reverse the distances of its openings.
        Side(m, y, new Vector2(-East, South), new Vector2(East, South), south, SchoolFloor.Dados(floor));
        Side(m, y, new Vector2(East, South), new Vector2(East, North), east);
        Side(m, y, new Vector2(East, North), new Vector2(-East, North), north);
        Side(m, y, new Vector2(-East, North), new Vector2(-East, South), [Opening.Window(1.7f)]);
    }

    /// <summary>
    /// The landing lies at Storey / 2, so the window runs from 0.45 m above it to 0.25 m below the
    /// next floor: 2.1 to 3.05 m.
    /// </summary>
    private static Opening LandingWindow(float at) => new(OpeningKind.Window, at, 1.8f, (Storey / 2f) + 0.45f, Storey - 0.25f);

    private static void Side(Model m, float y, Vector2 from, Vector2 to, IReadOnlyList<Opening> openings, IReadOnlyList<(float, Color)>? dados = null) =>
        new Wall(from, to)
        {
            Bottom = y,
            Height = Storey,
            Openings = openings,
            Outside = Palette.Cream,
            Inside = Palette.Cream,
            Dado = Palette.WoodLight,
            Dados = dados ?? [],
            Frame = Palette.White,
            LitWindowsOfTen = 7,
        }.Draw(m);

    private static void Trim(Model m)
    {
        const float Out = 0.16f;
        // The loop includes Floors itself, to put a last band at RoofLevel.
        for (int floor = 0; floor <= Floors; floor++)
        {
            var (low, high, color) = floor == 0 ? (0f, 0.45f, Palette.Brick) : ((floor * Storey) - 0.16f, (floor * Storey) + 0.1f, Palette.Peach);
            foreach (float z in (ReadOnlySpan<float>)[South, North])
            {
                // The plinth is 0.45 m high and would cross the doorway and the shop windows,
                // which start at 0.4 m and reach out to X = 4.8. It therefore stops at 4.9 on both
                // sides.
                if (floor == 0 && z == South)
                {
                    m.Paint(color).Block(new Vector3(-East - Out, low, z - Out), new Vector3(-4.9f, high, z + 0.05f), 0.02f);
                    m.Paint(color).Block(new Vector3(4.9f, low, z - Out), new Vector3(East + Out, high, z + 0.05f), 0.02f);
                    continue;
                }

                var (a, b) = z == South ? (z - Out, z - 0.05f) : (z + 0.05f, z + Out);
                m.Paint(color).Block(new Vector3(-East - Out, low, a), new Vector3(East + Out, high, b), 0.02f);
            }

            m.Paint(color).Block(new Vector3(-East - Out, low, South), new Vector3(-East - 0.05f, high, North), 0.02f);
            if (floor == 0)
            {
                m.Paint(color).Block(new Vector3(East + 0.05f, low, South), new Vector3(East + Out, high, GymDoorZ - 1.2f), 0.02f);
                m.Paint(color).Block(new Vector3(East + 0.05f, low, GymDoorZ + 1.2f), new Vector3(East + Out, high, North), 0.02f);
            }
            else
            {
                m.Paint(color).Block(new Vector3(East + 0.05f, low, South), new Vector3(East + Out, high, North), 0.02f);
            }
        }

        foreach (float x in (ReadOnlySpan<float>)[-East, -StairWellX, -StairWellX + RoomWidth, -MiddleRoomHalfWidth, MiddleRoomHalfWidth, MiddleRoomHalfWidth + RoomWidth, StairWellX, East])
        {
            // Pillars stand out 0.24 m, farther than the bands' 0.16 m and just clear of the
            // banners, whose cloth starts at 0.25 m.
            var (low, high) = (new Vector3(x - 0.3f, 0.3f, South - 0.24f), new Vector3(x + 0.3f, RoofLevel + 0.3f, South - 0.05f));
            m.Paint(Palette.Plaster).Block(low, high, 0.03f);

            // Keeps the camera from staying behind the pillar.
            m.Solid(low, high);
        }
    }

    private static void Porch(Model m)
    {
        foreach (float x in (ReadOnlySpan<float>)[-4.4f, -1.9f, 1.9f, 4.4f])
        {
            // Each profile point is a radius and a height; the last height, 2.9, meets the
            // underside of the porch roof.
            m.Paint(Palette.White).Lathe(new Vector3(x, 0f, South - 2.6f), [new(0.28f, 0f), new(0.28f, 0.2f), new(0.17f, 0.3f), new(0.15f, 2.75f), new(0.26f, 2.9f)], 12);
            m.SolidPost(new Vector3(x, 0f, South - 2.6f), 0.4f, 2.9f, 0.4f);
        }

        m.Paint(Palette.Peach).Block(new Vector3(-5.2f, 2.9f, South - 3.2f), new Vector3(5.2f, 3.2f, South), 0.04f);
        m.Paint(Palette.Roof).Block(new Vector3(-5.4f, 3.2f, South - 3.4f), new Vector3(5.4f, 3.35f, South), 0.04f);
        m.Paint(Palette.Paving, Finish.Paving).Block(new Vector3(-5.4f, 0f, South - 3.4f), new Vector3(5.4f, 0.03f, South + 0.1f));
        m.Paint(Palette.Lamp, Finish.Glow).Ball(new Vector3(0f, 2.72f, South - 1.7f), new Vector3(0.28f, 0.18f, 0.28f));
        m.Lamp(new Vector3(0f, 2.4f, South - 1.9f), 9f, 1.2f);
        m.Put(FlowerBed.Prop, new Vector3(-3.2f, 0f, South - 0.6f));
        m.Put(FlowerBed.Prop, new Vector3(3.2f, 0f, South - 0.6f));
    }
}
