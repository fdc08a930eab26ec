/*
 * Builds the school's roof terrace, from one stair house to the other. Draw lays the floor between
 * the stairwells, adds a mirrored stair house on either side and fences along the two open edges,
 * then lets the helpers add path, garden, stargazing corner and lights. All of them add to the
 * same Model in the school's world coordinates. Heights are offsets from Floor, so the terrace
 * follows when RoofLevel changes.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using static Kobura.Game.Places.School.SchoolPlan;

namespace Kobura.Game.Places.School;

internal static class RoofTerrace
{
    private const float Floor = RoofLevel;

    public static Model Draw()
    {
        var m = new Model();
        m.Paint(Palette.Paving, Finish.Paving).Floor(-StairWellX, South, StairWellX, North, Floor, 2f);
        m.Solid(new Vector3(-StairWellX, Floor - 0.2f, South), new Vector3(StairWellX, Floor, North));
        for (int side = -1; side <= 1; side += 2)
        {
            StairHouse(m, side);
        }

        // The fences reach just to the stair houses, whose walls close the other two sides.
        RoofFence.Draw(m, South, Floor, StairWellX);
        RoofFence.Draw(m, North, Floor, StairWellX);
        Way(m);
        Garden(m);
        StarGazers(m);
        Lights(m);
        return m;
    }

    private static void Way(Model m)
    {
        // The two brick bands edge a path centred on Z 47.6, the line of the lamps above the stair
        // house doors.
        var brick = m.Paint(Color.Lerp(Palette.Clay, Palette.Paving, 0.5f), Finish.Airy);
        brick.Tiles(-StairWellX, 46.1f, StairWellX, 46.35f, Floor + 0.012f, 0.5f, 0.07f);
        brick.Tiles(-StairWellX, 48.85f, StairWellX, 49.1f, Floor + 0.012f, 0.5f, 0.07f);
        foreach (float x in (ReadOnlySpan<float>)[-6f, 0f, 6f])
        {
            m.Put(Bench.Prop, new Vector3(x, Floor, 45.3f), 180f);
        }
    }

    private static void Garden(Model m)
    {
        m.Paint(Palette.GrassDeep, Finish.Airy).Floor(-21.6f, 39.4f, -11f, 45.2f, Floor + 0.02f, 1.5f);
        // The four strips overlap at the corners and cover the lawn's edge by 0.05 m, so no gap
        // shows between grass and wood.
        foreach (var (min, max) in (ReadOnlySpan<(Vector2, Vector2)>)
        [
            (new(-21.7f, 39.3f), new(-10.9f, 39.45f)), (new(-21.7f, 45.15f), new(-10.9f, 45.3f)), (new(-21.7f, 39.3f), new(-21.55f, 45.3f)),
            (new(-11.05f, 39.3f), new(-10.9f, 45.3f)),
        ])
        {
            m.Paint(Palette.WoodLight, Finish.Airy).Block(new Vector3(min.X, Floor, min.Y), new Vector3(max.X, Floor + 0.07f, max.Y));
        }

        for (int i = 0; i < 5; i++)
        {
            // Pots stand from X -20.8 to -11.6, within the lawn. The first and last get 2 instead
            // of 1.5.
            m.Put(FlowerPot.Of(i + 3), new Vector3(-20.8f + (i * 2.3f), Floor, 39.8f), i * 60f, i % 4 == 0 ? 2f : 1.5f);
        }

        m.Put(CafeTable.Prop, new Vector3(-14f, Floor, 42.4f), 40f);
        m.Put(Parasol.Prop, new Vector3(-14f, Floor, 43.5f));
        m.Put(Bench.WithCat, new Vector3(-18.4f, Floor, 44.5f), 180f);
        m.Put(FlowerBed.Prop, new Vector3(-20.9f, Floor, 42.4f), 90f);
        Laundry.Draw(m, new Vector3(-9.6f, Floor + 1.9f, 38.35f), new Vector3(-4.6f, Floor + 1.9f, 38.35f), 4);
        foreach (float x in (ReadOnlySpan<float>)[-9.6f, -4.6f])
        {
            m.Post(Palette.White, x, Floor, 38.35f, 0.07f, 1.95f, 0.07f);
        }

        // A single solid covers the washing line and both posts, so the space under the laundry is
        // closed too.
        m.Solid(new Vector3(-9.7f, Floor, 38.2f), new Vector3(-4.5f, Floor + 1.95f, 38.45f));
    }

    private static void StarGazers(Model m)
    {
        // With these axes the drawing lies flat on the floor, and a point's second number counts
        // north from Z 42.6.
        var chalk = new Chalk(m, new Vector3(15f, Floor + 0.014f, 42.6f), Vector3.UnitX, Vector3.UnitZ) { LineWidthMetres = 0.035f };
        // The last point repeats the fourth, which closes the four-sided shape at the end of the
        // line.
        ReadOnlySpan<Vector2> bear = [new(-2f, 0.9f), new(-1.2f, 1f), new(-0.6f, 0.6f), new(0f, 0.3f), new(0.2f, -0.4f), new(1.1f, -0.5f), new(1.3f, 0.3f), new(0f, 0.3f)];
        chalk.Line(Palette.Sky, bear);
        foreach (var star in bear)
        {
            chalk.Dot(Palette.Mustard, star, 0.09f, 5);
        }

        chalk.Ring(Palette.White, new(0f, 0.2f), 2.5f, 28);
        var foot = new Vector3(12.3f, Floor, 40.2f);
        for (int i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3f);
            // Three legs, 120 degrees apart, start 0.4 m from the centre and meet at a height of
            // 0.95 m.
            m.Rod(Palette.Wood, foot + new Vector3(sin * 0.4f, 0f, cos * 0.4f), foot + new Vector3(0f, 0.95f, 0f), 0.025f, 5);
        }

        // The tube points up to the south. Above the tripod it is about 1.015 m high, so with its
        // radius of 0.06 it rests just on top of the legs.
        var (low, high) = (foot + new Vector3(0.05f, 0.82f, 0.35f), foot + new Vector3(-0.1f, 1.35f, -0.6f));
        m.Rod(Palette.Navy, low, high, 0.06f, 9);
        m.Rod(Palette.Mustard, Vector3.Lerp(low, high, 0.9f), high + ((high - low) * 0.05f), 0.085f, 9);
        m.SolidPost(foot, 0.6f, 1.2f, 0.6f);
        m.Thing("story/set-telescope", foot + Vector3.UnitY);
        m.Put(CafeTable.Prop, new Vector3(19.6f, Floor, 41f), -20f);
        ClassThings.Books(m, new Vector3(19.5f, Floor + 0.62f, 41.1f), 3);
        m.Put(FlowerPot.Of(2), new Vector3(22f, Floor, 39f), 0f, 1.6f);
        m.Put(FlowerPot.Of(3), new Vector3(8.6f, Floor, 39f), 0f, 1.9f);
    }

    private static void Lights(Model m)
    {
        float high = Floor + 3f;
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // Both strings on a side share their inner end, 0.4 m higher than the outer ends at
            // the stair house.
            LightString.Draw(m, new Vector3(side * 2.4f, high + 0.4f, 43f), new Vector3(side * StairWellX, high, 39.5f), 0.7f, 2, 1.1f);
            LightString.Draw(m, new Vector3(side * 2.4f, high + 0.4f, 43f), new Vector3(side * StairWellX, high, 48.6f), 0.7f, 5, 1.1f);
            m.Lamp(new Vector3(side * 9f, Floor + 2.3f, 42.5f), 9f, 0.9f);
            m.Lamp(new Vector3(side * 17f, Floor + 2.3f, 42.5f), 9f, 0.9f);
        }
    }

    private static void StairHouse(Model m, int side)
    {
        // The western house lies at negative X, so its edges swap roles to keep minX below maxX.
        var (minX, maxX) = side < 0 ? (-East, -StairWellX) : (StairWellX, East);
        // The floor covers just the northern part; south of FlightNorth it stays open for the
        // stairs coming up.
        m.Paint(Palette.Cream, Finish.Inner).Floor(minX, FlightNorth, maxX, North, Floor);
        m.Solid(new Vector3(minX, Floor - 0.2f, FlightNorth), new Vector3(maxX, Floor, North));
        Vector2[] corners = [new(minX, South), new(maxX, South), new(maxX, North), new(minX, North)];
        for (int i = 0; i < 4; i++)
        {
            // The wall towards the terrace is the eastern one (1) of the western house and the
            // western one (3) of the eastern house.
            bool inner = i == (side < 0 ? 1 : 3);
            // Wall 1 starts in the south and wall 3 in the north. Measuring from the other end for
            // wall 3 puts both doors 9.6 m north of South, facing each other.
            float door = side < 0 ? 9.6f : North - South - 9.6f;
            new Wall(corners[i], corners[(i + 1) % 4])
            {
                Bottom = Floor,
                Height = 2.7f,
                Outside = Palette.Peach,
                Inside = Palette.Cream,
                Openings = inner ? [Opening.Door(door)] : i == 0 ? [Opening.Window(2.25f)] : [],
            }.Draw(m);
        }

        m.Paint(Palette.White, Finish.Inner).Ceiling(minX, South, maxX, North, Floor + 2.7f);
        // The drawn roof has eaves of 0.3 m and starts 0.01 m above the ceiling, so the two
        // surfaces do not coincide. The solid below leaves the eaves out.
        m.Paint(Palette.Roof, Finish.Airy).Block(new Vector3(minX - 0.3f, Floor + 2.71f, South - 0.3f), new Vector3(maxX + 0.3f, Floor + 3f, North + 0.3f), 0.06f);
        m.Solid(new Vector3(minX, Floor + 2.71f, South), new Vector3(maxX, Floor + 3f, North));
        // This is 0.6 m outside the house, so it lights the terrace in front of the door.
        m.Lamp(new Vector3(side * (StairWellX - 0.6f), Floor + 2.3f, 47.6f), 7f, 1f);
    }
}
