/*
 * Builds the stairs in the wells at both ends of the building, from the ground to RoofLevel. In
 * each storey a first flight climbs south along the west half of the well to a landing at half
 * height, and a second climbs back north along the east half to the next floor. Flight draws steps
 * and parapet and adds sloped solids for them to m.Solids, while the private Draw adds landings,
 * posters and lamps.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using static Kobura.Game.Places.School.SchoolPlan;

namespace Kobura.Game.Places.School;

internal static class Staircase
{
    /// <summary>
    /// Counted per flight: 1.65 m over 11 steps gives a rise of 0.15 m, and 3.6 m gives a run of
    /// about 0.33 m.
    /// </summary>
    private const int Steps = 11;

    /// <summary>
    /// Added to the south and, by the sign of X, on the well's outer side only; the side towards
    /// the rooms gets none, so the lit space does not reach into them.
    /// </summary>
    private const float LightOverhang = 1.2f;

    public static Model Draw()
    {
        var m = new Model();
        Draw(m, -East + 0.1f, -StairWellX - 0.07f);
        Draw(m, StairWellX + 0.07f, East - 0.1f);
        return m;
    }

    private static void Draw(Model m, float minX, float maxX)
    {
        float middle = (minX + maxX) / 2f;
        for (int floor = 0; floor < Floors; floor++)
        {
            float y = floor * Storey;
            float landing = y + (Storey / 2f);
            Flight(m, minX, middle - 0.06f, FlightNorth, FlightSouth, y, landing);
            Flight(m, middle + 0.06f, maxX, FlightSouth, FlightNorth, landing, y + Storey);
            // Each floor takes four poster numbers, such as 4 to 7 on floor 1, because Posters
            // uses number and number + 1.
            Posters(m, new Vector3(minX + 0.005f, y, FlightNorth), new Vector3(minX + 0.005f, landing, FlightSouth), 90f, floor * 4);
            Posters(m, new Vector3(maxX - 0.005f, landing, FlightSouth), new Vector3(maxX - 0.005f, y + Storey, FlightNorth), -90f, (floor * 4) + 2);
            m.Paint(Palette.Cream, Finish.Airy).Block(new Vector3(minX, landing - 0.18f, South), new Vector3(maxX, landing, FlightSouth));
            m.Solid(new Vector3(minX, landing - 0.18f, South), new Vector3(maxX, landing, FlightSouth));

            // The lit space ends outside the outer walls, so that nobody sees its edge.
            m.Lamp(new Vector3(middle, landing + 2f, 41f), 8f, 1.1f, room: new Bounds(
                new Vector3(minX - (minX < 0f ? LightOverhang : 0f), y, South - LightOverhang), new Vector3(maxX + (maxX > 0f ? LightOverhang : 0f), y + Storey, North)));
        }

        TopRail(m, minX, middle);
    }

    private static void Posters(Model m, Vector3 from, Vector3 to, float yaw, int number)
    {
        for (int i = 0; i < 2; i++)
        {
            Poster.Draw(m, Vector3.Lerp(from, to, 0.25f + (0.5f * i)) + new Vector3(0f, 1.15f, 0f), yaw, number + i, 0.9f);
        }
    }

    /// <summary>
    /// Closes the drop above the topmost southward flight. It stops at middle because the last
    /// flight arrives at roof level in the east half, which must stay open.
    /// </summary>
    private static void TopRail(Model m, float minX, float middle)
    {
        m.Paint(Palette.Cream).Block(new Vector3(minX, RoofLevel, FlightNorth), new Vector3(middle, RoofLevel + 0.9f, FlightNorth + 0.1f), 0.01f);
        m.Paint(Palette.Wood).Block(new Vector3(minX, RoofLevel + 0.9f, FlightNorth - 0.03f), new Vector3(middle, RoofLevel + 0.97f, FlightNorth + 0.13f), 0.01f);
        m.Solid(new Vector3(minX, RoofLevel, FlightNorth), new Vector3(middle, RoofLevel + 1.2f, FlightNorth + 0.1f));
    }

    internal static void Flight(Model m, float minX, float maxX, float from, float to, float low, float high)
    {
        // The run is negative for a flight that climbs south, so one loop serves both directions.
        var (rise, run) = ((high - low) / Steps, (to - from) / Steps);
        for (int i = 0; i < Steps; i++)
        {
            var (y, z) = (low + (rise * i), from + (run * i));
            m.Paint(Palette.WoodLight, Finish.Airy).Block(new Vector3(minX, y - 0.12f, z), new Vector3(maxX, y + rise, z + run));

            // The coloured edge stands out from its step: surfaces in one plane would flicker.
            m.Paint(Palette.Teal, Finish.Airy).Block(new Vector3(minX, y + rise - 0.03f, z - (run * 0.02f)), new Vector3(maxX, y + rise + 0.004f, z + (run * 0.16f)));
        }

        // The parapet between two flights has two sides, and each flight draws its own.
        bool west = to < from;
        float x = west ? maxX : minX;
        var along = new Vector3(0f, high - low, to - from);
        // The flights in Draw end 0.06 m short of middle, so the two sides meet there.
        var across = new Vector3(west ? 0.06f : -0.06f, 0f, 0f);
        m.Paint(Palette.Cream).Plate(new Vector3(x, low, from), along, Vector3.UnitY * 0.85f, across);
        m.Paint(Palette.Wood).Plate(new Vector3(x, low + 0.85f, from), along, Vector3.UnitY * 0.06f, across * 1.6f);

        // People walk on a slope instead of steps.
        float length = along.Length();
        var slope = Angles.Look(along);
        var up = Vector3.Transform(Vector3.UnitY, slope);
        var center = new Vector3((minX + maxX) / 2f, (low + high) / 2f, (from + to) / 2f);
        // Lowering the 0.2 m slab by half its thickness along its own normal puts its top face on
        // the line from low to high, so walkers meet the floor and the landing without a ledge.
        m.Solids.Add(new Solid(center - (up * 0.1f), new Vector3(maxX - minX, 0.2f, length), slope));
        m.Solids.Add(new Solid(center + new Vector3(x - center.X, 0.45f, 0f), new Vector3(0.1f, 0.9f, length), slope));
    }
}
