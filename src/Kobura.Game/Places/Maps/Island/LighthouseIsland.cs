/*
 * Builds the lighthouse island around one formula for its coast, MetresToWater. It shapes the
 * ground in NaturalHeight and, through SwimmingLimit, both the border of the map and the line of
 * floats drawn in Sea. Map gathers the land, the parts, the named places and the areas, and Build
 * lets it do the work in the scene. Village, Shore and Hills each return a model of their own and
 * place props through a Planting made with Land. Points on the ground are Vector2 values whose Y
 * is the z of the world.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Town;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class LighthouseIsland
{
    /// <summary>
    /// Gives both the length of the pier, 92 - 62 = 30 metres, and the place where the border goes
    /// round its end.
    /// </summary>
    private const float PierEndZ = -92f;

    private const float MostSwimmingMetresFromShore = 12f;

    private static readonly Vector2 Light = new(36f, 38f);

    /// <summary>
    /// Land reads the levels of these parts while the class is initialised, in written order, so
    /// the array has to stay above it.
    /// </summary>
    private static readonly PlacedPart[] Parts =
    [
        new(Cafe.Part, -20f, -23f, 2.2f, 90f),
        new(Hostel.Part, 22f, -24f, 2.2f, -90f),
        new(Pool.Part, 43f, -4f, 2.1f, -90f),
        new(WaterGarden.Part, -4f, 10f, 2.6f, 180f),
        new(Jungle.Part, -42f, 0f, 3f, 90f),
        new(DangerousPlant.Part, -30f, 35f, 3.4f, 180f),
        new(Graveyard.Part, 6f, 50f, 5.4f, 180f),
    ];

    private static readonly Way Main = new(2.6f, new(0f, -66f), new(0f, -50f), new(0f, -30f)) { Color = Palette.WoodLight, EdgeColor = null };
    private static readonly Way Up = new(2.2f, new(-1.8f, 21.5f), new(4f, 30f), new(18f, 33f), new(30f, 34.5f));

    private static readonly Way[] Ways =
    [
        Main,
        Up,
        new(2.2f, new(0f, -10f), new(-1.2f, -6f), new(-1.8f, -1.5f)),
        new(2f, new(-8f, -13f), new(-17f, -6f), new(-28f, 0f)),
        new(1.8f, new(-27f, 2f), new(-23f, 13f), new(-30f, 26f)),
        new(1.8f, new(-22f, 33f), new(-10f, 33f), new(4f, 30f), new(6f, 38f)),
        new(2f, new(8f, -14f), new(20f, -10f), new(33f, -10f)),
        new(1.8f, new(20f, -10f), new(22f, 8f), new(29f, 22f), new(33f, 32f)),
    ];

    private static readonly Land Land = new(-92f, -92f, 92f, 84f)
    {
        NaturalHeight = static (x, z) =>
        {
            // Under water the ground falls by 0.16 a metre and stops at -3, about 19 metres out.
            // On land it climbs towards 2.3 and has 1.45 of that after 13 metres, before the hills
            // are added.
            float inland = MetresToWater(new Vector2(x, z));
            float y = inland < 0f ? MathF.Max(-3f, inland * 0.16f) : 2.3f * (1f - MathF.Exp(-inland / 13f));
            y += Hill(x, z, Light, 9f, 17f) + Hill(x, z, new Vector2(-30f, 18f), 3f, 22f) + Hill(x, z, new Vector2(8f, 50f), 4f, 15f);
            // Bumps begin 4 metres inland, which leaves the waterline smooth.
            return y + (inland > 4f ? 0.35f * MathF.Sin(x * 0.17f) * MathF.Cos(z * 0.21f) : 0f);
        },
        Colors = static (at, up) =>
        {
            float tone = 0.5f + (0.5f * MathF.Sin((at.X * 0.11f) + (1.7f * MathF.Sin(at.Z * 0.07f))));
            var grass = Color.Lerp(Palette.GrassDeep, Palette.Grass, tone);
            var dry = Color.Lerp(Palette.Sand, grass, Math.Clamp((at.Y - 1.5f) / 0.35f, 0f, 1f));
            // Works from the inside out: darker sand gives way from y = -0.1 to 0.25, grass takes
            // over from 1.5 to 1.85, and stone replaces both where up.Y drops from 0.82 to 0.72, a
            // slope of about 35 to 44 degrees. Level ground at y = 1.675 is half sand, half grass.
            return Color.Lerp(Palette.StoneDark, Color.Lerp(Palette.Sand.Shade(0.86f), dry, Math.Clamp((at.Y + 0.1f) / 0.35f, 0f, 1f)), Math.Clamp((up.Y - 0.72f) / 0.1f, 0f, 1f));
        },
        Levels = [.. Parts.Select(static p => p.Level), new(0f, -20f, 11f, 2.2f), new(Light.X, Light.Y, 6f, 11f, 8f)],
        Ways = Ways,
    };

    public static readonly GameMap Map = new()
    {
        Sound = "ambience_sea",
        Land = Land,
        Areas =
        [
            new("Sea", Sea, SquareSideMetres: 200f),
            new("Village", Village),
            new("Shore", Shore),
            new("Hills", Hills),
        ],
        Parts = Parts,
        Places =
        [
            ("Place_VillageSquare", "SOCIAL", new(0f, 0f, -25f)),
            ("Place_Lighthouse", "WISDOM", new(33f, 0f, 32f)),
            ("Place_LighthousePlatform", "LONELY", new(Light.X + 3.3f, Lighthouse.PlatformHeight, Light.Y + 0.6f)),
            ("Place_Beach", "BORED", new(-15f, 0f, -50f)),
        ],
        Landmarks = new Dictionary<string, Vector3>
        {
            ["Place_Lighthouse"] = new(Light.X, 4f, Light.Y),
            ["Place_VillageSquare"] = new(0f, 1f, -20f),
        },
        Arrival = (new(0f, 1f, -84f), 0f),
        Border = [.. SwimmingLimit()],
        Sights =
        [
            (new(-10f, 7.5f, -86f), new(13f, 6f, -10f), 40f),
            (new(-4f, 1.7f, -32f), new(6f, 2f, -14f), 66f),
            (new(14f, 1.7f, 12f), new(Light.X, 7f, Light.Y), 60f),
            (new(33f, 10.5f, 35f), new(0f, 0f, -20f), 66f),
            (new(-30f, 1.7f, -50f), new(-10f, 1f, -56f), 66f),
            (new(8f, 1.7f, -58f), new(26f, 1f, -44f), 62f),
            (new(-20f, 1.7f, -6f), new(-40f, 2f, 8f), 62f),
            (new(-32f, 1.7f, 18f), new(-14f, 2f, 28f), 62f),
            (new(60f, 4f, 14f), new(Light.X, 6f, Light.Y), 62f),
            (new(-20f, 1.7f, 30f), new(20f, 4f, 30f), 62f),
            (new(-70f, 60f, -110f), new(0f, 0f, -5f), 50f),
            (new(0f, 130f, -2f), new(0f, 0f, 0f), 62f),
        ],
        AddObjects = static scene =>
        {
            // Covers the whole land in x and z but ends at y = 0, the height at which Sea draws
            // the water, so higher ground stays out of it.
            Player.TriggerSwimming.AddTo(scene, new Vector3(Land!.Min.X, -9f, Land.Min.Y), new Vector3(Land.Max.X, 0f, Land.Max.Y));
            LightBeam.AddTo(scene, Land.GroundAt(Light) + new Vector3(0f, 13.1f, 0f));
            Fireflies.AddTo(scene, Land.GroundAt(-24f, 8f), 30f);
        },
        Climate = new() { GroundColor = Color.FromHex("#8FD3DE"), HazeColor = Color.FromHex("#F2FCFF"), RainShare = 0.08f },
    };

    [Listed(Order = 2)]
    private static readonly Journey Way = new(AllStaticMemberVariable.SCENE_NAME_MAP_TWO, 6, "Lighthouse island", "Sun, sand and a tower to climb", Map);

    [Scene(Stage.AllStaticMemberVariable.SCENE_NAME_MAP_TWO)]
    public static IEnumerable<float> Build(Scene scene) => Map.Build(scene);

    /// <summary>Negative in the sea.</summary>
    private static float MetresToWater(Vector2 at)
    {
        float angle = MathF.Atan2(at.X, at.Y);
        // The coast lies between 55 and 77 metres from the centre, depending on the angle, which
        // is 0 along positive z. The result is measured along the ray from the centre, not to the
        // nearest shore: for (0, 80) the coast is at 73.45, which gives -6.55.
        return 66f + (7f * MathF.Sin((2f * angle) + 1f)) + (4f * MathF.Sin((3f * angle) + 0.4f)) - at.Length();
    }

    /// <summary>
    /// At width metres from its middle a hill keeps about 37 percent of its height: the one under
    /// the light adds 9 metres there, and 3.3 at a distance of 17.
    /// </summary>
    private static float Hill(float x, float z, Vector2 at, float height, float width) =>
        height * MathF.Exp(-Vector2.DistanceSquared(at, new Vector2(x, z)) / (width * width));

    /// <summary>
    /// Goes once round the island, from just past the pier on the negative x side to just before it
    /// on the other, and then out round the pier's end. The last two points must stay last and in
    /// this order, or the outline would cross itself.
    /// </summary>
    private static IEnumerable<Vector2> SwimmingLimit()
    {
        for (int i = 0; i < 44; i++)
        {
            float angle = MathF.PI + 0.06f + ((MathF.Tau - 0.12f) * i / 43f);
            var way = new Vector2(MathF.Sin(angle), MathF.Cos(angle));
            // A point 1 centimetre from the centre still has a direction, so MetresToWater returns
            // the distance of the coast along it, less that centimetre.
            yield return way * (MetresToWater(way * 0.01f) + MostSwimmingMetresFromShore);
        }

        yield return new(Pier.HalfWidth, PierEndZ + 1f);
        yield return new(-Pier.HalfWidth, PierEndZ + 1f);
    }

    private static Model Sea()
    {
        var m = new Model();
        m.Paint(Palette.Sky, Finish.Water).Floor(-420f, -420f, 420f, 420f, 0f, 60f);
        for (int i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos((i * 0.97f) + 0.5f);
            var at = new Vector3(sin, 0f, cos) * (190f + (60f * Palette.Chance(i)));
            m.Paint(Color.Lerp(Palette.Leaf, Palette.LeafDeep, Palette.Chance(i + 4)), Finish.Airy).Ball(at, new Vector3(22f, 9f + (9f * Palette.Chance(i + 9)), 16f), 3);
            m.Paint(Palette.Sand, Finish.Airy).Ball(at, new Vector3(28f, 1.5f, 21f), 2);
        }

        Vector2[] line = [.. SwimmingLimit()];
        // Stops before the last two points, so the floats follow the 43 stretches of the curve and
        // leave the pier free.
        for (int i = 0; i + 3 < line.Length; i++)
        {
            for (int ball = 0; ball < 4; ball++)
            {
                var at = Vector2.Lerp(line[i], line[i + 1], ball / 4f);
                m.Paint(ball % 2 == 0 ? Palette.Red : Palette.White).Ball(new Vector3(at.X, 0.03f, at.Y), 0.2f, 1);
            }
        }

        m.Put(Ferry.Prop, new Vector3(5.4f, 0f, -84f), 4f);
        return m;
    }

    private static Model Village()
    {
        var m = new Model();
        m.Put(Pier.Draw(-62f - PierEndZ, 1f), new Vector3(0f, 0f, -62f));
        var site = new Planting(Land, m).PutRoundPlace(0f, -20f, 10f);
        site.Put(Fountain.Prop, 0f, -20f);
        for (int i = 0; i < 6; i++)
        {
            float yaw = 30f + (i * 60f);
            var at = Vector3.Transform(new Vector3(0f, 0f, 8.4f), Angles.ToRotation(0f, yaw, 0f));
            // Adding 180 turns the prop back towards the fountain, and the -20 moves the circle
            // from the origin to it.
            site.Put(i % 2 == 0 ? Bench.Prop : FlowerBed.Prop, at.X, at.Z - 20f, yaw + 180f);
        }

        Signpost.Draw(m, Land.GroundAt(6f, -28f), ("LIGHTHOUSE", 32f), ("BEACH", 215f), ("PALMS", 300f));
        site.PutAlong(Up, StreetLamp.Prop, 13f, 1.7f, 6f).PutAlong(Up, Bench.Prop, 23f, -2f, 14f);
        return m;
    }

    private static Model Shore()
    {
        var m = new Model();
        var site = new Planting(Land, m);
        for (int i = 0; i < 6; i++)
        {
            site.Put(Beach.Hut(i), 14f + (i * 3.4f), -47f + (i * 1.3f), 190f - (i * 3f));
        }

        for (int i = 0; i < 9; i++)
        {
            float x = -12f - (i % 5 * 5.5f);
            float z = -57f + (i / 5 * 6.5f) + (i % 5 * 1.7f);
            site.Put(Parasol.Prop, x, z).Put(Beach.Chair(i), x + 1f, z - 0.3f, 185f).Put(Beach.Chair(i + 2), x - 1f, z - 0.3f, 172f);
        }

        site.Put(Beach.Castle, 8f, -58f, 20f).Put(Beach.Ball, -6f, -56f).Put(Boat.Prop, 30f, -54f, 60f);
        // Shares its spot with Boat.Prop above, so the two have to be moved together.
        m.Thing(MooredBoat.Name, Land.GroundAt(30f, -54f));
        // Height stands in for distance from the sea: where no hill adds to it, 0.9 to 1.9 is
        // about 6 to 23 metres inland.
        site.Scatter(
            new(-70f, -72f), new(70f, 40f), 34, 11, 1.5f, static at => at.Y is > 0.9f and < 1.9f,
            (at, i) => m.Put(Palm.Prop, at, i * 77f, 0.9f + (0.4f * Palette.Chance(i))));
        return m;
    }

    private static Model Hills()
    {
        var m = new Model();
        var site = new Planting(Land, m);
        site.Put(Lighthouse.Prop, Light.X, Light.Y, 200f);
        // Trees keep 12 metres from the tower and begin at a height of 2.1, above the palms, which
        // end at 1.9.
        site.PlantTrees(
            ["props/tree-round", "props/tree-tall", "props/tree-round"], new(-60f, -20f), new(60f, 62f),
            46, 5, static at => at.Y > 2.1f && Vector2.Distance(new(at.X, at.Z), Light) > 12f);
        site.Tufts(new(-62f, -40f), new(62f, 62f), 300, 60, static at => at.Y > 1.9f);
        return m;
    }
}
