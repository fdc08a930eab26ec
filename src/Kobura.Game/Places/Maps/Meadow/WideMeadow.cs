/*
 * Lays out a meadow around a level circle of 44 metres that serves as building ground. Named
 * centres such as Mill and Camp place both the levels in Land and the props in the drawing
 * methods. Build passes the scene to Map, whose areas are drawn by Draw, with the help of AddCamp
 * and AddGarden, and by Horizon for the distant backdrop. The windmill and the balloon aren't in
 * these models: Map adds them as scene objects.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class WideMeadow
{
    /// <summary>
    /// Shared by the level circle, the ring of stones and the building ground, which ends a metre
    /// inside it.
    /// </summary>
    private const float FlatRadius = 44f;
    /// <summary>
    /// Moving one of these centres takes its level and props along. The paths in Ways and the
    /// cameras in Sights hold plain numbers, so those have to be changed by hand.
    /// </summary>
    private static readonly Vector2 Mill = new(-48f, 44f);
    private static readonly Vector2 Balloon = new(50f, 26f);
    private static readonly Vector2 Camp = new(-42f, -34f);
    private static readonly Vector2 Pitch = new(39f, -38f);
    private static readonly Vector2 Garden = new(-59f, 22f);
    private static readonly Vector2 Playground = new(2f, 57f);
    private static readonly Vector2 Bees = new(57f, -7f);

    /// <summary>
    /// Ways starts with a ring of 25 points for 24 steps: the last repeats the first and closes the
    /// path. It begins at (0, -47), where the next path ends, and its radius of 47 is a plain
    /// number that doesn't follow FlatRadius.
    /// </summary>
    private static readonly Land Land = new(-100f, -100f, 100f, 100f, 2.6f)
    {
        NaturalHeight = static (x, z) =>
        {
            // Waves start 4 metres outside the level circle and reach full strength 22 metres
            // further on. At 59 metres from the centre this is 11, so the ground gets half of
            // waves, which itself stays between -2.2 and 8.6.
            float away = MathF.Max(0f, new Vector2(x, z).Length() - FlatRadius - 4f);
            float waves = (3f * MathF.Sin(x * 0.06f)) + (2.4f * MathF.Sin((z * 0.07f) + 1f)) + 3.2f;
            return waves * Math.Clamp(away / 22f, 0f, 1f);
        },
        Colors = static (at, _) =>
        {
            float tone = 0.5f + (0.5f * MathF.Sin((at.X * 0.08f) + (1.7f * MathF.Sin(at.Z * 0.06f))));
            return Color.Lerp(Palette.GrassDeep, Color.Lerp(Palette.Grass, Palette.LeafLight, 0.3f), tone);
        },
        Levels =
        [
            new(0f, 0f, FlatRadius, 0f, 12f), new(Mill, 7f, 6f, 12f), new(Balloon, 5f, 2.4f), new(Camp, 6f, 0.4f), new(Pitch, 9.5f, 0.2f), new(Garden, 5f, 1.6f),
            new(Playground, 7f, 0.6f), new(Bees, 4f, 0.8f),
        ],
        Ways =
        [
            new(2f, [.. Enumerable.Range(0, 25).Select(static i => 47f * new Vector2(MathF.Sin(i * MathF.Tau / 24f), -MathF.Cos(i * MathF.Tau / 24f)))])
            {
                EdgeColor = null, DrawingOrder = 0.05f,
            },
            new(2.2f, new(0f, -60f), new(2f, -53f), new(0f, -47f)) { EdgeColor = null },
            new(1.8f, new(-36f, 30f), new(-40f, 34f), new(-44f, 38f)) { EdgeColor = null },
            new(1.8f, new(43f, 19f), new(46f, 22f), new(47.5f, 25f)) { EdgeColor = null },
            new(1.6f, new(-46f, 10f), new(-51f, 16f), new(-56f, 20f)) { EdgeColor = null },
        ],
    };

    public static readonly GameMap Map = new()
    {
        Sound = "ambience_meadow",
        Land = Land,
        Areas = [new("Meadow", Draw), new("Horizon", Horizon, SquareSideMetres: 250f)],
        Places =
        [
            ("Place_Picnic", "SOCIAL", new(-9f, 0f, -49f)), ("Place_Meadow", "", new(0f, 0f, 0f)), ("Place_Camp", "SOCIAL", new(Camp.X + 3.6f, 0f, Camp.Y + 2f)),
            ("Place_Pitch", "GYM", new(Pitch.X - 3f, 0f, Pitch.Y)),
            ("Place_Playground", "BORED", new(Playground.X, 0f, Playground.Y - 5f)),
            ("Place_Windmill", "LONELY", new(Mill.X + 4.6f, 0f, Mill.Y - 4.6f)),
            ("Place_Balloon", "BORED", new(Balloon.X - 2.6f, 0f, Balloon.Y - 2f)),
        ],
        Gatherings = [("Kite", new(4.8f, 0f, -35f), 15f), ("Picnic", new(-6.5f, 0f, -36f), 0f)],
        Landmarks = new Dictionary<string, Vector3>
        {
            ["Place_Windmill"] = new(Mill.X, 3f, Mill.Y),
            ["Place_Balloon"] = new(Balloon.X, 1.5f, Balloon.Y),
            ["Place_Playground"] = new(Playground.X, 1f, Playground.Y),
            ["Place_Pitch"] = new(Pitch.X, 1f, Pitch.Y),
            ["Place_Camp"] = new(Camp.X, 1f, Camp.Y),
        },
        Arrival = (new(0f, 0f, -46f), 0f),
        Border = [.. Enumerable.Range(0, 44).Select(static i => 78f * new Vector2(MathF.Sin(i * MathF.Tau / 44f), MathF.Cos(i * MathF.Tau / 44f)))],
        AddObjects = static scene =>
        {
            Fireflies.AddTo(scene, Vector3.Zero, 50f);
            scene.Add("BuildingGround").Add<BuildingGround>(static g => (g.Radius, g.IsOpenToAll) = (FlatRadius - 1f, true));
            // Both props take their height from Land, so they stay on the ground when a level
            // changes; the balloon sits 2 centimetres above it.
            scene.Place("props/windmill", Land.GroundAt(Mill), new Vector3(0f, 132f, 0f));
            scene.Place("props/balloon", Land.GroundAt(Balloon) + new Vector3(0f, 0.02f, 0f), new Vector3(0f, 235f, 0f));
        },
        Sights =
        [
            (new(-20f, 2.6f, 8f), new(-50f, 8f, 46f), 58f),
            (new(-2f, 1.8f, -43f), new(-12f, 0.6f, -54f), 66f),
            (new(-35f, 2f, -28f), new(-44f, 0.4f, -36f), 66f),
            (new(28f, 3f, -28f), new(40f, 0.5f, -40f), 66f),
            (new(-50f, 2.4f, 15f), new(-60f, 0.6f, 24f), 66f),
            (new(2f, 2f, 46f), new(1f, 1f, 58f), 66f),
            (new(48f, 2f, -2f), new(58f, 1f, -8f), 66f),
            (new(-44f, 2f, 0f), new(-56f, 4f, -6f), 66f),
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

    /// <summary>
    /// Has to come after Map, which it reads. The scene constant must match the one on Build, since
    /// JourneyStart travels by the journey's scene name.
    /// </summary>
    [Listed(Order = 5)]
    private static readonly Journey Way = new(AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY, 2, "Wide meadow", "Sky, a balloon and room to build", Map);

    [Scene(AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY)]
    public static IEnumerable<float> Build(Scene scene) => Map.Build(scene);

    private static Model Draw()
    {
        var m = new Model();
        var site = new Planting(Land, m);

        // Thing needs a full position, so the height is fetched from Land here, while site.Put
        // takes just x and z.
        m.Thing("props/tree-round", Land.GroundAt(-11f, -53f), 40f, 1.9f);
        site.Put(Outdoors.Picnic, -8.4f, -50.4f, 20f).Put(Bench.Prop, -5.2f, -49.2f, 60f).Put(Bicycle.WithNote(0), 4.6f, -50.6f, 200f).Put(Bicycle.Prop, 5.5f, -50.8f, 205f);
        site.Put(Bench.Prop, Mill.X + 6.4f, Mill.Y - 2f, 140f).Put(Crates.Bread, Mill.X + 4f, Mill.Y + 3.4f, 100f)
            .Put(FlowerBed.Prop, Balloon.X - 4f, Balloon.Y + 1.6f, 70f).Put(Bench.Prop, Balloon.X - 3.4f, Balloon.Y - 3.4f, 230f);
        // Lies at the same spot as Crates.Bread above, so a move has to change both.
        m.Thing(KitchenCrates.Name, Land.GroundAt(Mill.X + 4f, Mill.Y + 3.4f));
        AddCamp(site);
        AddGarden(site);
        site.Put(Outdoors.Football, Pitch.X, Pitch.Y, 42f).Put(Bench.Prop, Pitch.X - 6.6f, Pitch.Y + 4.6f, 130f);
        site.Put(Slide.Prop, Playground.X - 4f, Playground.Y + 1.4f, 180f).Put(Swing.Prop, Playground.X + 3f, Playground.Y + 2f, 180f)
            .Put(Bench.Prop, Playground.X + 6.2f, Playground.Y - 2.4f, 250f);
        site.Put(Outdoors.Hives, Bees.X, Bees.Y, -80f).Put(Bench.Prop, Bees.X - 4f, Bees.Y - 3.6f, 40f);
        site.Put(Outdoors.Kite(Palette.Coral), -52f, -8f, 30f).Put(Outdoors.Kite(Palette.Sky), -55f, -4.4f, 50f)
            .Put(Easel.Prop, -50f, 2.6f, 320f).Put(Bench.Prop, -50.4f, -3f, 100f);
        for (int i = 0; i < 8; i++)
        {
            // Half steps put the props at 22.5 degrees, 67.5 degrees and so on, 2 metres outside
            // the ring path. That leaves a gap at 180 degrees, where the path from the arrival
            // side comes in.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 8f);
            site.Put(i % 2 == 0 ? Bench.Prop : StoneLantern.Prop, sin * 49f, cos * 49f, (i + 0.5f) * 45f + 180f);
        }

        // The box reaches 124 metres at its corners, so the test cuts it to a ring and keeps the
        // level circle free of trees.
        site.PlantTrees(
            ["props/tree-round", "props/tree-tall", "props/tree-cherry"], new(-88f, -88f),
            new(88f, 88f), 60, 17, static at => new Vector2(at.X, at.Z).Length() is > 50f and < 92f);
        // Scatter picks the spots and the lambda draws flowers there into the same model. The
        // limit of 46 metres keeps their centres off the building ground, and i % 19 repeats the
        // numbers 0 to 18.
        site.Scatter(new(-76f, -76f), new(76f, 76f), 420, 8, 0.4f, static at => new Vector2(at.X, at.Z).Length() > 46f, (at, i) => Flowers.Scatter(m, at, 1.6f, 1.2f, 7, i % 19));

        for (int i = 0; i < 24; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 24f);
            // The stones are 15 degrees, or about 11.5 metres, apart and mark the edge of the
            // level circle.
            m.Paint(Palette.Stone.Vary(i, 0.1f)).Ball(new Vector3(sin * FlatRadius, 0.05f, cos * FlatRadius), new Vector3(0.42f, 0.3f, 0.42f), 1);
        }

        return m;
    }

    private static void AddCamp(Planting site)
    {
        site.Put(Outdoors.Campfire, Camp.X, Camp.Y).Put(Outdoors.Tent(Palette.Teal), Camp.X - 4.4f, Camp.Y + 1.4f, 100f)
            .Put(Outdoors.Tent(Palette.Mustard), Camp.X - 2.2f, Camp.Y - 4.6f, 30f);
        site.Model.Thing("props/tree-tall", Land.GroundAt(Camp.X - 7f, Camp.Y - 4f), 0f, 1.2f).Thing("props/tree-round", Land.GroundAt(Camp.X + 3f, Camp.Y - 7f), 30f, 1.1f);
        // The washing line hangs between the two trees set just above: its ends lie about half a
        // metre from their positions. A tree that moves has to take its end along.
        var (from, to) = (Land.GroundAt(Camp.X - 6.6f, Camp.Y - 3.6f), Land.GroundAt(Camp.X + 2.6f, Camp.Y - 6.8f));
        Laundry.Draw(site.Model, from + (Vector3.UnitY * 1.9f), to + (Vector3.UnitY * 1.9f), 3);
    }

    private static void AddGarden(Planting site)
    {
        site.Put(Outdoors.Vegetables, Garden.X, Garden.Y, 12f).Put(Harvest.Scarecrow, Garden.X - 2.6f, Garden.Y + 2.4f, 140f)
            .Put(Harvest.Fence(4f), Garden.X, Garden.Y - 3.4f).Put(Harvest.Fence(4f), Garden.X, Garden.Y + 3.6f);
        site.Put(Harvest.Pumpkin(0.5f, hasFace: false, 1), Garden.X + 3.2f, Garden.Y - 1.6f).Put(Harvest.Pumpkin(0.4f, hasFace: false, 2), Garden.X + 3.6f, Garden.Y - 0.9f);
    }

    private static Model Horizon()
    {
        var m = new Model();
        // Four rectangles leave a square hole that reaches 96 metres to each side. Land reaches
        // 100, so they overlap by 4 metres and no gap opens. The first two span the full width, so
        // the other two fill just the strips between z = -96 and 96.
        Town.Ground.Grass(m, -340f, -340f, 340f, -96f, 40f);
        Town.Ground.Grass(m, -340f, 96f, 340f, 340f, 40f);
        Town.Ground.Grass(m, -340f, -96f, -96f, 96f, 40f);
        Town.Ground.Grass(m, 96f, -96f, 340f, 96f, 40f);
        for (int i = 0; i < 24; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 24f);
            float far = 215f + (40f * Palette.Chance(i));
            // Chance gets i, i + 9 and i + 30, so a hill's distance, colour and height don't rise
            // and fall together.
            m.Paint(Color.Lerp(Palette.Leaf, Palette.LeafDeep, Palette.Chance(i + 9)), Finish.Airy)
                .Ball(new Vector3(sin * far, -8f, cos * far), new Vector3(66f, 16f + (22f * Palette.Chance(i + 30)), 46f), 3);
        }

        return m;
    }
}
