/*
 * Describes the photo studio as a GameMap: a round square with eight painted sets in a ring about
 * it, all facing inwards. At and Yaw turn a set's number into its position and direction, and the
 * areas, named places and camera views all use them, so these stay in line when the ring changes.
 * The sets themselves come from StudioSets, whose list must hold an entry for each number from 0
 * to 7.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class PhotoStudio
{
    /// <summary>
    /// Neighbouring sets are about 14.5 m apart at this radius, twice the 7 m width of one set.
    /// </summary>
    private const float RingRadius = 19f;

    /// <summary>
    /// The ground is flat up to 32 m, which takes in the border at 29 m, and then climbs to 5 m at
    /// a distance of 48 m.
    /// </summary>
    private static readonly Land Land = new(-60f, -60f, 60f, 60f, 3f)
    {
        NaturalHeight = static (x, z) => 5f * Math.Clamp((new Vector2(x, z).Length() - 32f) / 16f, 0f, 1f),
        Colors = static (at, _) => Color.Lerp(Palette.GrassDeep, Palette.Grass, 0.5f + (0.5f * MathF.Sin((at.X * 0.14f) + MathF.Sin(at.Z * 0.12f)))),
    };

    /// <summary>
    /// A set opens towards its own Z, so 180 degrees are added to make it face the middle. Scaling
    /// At by 0.8 gives a spot 15.2 m out, 3.8 m in front of the set's centre, and 0.63 puts the
    /// camera about 7 m away from it.
    /// </summary>
    public static readonly GameMap Map = new()
    {
        Sound = "ambience_meadow",
        Land = Land,
        Areas =
        [
            .. Enumerable.Range(0, 8).Select(static i => new Area("Set" + i, () => new Model().Put(StudioSets.Draw(i), At(i), Yaw(i) + 180f))),
            new("Square", Square),
            new("Horizon", Horizon, SquareSideMetres: 250f),
        ],
        Places =
        [
            ("Place_Square", "SOCIAL", new(0f, 0f, -5f)),
            .. Enumerable.Range(0, 8).Select(static i => ("Place_" + StudioSets.All[i].Name, "", (At(i) * 0.8f) with { Y = 0f })),
        ],
        Arrival = (new(0f, 0f, -8.5f), 0f),
        Border = [.. Enumerable.Range(0, 24).Select(static i => 29f * new Vector2(MathF.Sin(i * MathF.Tau / 24f), MathF.Cos(i * MathF.Tau / 24f)))],
        HasStudents = false,
        Hour = 12f,
        Sights =
        [
            (new(-6f, 3.4f, -11f), new(4f, 1.4f, 12f), 62f),
            .. Enumerable.Range(0, 8).Select(static i => ((At(i) * 0.63f) with { Y = 1.7f }, (At(i) with { Y = 1.6f }), 62f)),
            (new(-24f, 30f, -44f), new(0f, 0f, 0f), 52f),
            (new(0f, 70f, -2f), new(0f, 0f, 0f), 50f),
        ],
    };

    [Listed(Order = 8)]
    private static readonly Journey Way = new(AllStaticMemberVariable.SCENE_NAME_MAP_POSE_ROOM, 0, "Photo studio", "Eight little worlds to be photographed in", Map);

    [Scene(AllStaticMemberVariable.SCENE_NAME_MAP_POSE_ROOM)]
    public static IEnumerable<float> Build(Scene scene) => Map.Build(scene);

    /// <summary>
    /// The half step of 22.5 degrees leaves the axes free between two sets. Set 0 stands at about
    /// (7.3, 17.6).
    /// </summary>
    private static float Yaw(int number) => 22.5f + (number * 45f);

    private static Vector3 At(int number) => Vector3.Transform(new Vector3(0f, 0f, RingRadius), Angles.ToRotation(0f, Yaw(number), 0f));

    private static Model Square()
    {
        var m = new Model();
        Color[] colors = [Palette.Rose, Palette.Mustard, Palette.Teal, Palette.Coral, Palette.Sky];
        var site = new Planting(Land, m).PutRoundPlace(0f, 0f, 23f, Color.FromHex("#F6E9F0"));
        // Eight spokes point at the sets, with five dots on each. The whole-number division i / 8
        // picks the ring: i = 13 is spoke 5 on ring 1, 7.4 m out, in Coral.
        for (int i = 0; i < 40; i++)
        {
            var (sin, cos) = MathF.SinCos((22.5f + (i % 8 * 45f)) * MathF.PI / 180f);
            float far = 5.5f + (i / 8 * 1.9f);
            m.Paint(colors[i % 5], Finish.Airy).Disc(new Vector3(sin * far, 0.06f, cos * far), Vector3.UnitY, 0.34f, 16);
        }

        m.Thing("pedestalsSources/PEDESTAL_1", new Vector3(0f, 0.04f, 0f), 180f, 1.6f)
            .Thing("pedestalsSources/PEDESTAL_2", new Vector3(-2.4f, 0.04f, 0.6f), 180f, 1.2f)
            .Thing("pedestalsSources/PEDESTAL_3", new Vector3(2.4f, 0.04f, 0.6f), 180f, 1.2f);
        for (int i = 0; i < 8; i++)
        {
            // Mast 8 is a full turn and so falls on mast 0, which closes the ring of lights. The
            // masts stand at multiples of 45 degrees, between the sets.
            var (a, b) = (Mast(i), Mast(i + 1));
            m.Rod(Palette.White, a with { Y = 0f }, a, 0.06f, 6);
            m.SolidPost(a with { Y = 0f }, 0.16f, 3f, 0.16f);
            LightString.Draw(m, a, b, 0.7f, i);
            // Four masts are enough here, since each string runs to the mast opposite and a fifth
            // would repeat the first.
            if (i < 4)
            {
                LightString.Draw(m, a, Mast(i + 4), 0.9f, i + 3);
            }

            site.Put(i % 2 == 0 ? FlowerBed.Prop : Bench.Prop, a.X * 0.9f, a.Z * 0.9f, (i * 45f) + 180f);
        }

        site.PlantTrees(["props/tree-cherry", "props/tree-round"], new(-46f, -46f), new(46f, 46f), 34, 77, static at => new Vector2(at.X, at.Z).Length() is > 28f and < 46f);
        return m;

        static Vector3 Mast(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 4f);
            return new Vector3(sin * 15.5f, 5f, cos * 15.5f);
        }
    }

    private static Model Horizon()
    {
        var m = new Model();
        m.Paint(Palette.GrassDeep, Finish.Airy).Floor(-320f, -320f, 320f, 320f, -1f, 80f);
        Skyline.Draw(m, 84f, 150f, 34, 50);
        return m;
    }
}
