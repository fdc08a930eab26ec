/*
 * Builds the gym as two separate models: Outside holds the shell with walls, roof, mural and the
 * covered way to the school, and Inside holds the court, equipment, stage and lamps. Both are
 * drawn in the same world coordinates, with X to the east and Z to the north, so they fit together
 * without being shifted. Each call makes a new Model and passes it to private helpers that add to
 * it. The four edge constants tie walls, roof and furnishings together.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.School;

internal static class Gym
{
    /// <summary>
    /// Moving an edge is not enough to move the hall: the court, stage front and lamps also use
    /// plain coordinates such as 38.5 and 55.2.
    /// </summary>
    public const float West = 34f;
    public const float East = 54f;
    public const float South = 37f;
    public const float North = 59f;
    private const float WallHeight = 6f;

    public static Model Outside()
    {
        var m = new Model();
        // Wall 0 faces south, 1 east, 2 north and 3 west. Openings are measured from the corner
        // where a wall starts, which for the western wall is the northern one.
        Vector2[] corners = [new(West, South), new(East, South), new(East, North), new(West, North)];
        for (int i = 0; i < 4; i++)
        {
            float length = Vector2.Distance(corners[i], corners[(i + 1) % 4]);
            var openings = new List<Opening>();
            // Window middles on a 20 m wall are 2, 5, 8, 11, 14 and 17; a 22 m wall also gets 20.
            for (float at = 2f; at < length - 1f; at += 3f)
            {
                openings.Add(new Opening(OpeningKind.Window, at, 2f, 3.9f, 5.3f));
            }

            if (i == 3)
            {
                openings.RemoveAll(o => MathF.Abs(o.Middle - (North - 47.7f)) < 0.1f);
                openings.Add(Opening.Double(North - 47.7f));
                // The western wall runs southwards, so a door at Z 47.7 lies 59 - 47.7 = 11.3 m
                // along it. The window at 11 is too close and goes, while 8 and 14 stay. The sill
                // test spares the door, which is at distance zero from itself.
                openings = [.. openings.Where(o => o.Sill == 0f || MathF.Abs(o.Middle - (North - 47.7f)) > 2.2f)];
            }
            else if (i == 0)
            {
                // The door is in the middle of the 20 m wall, so the windows at 8 and 11 give way.
                // It is added after the filter and needs no exception.
                openings = [.. openings.Where(o => MathF.Abs(o.Middle - 10f) > 2.2f), Opening.Double(10f)];
            }

            new Wall(corners[i], corners[(i + 1) % 4])
            {
                Height = WallHeight,
                Outside = Palette.Plaster,
                Inside = Palette.Cream,
                Dado = Palette.Wood,
                DadoHeight = 2f,
                Openings = openings,
                LitWindowsOfTen = 9,
            }.Draw(m);
        }

        // The floor is visible through the glass doors before the rest of the inside is loaded.
        m.Paint(Palette.WoodLight, Finish.Boards).Floor(West, South, East, North, 0.01f, 1.2f);
        Roof(m);
        CoveredWay(m);
        m.Put(GymMural.Draw(), new Vector3((West + East) / 2f, 0f, South - 0.1f), 180f);
        // The pillars follow a 5.5 m step, but the one at South + 11 is left out: at Z 48 it would
        // block the western door.
        foreach (float z in (ReadOnlySpan<float>)[South, South + 5.5f, South + 16.5f, North])
        {
            m.Post(Palette.Coral, West - 0.02f, 0f, z, 0.55f, WallHeight, 0.55f, 0.04f);
            m.Post(Palette.Coral, East + 0.02f, 0f, z, 0.55f, WallHeight, 0.55f, 0.04f);
        }

        return m;
    }

    public static Model Inside()
    {
        var m = new Model();
        var (mid, minZ, maxZ) = (new Vector3((West + East) / 2f, 0.03f, 46f), 38.5f, 53.5f);
        // Each entry is the strip's south-western corner, width and depth. The 15 m sides end at
        // maxZ, so a new court length must be changed here too.
        foreach (var (x, z, w, d) in (ReadOnlySpan<(float, float, float, float)>)
        [
            (37f, minZ, 14f, 0.08f), (37f, maxZ, 14f, 0.08f), (37f, minZ, 0.08f, 15f), (51f, minZ, 0.08f, 15f), (37f, 46f, 14f, 0.08f),
        ])
        {
            m.Paint(Palette.White, Finish.Airy).Floor(x, z, x + w, z + d, 0.025f);
        }

        // The layers of the centre flower rise by 0.01 m, from 0.03 to 0.06, above the lines at
        // 0.025. Flat shapes at one height would flicker through each other.
        m.Paint(Palette.White, Finish.Airy).Disc(mid, Vector3.UnitY, 1.9f, 32);
        m.Paint(Palette.Coral, Finish.Airy).Disc(mid + new Vector3(0f, 0.01f, 0f), Vector3.UnitY, 1.8f, 32);
        for (int i = 0; i < 5; i++)
        {
            // Petals are 72 degrees apart, the first to the north. They reach 0.75 + 0.52 = 1.27
            // m, inside the coral disc of 1.8 m.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5f);
            m.Paint(Palette.Blossom, Finish.Airy).Disc(mid + new Vector3(sin * 0.75f, 0.02f, cos * 0.75f), Vector3.UnitY, 0.52f, 14);
        }

        m.Paint(Palette.White, Finish.Airy).Disc(mid + new Vector3(0f, 0.03f, 0f), Vector3.UnitY, 0.3f, 14);
        Sides(m);
        m.Put(BasketHoop.OnWall, new Vector3(44f, 0f, minZ - 0.1f));
        m.Put(BasketHoop.Prop, new Vector3(44f, 0f, maxZ + 0.4f), 180f);
        m.Put(VaultingBox.Prop, new Vector3(52.6f, 0f, 41f), 0f);
        m.Put(BallCart.Prop, new Vector3(52.8f, 0f, 45f), 90f);
        m.Put(BallCart.Prop, new Vector3(52.8f, 0f, 46.6f), 90f);
        for (int i = 0; i < 3; i++)
        {
            m.Put(Bench.Prop, new Vector3(35f, 0f, 39.5f + (i * 2f)), 90f);
        }

        Stage(m);
        for (int i = 0; i < 6; i++)
        {
            // The integer division i / 2 picks the row: Z is 41, 47 or 53, with fittings at X 40
            // and 48.
            var lamp = new Vector3(40f + (i % 2 * 8f), 5.7f, 41f + (i / 2 * 6f));
            m.Paint(Palette.Lamp, Finish.Bulb).Post(lamp, 1.6f, 0.12f, 0.5f);
            // One light serves two fittings. It is made for the western one and moved 4 m to X 44,
            // halfway to its partner.
            if (i % 2 == 0)
            {
                m.Lamp(lamp + new Vector3(4f, -1f, 0f), 14f, 1.1f, room: new Bounds(new Vector3(West, 0f, South), new Vector3(East, WallHeight, North)));
            }
        }

        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(44f, South + 0.2f), (48.6f, 55.1f)])
        {
            m.Paint(Palette.Lamp, Finish.Glow).Ball(new Vector3(x, 2.7f, z), 0.1f, 2);
            // The light is moved from its ball towards the middle of the hall: north from the
            // southern door, south from the stage.
            m.Lamps.Add(new LampSpot(new Vector3(x, 1.9f, z + (z < 46f ? 1.4f : -1.2f)), Palette.NightLight, 6f, 1.6f, IsNightOnly: true));
        }

        return m;
    }

    private static void Sides(Model m)
    {
        Span<Color> teams = [Palette.Red, Palette.Navy, Palette.Mustard, Palette.Teal];
        for (int i = 0; i < 4; i++)
        {
            // The wall bars stand at Z 50, 48.9, 42.4 and 41.3. The extra 5.4 m opens a gap in the
            // middle, where the ball carts stand.
            float z = 50f - (i * 1.1f) - (i > 1 ? 5.4f : 0f);
            foreach (float side in (ReadOnlySpan<float>)[-0.5f, 0.5f])
            {
                m.Post(Palette.WoodDark, East - 0.22f, 0f, z + side, 0.1f, 2.7f, 0.05f);
            }

            for (int bar = 1; bar < 12; bar++)
            {
                m.Rod(Palette.WoodLight, new Vector3(East - 0.25f, bar * 0.22f, z - 0.5f), new Vector3(East - 0.25f, bar * 0.22f, z + 0.5f), 0.022f, 5);
            }

            // Banners start at X 37.5, 41.8, 46.1 and 50.4 and are 1.1 m wide, which leaves the
            // door at X 44 free. Their tops, at 3.7 m, stay below the windows.
            float x = West + 3.5f + (i * 4.3f);
            m.Paint(teams[i]).Plate(new Vector3(x, 2.5f, South + 0.12f), Vector3.UnitX * 1.1f, Vector3.UnitY * 1.2f, Vector3.UnitZ * 0.02f);
            m.Paint(Palette.Cream, Finish.Inner).Disc(new Vector3(x + 0.55f, 3.15f, South + 0.15f), Vector3.UnitZ, 0.3f, 14);
        }
    }

    private static void Stage(Model m)
    {
        m.Paint(Palette.Wood).Block(new Vector3(West + 2f, 0f, 55.2f), new Vector3(East - 2f, 0.8f, North - 0.1f), 0.03f);
        m.Solid(new Vector3(West + 2f, 0f, 55.2f), new Vector3(East - 2f, 0.8f, North));
        for (int i = 0; i < 4; i++)
        {
            // Each step runs back to the stage front, so the blocks overlap and show treads of 0.3
            // m. The fourth is 0.8 m high, level with the stage.
            float height = 0.2f * (i + 1);
            m.Paint(Palette.WoodLight).Block(new Vector3(West + 2.6f, 0f, 54f + (i * 0.3f)), new Vector3(West + 4.6f, height, 55.2f));
            m.Solid(new Vector3(West + 2.6f, 0f, 54f + (i * 0.3f)), new Vector3(West + 4.6f, height, 55.2f));
        }

        for (int side = -1; side <= 1; side += 2)
        {
            for (int i = 0; i < 6; i++)
            {
                // Folds are 0.42 m apart but 0.52 m thick, so the curtain has no gaps. Their tops
                // end behind the valance, which starts at 4.5 m.
                m.Paint(i % 2 == 0 ? Palette.Red : Palette.Red.Shade(0.9f)).Rod(
                    new Vector3(44f + (side * (7.9f - (i * 0.42f))), 0.8f, 55.7f), new Vector3(44f + (side * (7.9f - (i * 0.42f))), 4.6f, 55.7f), 0.26f, 8);
            }
        }

        m.Paint(Palette.Red).Block(new Vector3(35.8f, 4.5f, 55.4f), new Vector3(52.2f, 5.3f, 55.8f), 0.08f);
        m.Paint(Palette.Mustard).Block(new Vector3(35.8f, 4.45f, 55.36f), new Vector3(52.2f, 4.55f, 55.84f), 0.02f);
        m.Put(Piano.Prop, new Vector3(49f, 0.8f, 57.6f), -150f);
    }

    private static void Roof(Model m)
    {
        const int Strips = 10;
        var (middle, half) = ((West + East) / 2f, ((East - West) / 2f) + 0.7f);
        // Gives point i of a parabola across the hall, at the southern end of the roof. Point 0 is
        // at X 33.3 and wall height, point 5 at X 44 and 2.4 m higher, and point 10 at X 54.7.
        Vector3 Arch(int i, float y) =>
            new(middle + (half * ((2f * i / Strips) - 1f)), WallHeight + y + (2.4f * (1f - MathF.Pow((2f * i / Strips) - 1f, 2f))), South - 0.6f);

        // Keeps the rain out.
        m.Solid(new Vector3(West, WallHeight + 2.4f, South), new Vector3(East, WallHeight + 2.6f, North));

        var (length, rise) = (Vector3.UnitZ * (North - South), Vector3.UnitY * 0.4f);
        // The roof is already about 0.3 m above the wall top where it crosses the wall, and these
        // strips close that gap. The edges are swapped in the second one so that both face the
        // hall.
        m.Paint(Palette.Cream, Finish.Inner).FineSheet(new Vector3(West + 0.1f, WallHeight, South), rise, length);
        m.Paint(Palette.Cream, Finish.Inner).FineSheet(new Vector3(East - 0.1f, WallHeight, South), length, rise);
        for (int i = 0; i < Strips; i++)
        {
            m.Paint(Palette.RoofBlue.Vary(i, 0.02f)).Plate(Arch(i, 0f), Arch(i + 1, 0f) - Arch(i, 0f), Vector3.UnitZ * (North - South + 1.2f), Vector3.UnitY * 0.22f);

            // The ceiling ends at the walls, while the roof goes on outside.
            float outside = Strips * 0.35f / half;
            // A strip is 2.14 m wide and the eaves are 0.7 m, so the first 0.327 of the outermost
            // strip lies outside. Skipping it starts the ceiling at West; the last strip is cut
            // likewise at East.
            var under = Vector3.Lerp(Arch(i, -0.02f), Arch(i + 1, -0.02f), i == 0 ? outside : 0f) with { Z = South };
            var end = Vector3.Lerp(Arch(i, -0.02f), Arch(i + 1, -0.02f), i == Strips - 1 ? 1f - outside : 1f) with { Z = South };
            m.Paint(Palette.Sand.Vary(i, 0.03f), Finish.Inner).FineSheet(under, end - under, length);
            foreach (float z in (ReadOnlySpan<float>)[South, North])
            {
                var (a, b) = (Arch(i, 0f), Arch(i + 1, 0f));
                foreach (float n in (ReadOnlySpan<float>)[-1f, 1f])
                {
                    // The gable is drawn once for each side. The side facing the hall has a normal
                    // to the north on the southern wall and to the south on the northern one, and
                    // gets the indoor finish.
                    var wall = m.Paint(Palette.Cream, n > 0f == (z == South) ? Finish.Inner : Finish.Matte);
                    var normal = Vector3.UnitZ * n;
                    wall.Quad(
                        wall.Corner(new Vector3(a.X, WallHeight - 0.05f, z), normal), wall.Corner(new Vector3(b.X, WallHeight - 0.05f, z), normal),
                        wall.Corner(new Vector3(b.X, b.Y, z), normal), wall.Corner(new Vector3(a.X, a.Y, z), normal));
                }
            }
        }
    }

    private static void CoveredWay(Model m)
    {
        // A bare East would mean the gym's own edge, so the school's is named in full. The path is
        // centred on Z 47.7, in line with the western door.
        var (from, to) = (SchoolPlan.East, West);
        m.Paint(Palette.Paving, Finish.Paving).Floor(from, 46.2f, to, 49.2f, 0.02f);
        m.Paint(Palette.RoofBlue).Block(new Vector3(from + 0.15f, 2.9f, 45.9f), new Vector3(to - 0.15f, 3.05f, 49.5f), 0.04f);
        foreach (float x in (ReadOnlySpan<float>)[from + 1f, to - 1f])
        {
            foreach (float z in (ReadOnlySpan<float>)[46.2f, 49.2f])
            {
                m.Post(Palette.White, x, 0f, z, 0.14f, 2.9f, 0.14f, 0.02f);
                m.SolidPost(new Vector3(x, 0f, z), 0.16f, 2.9f, 0.16f);
            }
        }

        m.Lamp(new Vector3((from + to) / 2f, 2.6f, 47.7f), 7f, 1f);
    }
}
