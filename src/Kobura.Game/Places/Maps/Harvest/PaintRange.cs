/*
 * Describes the paint range as data for GameMap: the shape and colours of the ground, the areas
 * with their drawing methods, the named places and the objects in the scene. Build hands the work
 * to Map, which holds the area methods as delegates and so can draw their models later than the
 * class loads. Stands look towards positive z, where FieldFigures sets the targets, and StandAt
 * keeps stands, places and landmarks in line. Farm and Woods use Land too, so that props follow
 * the ground.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places.Town;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class PaintRange
{
    /// <summary>
    /// Sets how many stand places are named. Stands has its own loop to 5, five colours and the
    /// sign digits 12345, and Landmarks lists five keys, so a new count has to be carried into
    /// those as well.
    /// </summary>
    internal const int StandCount = 5;

    private const float StandsZ = -12f;

    // Players must be able to aim over the counters.
    private const float CounterLowering = 0.34f;

    private static readonly Land Land = new(-84f, -84f, 84f, 84f, 2.4f)
    {
        NaturalHeight = static (x, z) =>
        {
            // Zero up to 46 metres from the centre and 1 from 76 on, so the range itself stays
            // level and the hills grow in gently. At 61 metres it is 0.5, which gives 1.75 metres
            // plus half of the waves.
            float away = Math.Clamp((new Vector2(x, z).Length() - 46f) / 30f, 0f, 1f);
            return (7f * away * away) + (away * ((1.8f * MathF.Sin(x * 0.1f)) + (1.5f * MathF.Sin(z * 0.12f))));
        },
        Colors = static (at, _) =>
        {
            var grass = Color.Lerp(Color.FromHex("#C9B85C"), Color.FromHex("#A9B55C"), 0.5f + (0.5f * MathF.Sin((at.X * 0.1f) + MathF.Sin(at.Z * 0.08f))));
            return IsField(at.X, at.Z) ? Color.Lerp(Color.FromHex("#D8B070"), Color.FromHex("#C99C5E"), 0.5f + (0.5f * MathF.Sin(at.X * 1.31f))) : grass;
        },
        Levels = [new(0f, 8f, 34f, 0f, 12f), new(-34f, -30f, 10f, 0.6f)],
        Ways =
        [
            new(3.2f, new(0f, -62f), new(-3f, -44f), new(0f, -24f)) { EdgeColor = null },
            new(2.2f, new(-3f, -36f), new(-14f, -32f), new(-26f, -28f)) { EdgeColor = null },
            new(2f, new(4f, -24f), new(24f, -22f), new(40f, -12f), new(47f, 6f)) { EdgeColor = null },
        ],
    };

    /// <summary>
    /// Static fields are set in written order and this one reads Land, so it must stay below it.
    /// The keys of Landmarks repeat names from Places, where stand i is called i + 1: Place_Stand_1
    /// looks at Targets(0).
    /// </summary>
    public static readonly GameMap Map = new()
    {
        Sound = "ambience_harvest",
        Land = Land,
        Areas = [new("Stands", Stands), new("Figures", FieldFigures.Draw), new("Farm", Farm), new("Woods", Woods), new("Hills", Hills, SquareSideMetres: 250f)],
        Places =
        [
            ("Place_Barn", "SOCIAL", new(-32f, 0f, -22f)), ("Place_GreatPumpkin", "LONELY", new(44f, 0f, 8f)),
            .. Enumerable.Range(0, StandCount).Select(static i => ($"Place_Stand_{i + 1}", "", new Vector3(StandAt(i), 0f, StandsZ - 1f))),
        ],
        Landmarks = new Dictionary<string, Vector3>
        {
            ["Place_GreatPumpkin"] = new(50f, 2f, 12f),
            ["Place_Stand_1"] = Targets(0), ["Place_Stand_2"] = Targets(1), ["Place_Stand_3"] = Targets(2), ["Place_Stand_4"] = Targets(3), ["Place_Stand_5"] = Targets(4),
        },
        Arrival = (new(0f, 0f, -54f), 0f),
        Border = [.. Enumerable.Range(0, 40).Select(static i => 66f * new Vector2(MathF.Sin(i * MathF.Tau / 40f), MathF.Cos(i * MathF.Tau / 40f)))],
        HasStudents = false,
        Hour = 17.8f,
        Climate = new() { GroundColor = Color.FromHex("#C9BC70"), HazeColor = Color.FromHex("#FFF3DC"), SunColor = Color.FromHex("#FFF2D8"), RainShare = 0.2f },
        AddObjects = static scene =>
        {
            var shelves = scene.Add("Shelves");
            shelves.Add<RangeLog>();
            shelves.Add<RangeShelves>();
            for (int i = 0; i < 4; i++)
            {
                // Even i gives the plain target and odd i the timed one, in a slanting row from x
                // = 11.8, z = -1 to x = 18.1, z = 6.8.
                scene.Place(
                    i % 2 == 0 ? "range/SPRING_TARGET" : "range/SPRING_TARGET_TIMED",
                    new Vector3(11.8f + (i * 2.1f), 0f, -1f + (i * 2.6f)), new Vector3(0f, 180f, 0f)).Name = $"ROUND_{i + 1}";
            }

            FieldFigures.AddRunners(scene);
        },
        Sights =
        [
            (new(38f, 1.8f, 1f), new(48.4f, 3.2f, 11f), 58f),
            (new(4f, 2f, -34f), new(-2f, 2f, -6f), 66f),
            (new(-22f, 1.8f, -18f), new(-34f, 3f, -32f), 66f),
            (new(-3.6f, 2.4f, -18.6f), new(4f, 0.6f, 14f), 58f),
            (new(0.4f, 1.7f, -12.4f), new(-2f, 1f, 10f), 60f),
            (new(20f, 3f, 30f), new(-4f, 0f, -10f), 66f),
            (new(-14f, 1.8f, -40f), new(-30f, 2f, -26f), 66f),
            (new(-40f, 12f, 40f), new(0f, 0f, 0f), 60f),
            (new(-50f, 56f, -86f), new(0f, 0f, 0f), 52f),
            (new(0f, 140f, -2f), new(0f, 0f, 0f), 62f),
        ],
    };

    /// <summary>
    /// Needs Map to be set already. With a null map, MapViews would skip this journey and
    /// TotalPlaceCount would have to look elsewhere for its number.
    /// </summary>
    [Listed(Order = 7)]
    private static readonly Journey Way = new(AllStaticMemberVariable.SCENE_GIRL_QZ_ZOMBIE, 5, "Paint range", "Splash wooden ghosts on an autumn farm", Map)
    {
        IsMainMap = static () => EditionHas.PaintFights,
        Forbids = Customs.Throws | Customs.Pairs | Customs.Magic | Customs.Blasts | Customs.Rides,
        ForbidsBecause = "In the paint range all are after the ghosts",
    };

    [Scene(AllStaticMemberVariable.SCENE_GIRL_QZ_ZOMBIE)]
    public static IEnumerable<float> Build(Scene scene) => Map.Build(scene);

    /// <summary>
    /// Bounds are exclusive. Ground colour, trees and grass tufts share this test, so a change
    /// moves the three together, but the figures have positions of their own in FieldFigures and
    /// don't follow it.
    /// </summary>
    private static bool IsField(float x, float z) => MathF.Abs(x) < 24f && z is > -9f and < 38f;

    private static Vector3 Targets(int number) => new(StandAt(number), 1f, 10f);

    /// <summary>
    /// Numbers count from 0, and 2 is the middle stand at x = 0, so the five lie at -14.8, -7.4, 0,
    /// 7.4 and 14.8.
    /// </summary>
    private static float StandAt(int number) => (number - 2) * 7.4f;

    private static Model Stands()
    {
        var m = new Model();
        Color[] colors = [Palette.Coral, Palette.Mustard, Palette.Teal, Palette.Rose, Palette.RoofBlue];
        for (int i = 0; i < 5; i++)
        {
            // A stand is built around its own origin and moved into line at the end, so the
            // numbers below are local: its back posts at z = -2.8 end up at -14.8.
            var stand = new Model();
            stand.Post(Palette.Wood, 0f, 0f, -1.2f, 5f, 0.06f, 3.4f);
            stand.Put(Furniture.Counter(colors[i], 4.4f), new Vector3(0f, -CounterLowering, 0f));
            foreach (float x in (ReadOnlySpan<float>)[-2.4f, 2.4f])
            {
                // There are no posts in front, because they would catch paint meant for the targets.
                stand.Post(Palette.WoodDark, x, 0f, -2.8f, 0.16f, 3f, 0.16f, 0.02f);
                stand.SolidPost(new Vector3(x, 0f, -2.8f), 0.2f, 3f, 0.2f);
                stand.Rod(Palette.WoodDark, new Vector3(x, 3.03f, -2.9f), new Vector3(x, 2.62f, 0.5f), 0.05f, 6);
                stand.Rod(Palette.WoodDark, new Vector3(x, 2f, -2.8f), new Vector3(x, 2.8f, -1f), 0.05f, 6);
            }

            for (int k = 0; k < 10; k++)
            {
                // Ten strips of 0.55 make a roof 5.5 metres wide, centred on the stand: the first
                // begins at -2.75 and the last ends at 2.75.
                stand.Paint(k % 2 == 0 ? colors[i] : Palette.Cream)
                    .Plate(new Vector3(-2.75f + (k * 0.55f), 3.15f, -3.2f), Vector3.UnitX * 0.55f, new Vector3(0f, -0.5f, 4f), Vector3.UnitY * 0.07f);
            }

            var sign = new Model();
            sign.Post(Palette.Cream, 0f, -0.3f, 0f, 0.8f, 0.7f, 0.06f, 0.03f);
            Lettering.Write(sign, "12345"[i].ToString(), new Vector3(0f, 0.05f, 0.035f), 0.42f, colors[i].Shade(0.8f));
            // Turned by 180 degrees, the digit faces negative z, the side from which players
            // arrive.
            stand.Put(sign, new Vector3(0f, 2.6f, -3f), 180f);
            for (int k = 0; k < 4; k++)
            {
                // The height follows CounterLowering, so these stay on the counter when it
                // changes.
                stand.Paint(colors[(i + k) % 5]).Lathe(new Vector3(-1.5f + k, 0.84f - CounterLowering, 0.22f), [new(0.14f, 0f), new(0.16f, 0.24f), new(0.12f, 0.24f), new(0f, 0.2f)], 12);
            }

            stand.Lamp(new Vector3(0f, 2.6f, -1f), 7f);
            m.Put(stand, new Vector3(StandAt(i), 0f, StandsZ));
        }

        for (int i = 0; i < 4; i++)
        {
            m.Paint(Palette.White, Finish.Airy).Floor(-23f, -2f + (i * 10f), 23f, -1.85f + (i * 10f), 0.04f, 8f);
        }

        m.Put(Harvest.Fence(13f), new Vector3(-25f, 0f, StandsZ)).Put(Harvest.Fence(13f), new Vector3(25f, 0f, StandsZ));
        return m;
    }

    private static Model Farm()
    {
        var m = new Model();
        var site = new Planting(Land, m);
        site.Put(Harvest.Barn, -34f, -31f, 35f).Put(Harvest.Scarecrow, 17f, -27f, 200f).Put(Harvest.Scarecrow, -30f, 8f, 60f);
        site.Put(Harvest.Pumpkin(6.5f, true, 3), 50f, 12f, 235f);
        for (int i = 0; i < 26; i++)
        {
            float x = 12f + (i % 7 * 1.9f);
            float z = -42f + (i / 7 * 2.4f);
            site.Put(Harvest.Pumpkin(0.7f + (0.7f * Palette.Chance(i)), i % 5 == 0, i), x, z, 190f + (i * 23f));
        }

        for (int i = 0; i < 9; i++)
        {
            // One counter lays two things: a block of three by three bales, and a staggered line
            // of nine at x = 27 and 28.4, clear of the field's edge at 24.
            site.Put(Harvest.HayBale, -14f - (i % 3 * 1.5f), -20f - (i / 3 * 1.5f), i * 7f);
            site.Put(Harvest.HayBale, 27f + (i % 2 * 1.4f), -4f + (i * 4.6f), 80f + (i * 9f));
        }

        for (int i = 0; i < 4; i++)
        {
            site.Put(StreetLamp.Prop, i % 2 == 0 ? 2.6f : -5f, -56f + (i * 9f), i % 2 == 0 ? -90f : 90f).Put(Harvest.Fence(8f), 8f, -56f + (i * 8f), 90f);
        }

        site.Put(Bench.Prop, 43f, 2f, 50f);
        Signpost.Draw(m, Land.GroundAt(4f, -26f), ("STANDS", 0f), ("PUMPKIN", 70f), ("BARN", 250f));
        return m;
    }

    private static Model Woods()
    {
        var m = new Model();
        // The ring from 44 to 78 metres almost misses the field by itself, but the field's far
        // corners are 44.9 metres out, so IsField is needed to keep trees out of them.
        new Planting(Land, m)
            .PlantTrees(
                ["props/tree-maple", "props/tree-gold", "props/tree-maple", "props/tree-tall"], new(-76f, -76f), new(76f, 76f),
                88, 41, static at => new Vector2(at.X, at.Z).Length() is > 44f and < 78f && !IsField(at.X, at.Z))
            .Tufts(new(-62f, -62f), new(62f, 62f), 200, 12, static at => !IsField(at.X, at.Z), hasFlowers: false);
        return m;
    }

    private static Model Hills()
    {
        var m = new Model();
        m.Paint(Color.FromHex("#BDB264"), Finish.Airy).Floor(-320f, -320f, 320f, 320f, -1.5f, 80f);
        for (int i = 0; i < 24; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 24f);
            float far = 170f + (50f * Palette.Chance(i));
            // Offsets of 9 and 30 ask Chance with other numbers than the distance did, so colour,
            // height and distance don't rise together. Centres at -8 leave just the upper part of
            // the hills in sight.
            m.Paint(Color.Lerp(Color.FromHex("#D98A4A"), Color.FromHex("#B9A24E"), Palette.Chance(i + 9)), Finish.Airy)
                .Ball(new Vector3(sin * far, -8f, cos * far), new Vector3(56f, 18f + (20f * Palette.Chance(i + 30)), 40f), 3);
        }

        return m;
    }
}
