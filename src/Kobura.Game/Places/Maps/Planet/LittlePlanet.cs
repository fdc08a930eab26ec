/*
 * Builds a small round world with a moon, where things stand on all sides of a ball. Positions are
 * given as angles; Up turns them into a direction from the ball's middle, and Upright into the
 * rotation that stands a thing on the ground there. BuildPlace makes the climate, the ground, the
 * two planets and the props, and serves both the playable scene and its picture. Build then adds
 * the named places, the photo spot, the starts and the map entry, so the picture goes without
 * them.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story.Photos;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class LittlePlanet
{
    public const string Name = "Little_Planet";

    private const float Radius = 12f;

    private const float StartHour = 9f;

    private const float PatchHeight = 0.035f;
    /// <summary>
    /// Lies one radius below the origin, so the planet's top is at the origin, where Build puts the
    /// start.
    /// </summary>
    private static readonly Vector3 Middle = new(0f, -Radius, 0f);
    private static readonly Climate Climate = new() { HazeColor = Color.FromHex("#FFE3EC"), GroundColor = Color.FromHex("#B9C8F2"), FogStartMetres = 200f, FogEndMetres = 900f };

    // Angles are in degrees: "Down" from the planet's top, "Around" its axis.
    private static readonly (string Template, float Down, float Around, float Yaw, float Scale)[] Things =
    [
        ("props/tree-cherry", 22f, 40f, 0f, 0.8f), ("props/bench", 17f, 12f, 190f, 1f), ("props/street-lamp", 17f, 336f, 0f, 0.9f),
        ("props/flower-bed", 26f, 300f, 20f, 1f), ("props/tree-round", 40f, 250f, 0f, 0.8f), ("props/bush", 34f, 80f, 0f, 1f),
        ("props/tree-cherry", 55f, 130f, 0f, 0.9f), ("props/fountain", 90f, 0f, 0f, 0.7f), ("props/bench", 78f, 0f, 180f, 1f),
        ("props/street-lamp", 90f, 22f, 0f, 0.9f), ("props/tree-tall", 70f, 60f, 0f, 0.7f), ("props/tree-round", 100f, 100f, 0f, 0.9f),
        ("props/mail-box", 62f, 340f, 0f, 1f), ("props/bicycle", 66f, 328f, 40f, 1f), ("props/tree-cherry", 96f, 310f, 0f, 0.8f),
        ("props/flower-bed", 112f, 200f, 0f, 1f), ("props/tree-round", 82f, 200f, 0f, 0.7f), ("props/bush", 60f, 185f, 0f, 1.2f),
        ("props/piano", 180f, 0f, 0f, 1f), ("props/street-lamp", 168f, 50f, 0f, 0.9f), ("props/tree-cherry", 160f, 190f, 0f, 0.9f),
        ("props/swing", 135f, 120f, 30f, 0.9f), ("props/tree-tall", 140f, 280f, 0f, 0.8f), ("props/flower-bed", 150f, 330f, 0f, 1f),
        ("props/bush", 125f, 40f, 0f, 1f), ("props/tree-round", 122f, 160f, 0f, 0.8f), ("props/bush", 118f, 250f, 0f, 1.1f),
    ];

    public static readonly IReadOnlyList<(string Name, string Kind, float Down, float Around)> Places =
        [("Place_TopOfTheWorld", "SOCIAL", 6f, 0f), ("Place_SidewaysFountain", "LONELY", 90f, 0f), ("Place_PianoBelow", "BORED", 174f, 0f)];

    /// <summary>
    /// Reads Places.Count while the static fields are set up in their written order, so Places has
    /// to stay above it.
    /// </summary>
    [Listed(Order = 9)]
    private static readonly Journey Way = new(Name, 0, "Little planet", "Walk once around it in half a minute") { NamedPlaceCount = Places.Count };

    private static readonly AreaSet Ground = new(
        new Bounds(Middle - new Vector3(Radius + 1f), Middle + new Vector3(Radius + 1f)), [new("Ground", DrawGround, SquareSideMetres: 60f)]);

    public static readonly PlacePicture Picture = new(
        "pictures/" + Name, BuildPlace, static () => (new(13f, 7f, -25f), new(0f, -7f, 0f), 40f), StartHour);

    [Scene(Name)]
    public static IEnumerable<float> Build(Scene scene)
    {
        foreach (float progress in BuildPlace(scene))
        {
            // Leaves the last 2% for the steps below, which end with 1.
            yield return progress * 0.98f;
        }

        foreach (var (name, kind, down, around) in Places)
        {
            Spots.AddPlace(scene, name, kind, Middle + (Up(down, around) * Radius)).Transform.Rotation = Upright(down, around);
        }

        PhotoSpot.AddTo(scene, static at => at);
        Spots.AddStarts(scene, Vector3.Zero, 0f, [Vector3.Zero]);
        MapEntry.AddTo(scene);
        yield return 1f;
    }

    private static IEnumerable<float> BuildPlace(Scene scene)
    {
        scene.Add("Climate").Add<ClimateZone>(static z => (z.Climate, z.StartHour) = (Climate, StartHour));
        foreach (float progress in Ground.Build(scene))
        {
            yield return progress;
        }

        AddPlanet(scene, "SphereWorld_KoburasPlanet", Middle, Radius);
        AddPlanet(scene, "SphereWorld_Moon", Moon.Middle, Moon.Radius);
        foreach (var (template, down, around, yaw, scale) in Things)
        {
            var thing = scene.Place(template, Vector3.Zero, Vector3.Zero);
            // Sinks the thing 3 cm into the ground. The yaw applies first, around the thing's own
            // upright axis, and Upright then tilts the result; swapped, the yaw would turn it
            // around the world's vertical axis.
            thing.Transform.SetPositionAndRotation(Middle + (Up(down, around) * (Radius - 0.03f)), Upright(down, around) * Angles.ToRotation(0f, yaw, 0f));
            thing.Transform.LocalScale = new Vector3(scale);
        }
    }

    private static void AddPlanet(Scene scene, string name, Vector3 middle, float radius)
    {
        var planet = scene.Add(name, middle);
        planet.Add<SphereCollider>(c => c.Radius = radius);
        planet.Add<PlanetScript>(p => (p.Radius, p.Reach) = (radius, radius * 0.8f));
    }

    private static Quaternion Upright(float down, float around) => Angles.Between(Vector3.UnitY, Up(down, around));

    /// <summary>
    /// Down 0 gives the top and 180 the bottom; at 90, Around 0 points along +Z and 90 along +X.
    /// Down may pass 180, where the sine turns negative and the direction comes up the opposite
    /// side.
    /// </summary>
    private static Vector3 Up(float down, float around)
    {
        var (sin, cos) = MathF.SinCos(down / 180f * MathF.PI);
        var (x, z) = MathF.SinCos(around / 180f * MathF.PI);
        return new Vector3(sin * x, cos, sin * z);
    }

    private static Model DrawGround()
    {
        var m = new Model();
        m.Paint(Palette.Grass).Ball(Middle, Radius, 5);
        m.Paint(Palette.Cream).Ball(Moon.Middle, Moon.Radius, 4);
        for (int i = 0; i < 14; i++)
        {
            Patch(m, Palette.Sand, Moon.Middle, Moon.Radius, Up(180f * Palette.Chance(i + 3), 360f * Palette.Chance(i + 21)), 0.3f + (0.5f * Palette.Chance(i + 9)));
        }

        for (int i = 0; i < 84; i++)
        {
            // Down runs through a full 360 degrees, so the stones circle the planet over top and
            // bottom, about 0.9 m apart. The changing sign sets them left and right in turn, by up
            // to 0.25 m halfway down and not at all at the poles.
            var up = Up(i * 360f / 84f, i % 2 == 0 ? 1.2f : -1.2f);
            Patch(m, Palette.Stone.Vary(i, 0.06f), Middle, Radius, up, 0.3f + (0.06f * Palette.Chance(i)));
        }

        for (int i = 0; i < 420; i++)
        {
            // The arccosine spreads the flowers evenly over the surface instead of crowding them
            // at the poles: a chance of 0.25 gives 60 degrees, and 0.5 gives 90.
            var up = Up(180f * MathF.Acos(1f - (2f * Palette.Chance(i + 100))) / MathF.PI, 360f * Palette.Chance(i + 400));
            Span<Color> colors = [Palette.Rose, Palette.White, Palette.Mustard, Palette.Coral];
            m.Rod(Palette.Leaf, Middle + (up * Radius), Middle + (up * (Radius + 0.16f)), 0.015f, 4);
            m.Paint(colors[i % 4], Finish.Airy).Ball(Middle + (up * (Radius + 0.18f)), 0.05f);
        }

        return m;
    }

    /// <summary>Draws a ball that is sunk into the ground, so that only a flat cap of it shows.</summary>
    private static void Patch(Model m, Color color, Vector3 middle, float radius, Vector3 up, float width)
    {
        // Gives the radius of a ball whose cap stands PatchHeight above the ground and meets it
        // about width from its centre. For width 0.3 on radius 12: 0.09 / (2 * (0.00375 + 0.035))
        // = 1.16, so the ball's middle lies about 1.13 m below the surface.
        float ball = width * width / (2f * ((width * width / (2f * radius)) + PatchHeight));
        m.Paint(color, Finish.Airy).Ball(middle + (up * (radius + PatchHeight - ball)), ball, 3);
    }

    private static class Moon
    {
        public const float Radius = 4f;
        public static readonly Vector3 Middle = new(-13f, 7f, 12f);
    }
}
