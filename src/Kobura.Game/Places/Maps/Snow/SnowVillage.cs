/*
 * Describes the snow village as one GameMap: the shape and colours of the ground, the areas with
 * their models, the named places, the border, the climate and a moving sledge. The static fields
 * feed each other from top to bottom, with the parts and the two main ways going into the land,
 * and the land and parts into the map. The four area methods each return a model laid out in map
 * coordinates, and they ask Land for the ground height wherever things must stand on the slope.
 * The scene's Build only hands over to the map.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Town;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class SnowVillage
{
    /// <summary>
    /// The natural slope at Bell already comes to about 16.8, so levelling the hilltop to 17 hardly
    /// cuts into the hill.
    /// </summary>
    private const float BellHillHeight = 17f;
    private static readonly Vector2 Lake = new(-27f, 4f);
    private static readonly Vector2 Bell = new(16f, 54f);

    private static readonly PlacedPart[] Parts = [new(Hostel.Part, 22f, -28f, 1f, -90f)];

    /// <summary>
    /// Serves both as a way in the land and as the line along which Shrine sets its gates, so
    /// moving a corner moves the gates too.
    /// </summary>
    private static readonly Way Stairs = new(2.6f, new(2f, 8f), new(10f, 18f), new(7f, 30f), new(15f, 40f), new(15f, 49f))
    {
        Color = Color.FromHex("#C3CBDD"), EdgeColor = Color.FromHex("#9AA5BE"),
    };

    /// <summary>
    /// The land, the sledge's track and the rows of flags all read this line. Its first point is
    /// the upper end, where the sledge sets out.
    /// </summary>
    private static readonly Way SledgeRun = new(3f, new(40f, 36f), new(34f, 22f), new(38f, 8f), new(30f, -6f)) { Color = Color.FromHex("#E2ECFA"), EdgeColor = null };

    /// <summary>
    /// Static fields are set in the order they are written, so Parts, Lake, Bell and both ways must
    /// stay above this one, and Map below it. The colours go by steepness: bare rock where up.Y is
    /// 0.6 or less, full snow from 0.74, and a blend in between.
    /// </summary>
    private static readonly Land Land = new(-88f, -88f, 88f, 88f, 2.2f)
    {
        Finish = Finish.Airy,
        NaturalHeight = static (x, z) =>
        {
            float away = new Vector2(x, z + 8f).Length();

            // The slope flattens towards the crest, which would otherwise have a sharp edge.
            float rim = Math.Clamp((away - 52f) / 34f, 0f, 1.4f);
            // With r for rim, the height r² - 2(r - 0.7)² has the slope 2.8 - 2r, which is zero at
            // r = 1.4, just where rim is capped. The ground therefore runs level beyond the crest
            // without a kink. If 0.7 changes, the cap must stay twice as large.
            float over = MathF.Max(0f, rim - 0.7f);
            float waves = 0.5f * MathF.Sin(x * 0.13f) * MathF.Cos(z * 0.11f);
            // The rim adds nothing within 52 m of (0, -8), about 19.7 m at 86 m and 23.5 m from
            // the crest on. The last term is a separate round hill, 14 m high at (22, 50), which
            // carries the bell.
            return 1f + waves + (24f * ((rim * rim) - (2f * over * over))) + (14f * MathF.Exp(-Vector2.DistanceSquared(new(x, z), new(22f, 50f)) / 420f));
        },
        Colors = static (at, up) => Color.Lerp(
            Color.FromHex("#93A1BD"),
            Color.Lerp(Winter.SnowShade, Winter.Snow, Math.Clamp(0.6f + (0.4f * MathF.Sin((at.X * 0.2f) + MathF.Sin(at.Z * 0.17f))), 0f, 1f)),
            Math.Clamp((up.Y - 0.6f) / 0.14f, 0f, 1f)),
        Levels = [.. Parts.Select(static p => p.Level), new(Lake, 14f, 0.5f, 5f), new(0f, -14f, 10f, 1f), new(Bell, 5.5f, BellHillHeight, 7f), new(40f, 38f, 3f, 11f)],
        Ways =
        [
            Stairs, SledgeRun,
            new(3f, new(0f, -62f), new(-2f, -44f), new(0f, -24f)) { Color = Color.FromHex("#DCE6F5"), EdgeColor = null },
            new(2.2f, new(-8f, -10f), new(-13f, -4f), new(-15f, 0f)) { Color = Color.FromHex("#DCE6F5"), EdgeColor = null },
            new(2.2f, new(0f, -5f), new(2f, 2f), new(2f, 8f)) { Color = Color.FromHex("#DCE6F5"), EdgeColor = null },
            new(2.2f, new(8f, -12f), new(20f, -10f), new(30f, -6f)) { Color = Color.FromHex("#DCE6F5"), EdgeColor = null },
            new(2f, new(15f, 40f), new(27f, 41f), new(38f, 38f)) { Color = Color.FromHex("#DCE6F5"), EdgeColor = null },
        ],
    };

    /// <summary>
    /// The names in Places and the keys in Landmarks must match letter for letter. The border is a
    /// ring of 40 points, 66 m around (0, -2).
    /// </summary>
    public static readonly GameMap Map = new()
    {
        Sound = "ambience_snow",
        Land = Land,
        Parts = Parts,
        Areas = [new("Village", Village), new("Shrine", Shrine), new("Woods", Woods), new("Mountains", Mountains, SquareSideMetres: 200f)],
        Places =
        [
            ("Place_VillageFire", "SOCIAL", new(0f, 0f, -9.5f)),
            ("Place_FrozenLake", "BORED", new(Lake.X, 0f, Lake.Y)),
            ("Place_Bell", "LONELY", new(Bell.X - 2f, 0f, Bell.Y - 3f)),
            ("Place_SledgeRun", "BORED", new(38f, 0f, 38f)),
        ],
        Landmarks = new Dictionary<string, Vector3>
        {
            ["Place_SledgeRun"] = new(40f, 1f, 36f),
            ["Place_Bell"] = new(Bell.X, 1.5f, Bell.Y),
            ["Place_VillageFire"] = new(0f, 0.6f, -14f),
        },
        Arrival = (new(0f, 0f, -56f), 0f),
        Border = [.. Enumerable.Range(0, 40).Select(static i => new Vector2(66f * MathF.Sin(i * MathF.Tau / 40f), (66f * MathF.Cos(i * MathF.Tau / 40f)) - 2f))],
        Climate = new() { GroundColor = Color.FromHex("#E4EDF9"), HazeColor = Color.FromHex("#EEF4FF"), SunColor = Color.FromHex("#EDF3FF"), FogEndMetres = 300f, HasSnow = true, RainShare = 0.5f },
        AddObjects = static scene =>
        {
            var sledge = scene.Add("Sledge");
            Winter.Sledge.Build(sledge.AddChild("Seats"));
            // The track is the way's own points, each lifted 5 cm off the ground. Measured
            // straight between the corners it is about 46 m, so the ride down takes some 7 s and
            // the return some 19 s at these speeds.
            sledge.Add<Shuttles>(static s =>
                (s.Line, s.OutMetresPerSecond, s.ReturnMetresPerSecond, s.TurnsAlongLine, s.ReturnText) = (
                    [.. SledgeRun.Line.Select(static p => Land.GroundAt(p.X, p.Z) + new Vector3(0f, 0.05f, 0f))], 6.5f, 2.4f, true,
                    static seconds => $"The sledge is back in {seconds} s"));
        },
        Sights =
        [
            (new(-4.6f, 3.6f, -25f), new(6.4f, 8.6f, 24f), 54f),
            (new(-3f, 1.7f, -22f), new(1f, 2f, -8f), 66f),
            (new(-13f, 1.8f, -6f), new(-28f, 1f, 8f), 66f),
            (new(5f, 1.7f, 9f), new(9f, 5f, 26f), 66f),
            (new(13f, 1.8f, 49.6f), new(16f, 2.4f, 56f), 70f),
            (new(11.4f, 2f, 50f), new(-6f, 0f, -10f), 66f),
            (new(43f, 2f, 41f), new(34f, 0f, 10f), 66f),
            (new(-14f, 1.8f, -30f), new(-24f, 2f, -20f), 66f),
            (new(30f, 2f, -16f), new(20f, 2f, -28f), 66f),
            (new(-42f, 6f, -14f), new(0f, 3f, 10f), 62f),
            (new(-50f, 60f, -90f), new(2f, 0f, 2f), 52f),
            (new(0f, 150f, -2f), new(0f, 0f, 0f), 62f),
        ],
    };

    [Listed(Order = 4)]
    private static readonly Journey Way = new(AllStaticMemberVariable.SCENE_NAME_MAP_THREE, 0, "Snow village", "Red gates, a frozen lake and a sledge", Map);

    [Scene(AllStaticMemberVariable.SCENE_NAME_MAP_THREE)]
    public static IEnumerable<float> Build(Scene scene) => Map.Build(scene);

    private static Model Village()
    {
        var m = new Model();
        var site = new Planting(Land, m);
        site.Put(Winter.CampFire, 0f, -14f).Put(Winter.Snowman, 4.6f, -19f, 200f).Put(Winter.Snowman, -17f, 14f, 120f, 0.8f).Put(Winter.Snowman, -5f, -44f, 160f, 1.2f);
        // The number given to Cabin comes from its position, so moving a cabin also changes that
        // number. Adding 400 keeps it positive: (-10, -46) gives -148 + 400 = 252.
        foreach (var (x, z, yaw) in (ReadOnlySpan<(float, float, float)>)
            [(-11f, -22f, 60f), (-9f, -33f, 80f), (9f, -37f, -80f), (-23f, -26f, 40f), (-26f, -14f, 20f), (12f, -2f, -150f), (-10f, -46f, 70f), (11f, -49f, -70f)])
        {
            site.Put(Winter.Cabin((int)(x + (z * 3f)) + 400), x, z, yaw);
        }

        // The ice lies 6 cm above the lake bed, which is levelled to 0.5, and ends within the 14 m
        // of that level.
        m.Paint(Color.FromHex("#A9D8F2"), Finish.Airy).Disc(new Vector3(Lake.X, 0.56f, Lake.Y), Vector3.UnitY, 13.4f, 40);
        for (int i = 0; i < 16; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.1f);
            var at = new Vector3(Lake.X + (sin * 8f * Palette.Chance(i)), 0.565f, Lake.Y + (cos * 9f * Palette.Chance(i + 7)));
            // The two edges are at right angles and their cross product points up, so the scratch
            // faces the sky. It lies 5 mm above the ice so that the two surfaces do not flicker
            // through each other.
            m.Paint(Color.White, Finish.Airy).Sheet(at, new Vector3(-cos, 0f, sin) * 0.05f, new Vector3(sin, 0f, cos) * (1.5f + (3f * Palette.Chance(i + 20))));
        }

        // Benches and lamps take turns from 40 to 268 degrees, 15 m from the middle and so off the
        // ice, and leave the rest of the shore open. Adding 180 turns them to face the lake.
        for (int i = 0; i < 7; i++)
        {
            float yaw = 40f + (i * 38f);
            var at = Vector3.Transform(new Vector3(0f, 0f, 15f), Angles.ToRotation(0f, yaw, 0f));
            site.Put(i % 2 == 0 ? Bench.Prop : StreetLamp.Prop, Lake.X + at.X, Lake.Y + at.Z, yaw + 180f);
        }

        // The lamps change sides, 3.4 m to the left and right of x = -0.8, because the path drifts
        // from x = 0 to x = -2.
        for (int i = 0; i < 5; i++)
        {
            site.Put(StreetLamp.Prop, i % 2 == 0 ? 2.6f : -4.2f, -54f + (i * 7.4f), i % 2 == 0 ? -90f : 90f);
        }

        // The angles are yaws on the map, with 0 along Z and 90 along X. From here the lake lies
        // at (-33.4, 12), which is about 290 degrees.
        Signpost.Draw(m, Land.GroundAt(6.4f, -8f), ("BELL", 20f), ("SLEDGE", 90f), ("LAKE", 290f));
        Signpost.Draw(m, Land.GroundAt(27.4f, -7.6f), ("SLEDGE", 25f));
        Signpost.Draw(m, Land.GroundAt(17.4f, 38.6f), ("SLEDGE", 85f));
        DrawFlags(m);
        DrawSnowOnHostel(m);
        return m;
    }

    /// <summary>
    /// The snow is drawn in the hostel's own coordinates and then placed and turned exactly like
    /// the building. This relies on the hostel being the first entry in Parts.
    /// </summary>
    private static void DrawSnowOnHostel(Model m)
    {
        var snow = new Model();
        snow.SaddleRoof(Winter.Snow, new Vector3(-7.28f, 3.26f, -5.48f), new Vector3(7.28f, 6.62f, 5.48f), 0.34f);
        snow.Post(Winter.Snow, -5.2f, 7.2f, -4f, 1.05f, 0.18f, 1.05f, 0.07f);
        m.Put(snow, new Vector3(Parts[0].X, Parts[0].Height, Parts[0].Z), Parts[0].Yaw);
    }

    private static void DrawFlags(Model m)
    {
        const float Aside = 2.3f, Height = 2.4f;
        // The loop ends one point early because it looks at the next one. The step of 3 is odd, so
        // i % 2 still alternates and the flags change colour from pair to pair.
        for (int i = 0; i < SledgeRun.Line.Count - 1; i += 3)
        {
            // Without its height the direction is level, and its cross product with up points
            // straight to the side. Two neighbouring points with the same X and Z would give no
            // direction to normalize.
            var aside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, (SledgeRun.Line[i + 1] - SledgeRun.Line[i]) with { Y = 0f })) * Aside;
            foreach (var at in (ReadOnlySpan<Vector3>)[SledgeRun.Line[i] + aside, SledgeRun.Line[i] - aside])
            {
                var foot = Land.GroundAt(at.X, at.Z);
                m.Rod(Palette.Wood, foot, foot + new Vector3(0f, Height, 0f), 0.04f, 6);
                m.Post(i % 2 == 0 ? Palette.Red : Palette.Mustard, foot.X + 0.36f, foot.Y + Height - 0.5f, foot.Z, 0.7f, 0.46f, 0.03f);
            }
        }
    }

    private static Model Shrine()
    {
        var m = new Model();
        var gate = Winter.Gate(4.2f);
        // Starting at 4 and stopping before the last two points keeps both ends of the stairs free
        // of gates. Each gate looks along the stairs, with the climb taken out so that it stands
        // upright.
        for (int i = 4; i < Stairs.Line.Count - 2; i += 4)
        {
            var way = Stairs.Line[i + 1] - Stairs.Line[i];
            m.Put(gate, Land.GroundAt(Stairs.Line[i].X, Stairs.Line[i].Z), Angles.FromRotation(Angles.Look(way with { Y = 0f })).Y);
        }

        var top = Land.GroundAt(Bell);
        m.Put(Winter.Gate(7.5f), top + new Vector3(-0.6f, 0f, -5.2f));
        // The bell house is built around its own origin, so that posts, roof and bell can be
        // turned together by 45 degrees at the end. Drawn posts and solid posts come from separate
        // calls and must be moved in pairs.
        var house = new Model();
        house.Post(Palette.StoneDark, 0f, 0f, 0f, 4.4f, 0.25f, 4.4f, 0.05f);
        house.SolidPost(Vector3.Zero, 4.4f, 0.25f, 4.4f);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-1.8f, -1.8f), (1.8f, -1.8f), (-1.8f, 1.8f), (1.8f, 1.8f)])
        {
            house.Post(Palette.Red, x, 0.25f, z, 0.28f, 3.1f, 0.28f, 0.03f);
            house.SolidPost(new Vector3(x, 0f, z), 0.3f, 3f, 0.3f);
        }

        house.Paint(Palette.Navy).Lathe(new Vector3(0f, 3.25f, 0f), [new(0f, 0f), new(3.6f, 0f), new(3.7f, 0.1f), new(2.2f, 0.7f), new(0f, 2f)], 4);
        // Four steps make the round shape a pyramid. The snow lies about 0.17 above the roof and
        // stops at 3.5 instead of 3.7, which leaves a navy edge showing.
        house.Paint(Winter.Snow).Lathe(new Vector3(0f, 3.42f, 0f), [new(3.5f, 0f), new(2.2f, 0.72f), new(0f, 2f)], 4);
        house.Paint(Palette.Mustard.Shade(0.8f)).Lathe(new Vector3(0f, 1.5f, 0f), [new(0.75f, 0f), new(0.62f, 0.2f), new(0.55f, 1f), new(0.25f, 1.4f), new(0f, 1.45f)], 20);
        house.Rod(Palette.WoodDark, new Vector3(0f, 2.9f, 0f), new Vector3(0f, 3.3f, 0f), 0.06f).Rod(Palette.Wood, new Vector3(0f, 2f, 1f), new Vector3(0f, 2f, 2.6f), 0.11f, 8);
        house.Lamp(new Vector3(0f, 2.4f, 2f), 9f, 1.2f);
        return m.Put(house, top + new Vector3(0f, 0f, 1f), 45f).Put(Bench.Prop, top + new Vector3(3.6f, 0f, -2.4f), 200f).Put(Bench.Prop, top + new Vector3(-4f, 0f, -1.6f), 170f);
    }

    private static Model Woods()
    {
        var m = new Model();
        // The ring shares its centre with the border, and at 74 m it reaches past the border's 66
        // m, so the wood goes on behind it. Sinking each tree by 0.1 hides the gap under its trunk
        // on a slope.
        new Planting(Land, m).Scatter(new(-72f, -70f), new(72f, 72f), 150, 3, 1.6f, static at => new Vector2(at.X, at.Z + 2f).Length() is > 26f and < 74f, (at, i) =>
            m.Thing("props/tree-fir", at - new Vector3(0f, 0.1f, 0f), i * 51f, 0.8f + (0.7f * Palette.Chance(i))));
        return m;
    }

    private static Model Mountains()
    {
        var m = new Model();
        m.Paint(Winter.SnowShade, Finish.Airy).Floor(-320f, -320f, 320f, 320f, -2f, 80f);
        for (int i = 0; i < 18; i++)
        {
            // Each peak has a slot of 20 degrees and moves within the first half of it, so the
            // spacing looks uneven but the peaks keep their order.
            var (sin, cos) = MathF.SinCos((i + (0.5f * Palette.Chance(i))) * MathF.Tau / 18f);
            float far = 150f + (60f * Palette.Chance(i + 20));
            float height = 45f + (50f * Palette.Chance(i + 40));
            var foot = new Vector3(sin * far, -4f, cos * far);
            m.Paint(Color.FromHex("#A3B4D4").Vary(i, 0.06f), Finish.Airy).Lathe(foot, [new(52f, 0f), new(30f, height * 0.4f), new(15f, height * 0.68f)], 7);
            // The rock stops at 0.68 of the height with an open top, and the snow covers it from
            // 0.62 up to the full height. For a height of 50 the rock ends at 34 and the snow runs
            // from 31 to 50. At 0.62 the rock is about 18 wide from the middle, a little less than
            // the cap's 19.
            m.Paint(Winter.Snow, Finish.Airy).Lathe(foot + new Vector3(0f, height * 0.62f, 0f), [new(19f, 0f), new(9f, height * 0.24f), new(0f, height * 0.38f)], 7);
        }

        return m;
    }
}
