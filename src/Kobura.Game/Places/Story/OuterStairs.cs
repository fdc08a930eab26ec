/*
 * Draws outside stairs, a raised bridge and the railings they need. Tower and Bridge each return a
 * new model, in which the walls, floors and rails also add solids for collision. Tower stacks two
 * flights and two slabs per storey, then fences the whole height with Bars. Rail is public and
 * works on any model it is given, adding to it in place. Heights follow SchoolPlan.Storey, so
 * landings keep in step with that plan.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.School;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

internal static class OuterStairs
{
    private const float Storey = SchoolPlan.Storey;

    private const float Depth = 2.8f;

    private const float FlightEndZ = -3.6f;

    private const float LandingEndZ = -5f;

    /// <summary>For a building whose wall is at X = 0, with doors at Z = 1.1. The flights are at negative Z.</summary>
    public static Model Tower(int storeys, Color rail)
    {
        var m = new Model();
        // Floor 1 is the first landing above the ground, so 3 storeys give two rounds, with
        // landings at one and two times Storey.
        for (int floor = 1; floor < storeys; floor++)
        {
            float y = floor * Storey;
            // This flight climbs away from the doors to half height in the strip beside the wall.
            // The next one comes back in the outer strip and ends at the landing, so both must
            // meet the slab at y - Storey / 2.
            Staircase.Flight(m, 0.05f, (Depth / 2f) - 0.05f, 0f, FlightEndZ, y - Storey, y - (Storey / 2f));
            Staircase.Flight(m, (Depth / 2f) + 0.05f, Depth, FlightEndZ, 0f, y - (Storey / 2f), y);
            Slab(m, new Vector3(0f, y - (Storey / 2f), LandingEndZ), new Vector3(Depth, y - (Storey / 2f), FlightEndZ));
            Slab(m, new Vector3(0f, y, 0f), new Vector3(Depth, y, 2.3f));
            Rail(m, new Vector3(Depth, y, 0f), new Vector3(Depth, y, 2.3f), rail);
            Rail(m, new Vector3(0f, y, 2.3f), new Vector3(Depth, y, 2.3f), rail);
        }

        float top = ((storeys - 1) * Storey) + 1.1f;
        Bars(m, new Vector3(Depth, 0f, LandingEndZ), new Vector3(Depth, 0f, 0f), top, rail);
        Bars(m, new Vector3(0f, 0f, LandingEndZ), new Vector3(Depth, 0f, LandingEndZ), top, rail);

        // No flight goes up from the highest landing, so a rail closes the gap.
        float last = (storeys - 1) * Storey;
        // The rail covers X from 0 to 1.4, where a further flight would start. The outer half
        // stays open for the flight that arrives there.
        Rail(m, new Vector3(0f, last, 0f), new Vector3(Depth / 2f, last, 0f), rail);
        foreach (float z in (ReadOnlySpan<float>)[LandingEndZ, 0f, 2.3f])
        {
            // Posts start 0.5 below the ground, and the added 0.5 brings their tops level with the
            // bars.
            m.Post(Palette.White, Depth, -0.5f, z, 0.16f, top + 0.5f, 0.16f, 0.02f);
        }

        return m;
    }

    /// <summary>
    /// The bridge runs along X from 0 to length, centred on Z = 0. People walk on its top at two
    /// storeys; the body below is one solid block with windows on its sides.
    /// </summary>
    public static Model Bridge(float length, Color wall, Color rail)
    {
        var m = new Model();
        var (low, high, half) = (Storey, Storey * 2f, 1.7f);
        m.Paint(wall).Block(new Vector3(0f, low - 0.4f, -half), new Vector3(length, high - 0.06f, half), 0.02f);
        m.Solid(new Vector3(0f, low - 0.4f, -half), new Vector3(length, high, half));
        m.Paint(Palette.Paving, Finish.Paving).Floor(0f, -half, length, half, high + 0.005f);
        m.Post(Palette.White, length / 2f, low - 0.45f, 0f, length, 0.18f, (half * 2f) + 0.2f, 0.02f)
            .Post(Palette.White, length / 2f, high - 0.2f, 0f, length, 0.18f, (half * 2f) + 0.2f, 0.02f);
        // Whole windows only, spread evenly: a length of 12 gives 5, with middles at 1.2, 3.6 and
        // so on. Below 2.4 the count is 0 and the loop, with its division, is skipped.
        int count = (int)(length / 2.4f);
        for (int i = 0; i < count; i++)
        {
            float x = length * (i + 0.5f) / count;
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                m.Post(Palette.White, x, low + 0.85f, side * half, 1.9f, 1.6f, 0.1f);
                var pane = m.Paint(Palette.Sky.Vary(i, 0.06f), Finish.LitPane);
                // The start corner and the direction along X both flip with the side. The pane
                // covers the same width either way, but its edges run in the order that makes it
                // face outwards.
                var corner = new Vector3(x - (side * 0.86f), low + 0.94f, side * (half + 0.06f));
                pane.Sheet(corner, Vector3.UnitX * (side * 1.72f), Vector3.UnitY * 1.42f);
            }
        }

        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            Rail(m, new Vector3(0f, high, side * (half - 0.06f)), new Vector3(length, high, side * (half - 0.06f)), rail);
        }

        foreach (float x in (ReadOnlySpan<float>)[length * 0.34f, length * 0.66f])
        {
            // Starting at -1 with a height of low + 0.6, each pier ends at low - 0.4, exactly the
            // underside of the block.
            m.Post(Palette.StoneDark, x, -1f, 0f, 0.8f, low + 0.6f, 2.4f, 0.06f);
            m.SolidPost(new Vector3(x, -1f, 0f), 0.8f, low + 0.6f, 2.4f);
        }

        return m;
    }

    /// <summary>
    /// The two ends must differ horizontally, since a zero or upright way cannot be normalized into
    /// a sideways direction. The ends give floor level, and the rail rises from there.
    /// </summary>
    public static void Rail(Model m, Vector3 from, Vector3 to, Color color)
    {
        var way = to - from;
        // A length of 2.3 gives 7 gaps and so 8 rods. At least one gap is kept, so a short rail
        // still has both end rods and the division below never meets zero.
        int posts = Math.Max(1, (int)(way.Length() / 0.3f));
        var across = Vector3.Normalize(new Vector3(way.Z, 0f, -way.X)) * 0.06f;
        m.Paint(color).Plate(from + (Vector3.UnitY * 1.02f) - (across / 2f), way, Vector3.UnitY * 0.07f, across);
        m.Paint(color).Plate(from + (Vector3.UnitY * 0.12f) - (across / 2f), way, Vector3.UnitY * 0.05f, across);
        for (int i = 0; i <= posts; i++)
        {
            var at = from + (way * ((float)i / posts));
            m.Rod(color, at, at + (Vector3.UnitY * 1.05f), i % 6 == 0 ? 0.035f : 0.014f, 4);
        }

        // The solid is 1.8 high although the top bar ends at 1.09, so it blocks more than is
        // drawn. Its length lies along Z, which Angles.Look turns to the rail's direction.
        m.Solids.Add(new Solid(from + (way / 2f) + (Vector3.UnitY * 0.9f), new Vector3(0.08f, 1.8f, way.Length()), Angles.Look(way), IsSeeThrough: true));
    }

    private static void Bars(Model m, Vector3 from, Vector3 to, float height, Color color)
    {
        var way = to - from;
        // Unlike Rail there is no minimum here, so the ends must be at least 0.32 apart; a count
        // of 0 would divide zero by zero.
        int count = (int)(way.Length() / 0.32f);
        for (int i = 0; i <= count; i++)
        {
            var at = from + (way * ((float)i / count));
            m.Rod(color, at, at + (Vector3.UnitY * height), 0.018f, 4);
        }

        m.Solids.Add(new Solid(from + (way / 2f) + (Vector3.UnitY * height / 2f), new Vector3(0.08f, height, way.Length()), Angles.Look(way), IsSeeThrough: true));
    }

    /// <summary>
    /// Both corners come in at the walking height. The thickness of 0.16 is added downwards, so the
    /// top stays level with the flights.
    /// </summary>
    private static void Slab(Model m, Vector3 min, Vector3 max)
    {
        m.Paint(Palette.Cream, Finish.Airy).Block(min - new Vector3(0f, 0.16f, 0f), max);
        m.Solid(min - new Vector3(0f, 0.16f, 0f), max);
    }
}
