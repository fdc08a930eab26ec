using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Foundation;
using Kobura.Game.Places.Building;
using Kobura.Game.Places.Props;
using Kobura.Game.Places.Town;

namespace Kobura.Game.Places.Maps;

/// <summary>Nothing but grass and sky, with room for whatever players build; a windmill and a balloon watch over it.</summary>
internal static class WideMeadow
{
    private const float Flat = 44f;
    private static readonly Vector2 Mill = new(-48f, 44f);
    private static readonly Vector2 Balloon = new(50f, 26f);

    private static readonly Land Land = new(-100f, -100f, 100f, 100f, 2.6f)
    {
        Wild = static (x, z) =>
        {
            float away = MathF.Max(0f, new Vector2(x, z).Length() - Flat - 4f);
            float waves = (3f * MathF.Sin(x * 0.06f)) + (2.4f * MathF.Sin((z * 0.07f) + 1f)) + 3.2f;
            return waves * Math.Clamp(away / 22f, 0f, 1f);
        },
        Colors = static (at, _) =>
        {
            float tone = 0.5f + (0.5f * MathF.Sin((at.X * 0.08f) + (1.7f * MathF.Sin(at.Z * 0.06f))));
            return Color.Lerp(Palette.GrassDeep, Color.Lerp(Palette.Grass, Palette.LeafLight, 0.3f), tone);
        },
        Levels = [new(0f, 0f, Flat, 0f, 12f), new(Mill, 7f, 6f, 12f), new(Balloon, 5f, 2.4f)],
        Ways =
        [
            new(2.2f, new(0f, -58f), new(3f, -50f), new(0f, -42f)) { Edge = null },
            new(1.8f, new(-30f, 29f), new(-38f, 33f), new(-44f, 38f)) { Edge = null },
            new(1.8f, new(36f, 20f), new(43f, 22f), new(47f, 25f)) { Edge = null },
        ],
    };

    public static readonly GameMap Map = new()
    {
        Sound = "ambience_meadow",
        Land = Land,
        Areas = [new("Meadow", Draw), new("Horizon", Horizon, Square: 250f)],
        Places =
        [
            ("Place_Meadow", "", new(0f, 0f, 0f)), ("Place_Windmill", "LONELY", new(Mill.X + 4.6f, 0f, Mill.Y - 4.6f)), ("Place_Balloon", "BORED", new(Balloon.X - 2.6f, 0f, Balloon.Y - 2f)),
        ],
        Arrival = (new(0f, 0f, -46f), 0f),
        Border = [.. Enumerable.Range(0, 44).Select(static i => 78f * new Vector2(MathF.Sin(i * MathF.Tau / 44f), MathF.Cos(i * MathF.Tau / 44f)))],
        HasStudents = false,
        Life = static scene =>
        {
            Fireflies.AddTo(scene, Vector3.Zero, 50f);
            scene.Add("BuildingGround").Add<BuildingGround>(static g => g.Radius = Flat - 1f);
            scene.Place("props/windmill", Land.On(Mill), new Vector3(0f, 132f, 0f));
            scene.Place("props/balloon", Land.On(Balloon) + new Vector3(0f, 0.02f, 0f), new Vector3(0f, 235f, 0f));
        },
        Sights =
        [
            (new(-20f, 2.6f, 8f), new(-50f, 8f, 46f), 58f),
            (new(0f, 1.8f, -52f), new(-4f, 4f, 0f), 66f),
            (new(-38f, 1.8f, 33f), new(-48f, 5f, 44f), 70f),
            (new(34f, 1.8f, 14f), new(49f, 6.6f, 25f), 70f),
            (new(49f, 27f, 25f), new(-10f, 0f, 0f), 66f),
            (new(-46f, 3f, 36f), new(10f, 0f, -10f), 66f),
            (new(20f, 1.8f, 0f), new(60f, 5f, 30f), 66f),
            (new(30f, 3f, -50f), new(-20f, 4f, 20f), 60f),
            (new(-60f, 60f, -100f), new(0f, 0f, 0f), 52f),
            (new(0f, 170f, -2f), new(0f, 0f, 0f), 62f),
        ],
    };

    [Listed(Order = 5)]
    private static readonly Journey Way = new(AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY, 2, "Wide meadow", "Sky, a balloon and room to build", Map);

    [Scene(AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY)]
    public static IEnumerable<float> Build(Scene scene) => Map.Build(scene);

    private static Model Draw()
    {
        var m = new Model();
        var site = new Planting(Land, m);

        // One old tree with a bench marks where one comes in.
        m.Thing("props/tree-round", Land.On(-7f, -49f), 40f, 1.9f);
        site.Put(Bench.Prop, -5.4f, -46.6f, 60f).Put(Bench.Prop, Mill.X + 6.4f, Mill.Y - 2f, 140f).Put(FlowerBed.Prop, Balloon.X - 4f, Balloon.Y + 1.6f, 70f);
        site.Grow(["props/tree-round", "props/tree-tall", "props/tree-cherry"], new(-88f, -88f), new(88f, 88f), 60, 17, static at => new Vector2(at.X, at.Z).Length() is > 50f and < 92f);
        site.Scatter(new(-76f, -76f), new(76f, 76f), 420, 8, 0.4f, static at => new Vector2(at.X, at.Z).Length() > 46f, (at, i) => Flowers.Scatter(m, at, 1.6f, 1.2f, 7, i % 19));

        // Corner stones tell how far one may build.
        for (int i = 0; i < 24; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 24f);
            m.Paint(Palette.Stone.Vary(i, 0.1f)).Ball(new Vector3(sin * Flat, 0.05f, cos * Flat), new Vector3(0.42f, 0.3f, 0.42f), 1);
        }

        return m;
    }

    private static Model Horizon()
    {
        var m = new Model();
        Town.Ground.Grass(m, -340f, -340f, 340f, -96f, 40f);
        Town.Ground.Grass(m, -340f, 96f, 340f, 340f, 40f);
        Town.Ground.Grass(m, -340f, -96f, -96f, 96f, 40f);
        Town.Ground.Grass(m, 96f, -96f, 340f, 96f, 40f);
        for (int i = 0; i < 24; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 24f);
            float far = 215f + (40f * Palette.Chance(i));
            m.Paint(Color.Lerp(Palette.Leaf, Palette.LeafDeep, Palette.Chance(i + 9)), Finish.Airy).Ball(new Vector3(sin * far, -8f, cos * far), new Vector3(66f, 16f + (22f * Palette.Chance(i + 30)), 46f), 3);
        }

        return m;
    }
}
