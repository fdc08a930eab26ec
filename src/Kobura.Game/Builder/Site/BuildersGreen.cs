/*
 * Describes a round meadow for building: a flat middle, hills that rise around it, a border, and
 * trees, flowers and stones drawn into one model. The static fields build on each other in the
 * order in which they stand, as C# runs their initializers from top to bottom: Map takes Land, and
 * Way takes Map. Build only hands the scene to Map, which calls Draw for its one area and adds the
 * ground, the sky and the view from above.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Game.UserContent.Worlds;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Builder;

internal static class BuildersGreen
{
    public const string Name = "Quessa_Builder";

    private const float FlatRadiusMetres = 30f;

    private static readonly Land Land = new(-80f, -80f, 80f, 80f, 2.6f)
    {
        NaturalHeight = static (x, z) =>
        {
            // Ground within 36 m of the middle stays at height 0. From there the waves grow in
            // over 18 m: at 45 m away is 9 and they have half their height, from 54 m on all of
            // it.
            float away = MathF.Max(0f, new Vector2(x, z).Length() - FlatRadiusMetres - 6f);
            return (2.6f + (2.2f * MathF.Sin(x * 0.09f)) + (2f * MathF.Sin((z * 0.08f) + 2f))) * Math.Clamp(away / 18f, 0f, 1f);
        },
        Colors = static (at, _) => Color.Lerp(Palette.GrassDeep, Palette.Grass, 0.5f + (0.5f * MathF.Sin((at.X * 0.1f) + (1.5f * MathF.Sin(at.Z * 0.07f))))),
        Levels = [new(0f, 0f, FlatRadiusMetres, 0f, 10f)],
    };

    private static readonly GameMap Map = new()
    {
        Sound = "ambience_meadow",
        Land = Land,
        Areas = [new("Green", Draw)],
        Places = [("Place_Meadow", "", new(0f, 0f, 0f))],
        Arrival = (new(0f, 0f, -FlatRadiusMetres + 2f), 0f),
        Border = [.. Enumerable.Range(0, 32).Select(static i => (FlatRadiusMetres + 4f) * new Vector2(MathF.Sin(i * MathF.Tau / 32f), MathF.Cos(i * MathF.Tau / 32f)))],
        HasStudents = false,
        Hour = 11f,
        AddObjects = static scene =>
        {
            scene.Add("BuildingGround").Add<BuildingGround>(static g => (g.Radius, g.IsOpenToAll) = (FlatRadiusMetres, true));
            scene.Add("KeptSky").Add<KeptSky>();
            scene.Add("BuilderView").Add<BuilderView>();
        },
        Sights = [(new(-14f, 5f, -26f), new(3f, 2f, 10f), 60f), (new(0f, 40f, -50f), new(0f, 0f, 0f), 52f)],
    };

    [Listed(Order = 7)]
    private static readonly Journey Way = new(Name, 0, "Builder's green", "A quiet place to build, seen from above or on foot", Map);

    [Scene(Name)]
    public static IEnumerable<float> Build(Scene scene) => Map.Build(scene);

    private static Model Draw()
    {
        var m = new Model();
        var site = new Planting(Land, m);
        // Trees start where the hills do, so none stands on the flat ground. The upper limit cuts
        // the corners of the square, which reach 93 m from the middle.
        site.PlantTrees(
            ["props/tree-round", "props/tree-tall", "props/tree-cherry"], new(-66f, -66f), new(66f, 66f),
            46, 23, static at => new Vector2(at.X, at.Z).Length() is > FlatRadiusMetres + 6f and < 70f);
        site.Scatter(
            new(-50f, -50f), new(50f, 50f), 160, 8, 0.4f, static at => new Vector2(at.X, at.Z).Length() > FlatRadiusMetres + 3f,
            (at, i) => Flowers.Scatter(m, at, 1.6f, 1.2f, 7, i % 19));

        for (int i = 0; i < 24; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 24f);
            // The 24 stones stand 15 degrees apart and 1 m outside the building radius, so they
            // mark its edge without taking up room.
            m.Paint(Palette.Stone.Vary(i, 0.1f)).Ball(new Vector3(sin * (FlatRadiusMetres + 1f), 0.05f, cos * (FlatRadiusMetres + 1f)), new Vector3(0.42f, 0.3f, 0.42f), 1);
        }

        return m;
    }
}
