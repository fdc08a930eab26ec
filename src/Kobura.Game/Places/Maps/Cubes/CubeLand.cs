/*
 * Defines the map made of cubes: its flat land, the areas drawn on it, its named places, its
 * border and the journey that leads there. The area methods build separate models around the
 * world's origin, and CubeCastle and CubeLife add theirs. Cube is the shared brick for these
 * classes, and draws a block and, on request, makes it solid. Positions are written out in several
 * places, so moving the castle or the pond means changing the named places and sights too.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class CubeLand
{
    private const float CubeMetres = 2f;

    private const int SquaresToEdge = 22;
    private static readonly Color Grass = Color.FromHex("#8FD068");
    private static readonly Color Soil = Color.FromHex("#B98252");
    private static readonly Color Rock = Color.FromHex("#A9B0C4");
    private static readonly Color Water = Color.FromHex("#6CC3E8");

    /// <summary>
    /// Static fields are set from top to bottom, so this must stay above Map, and Map above the
    /// journey, or they would take over null.
    /// </summary>
    private static readonly Land Land = new(-70f, -70f, 70f, 70f, 7f)
    {
        Finish = Finish.Airy,
        NaturalHeight = static (_, _) => 0f,
        Colors = static (_, _) => Grass.Shade(0.84f),
    };

    /// <summary>
    /// The border at 45 m fits the drawings: the floor squares end at about 45, and the first cubes
    /// of the rim begin there.
    /// </summary>
    public static readonly GameMap Map = new()
    {
        Sound = "ambience_cubes",
        Land = Land,
        Areas = [new("Floor", Floor), new("Castle", Castle), new("Cubes", Scenery), new("Life", CubeLife.Draw), new("Rim", Rim, SquareSideMetres: 90f)],
        Places =
        [
            ("Place_CubeMarket", "SOCIAL", new(-6f, 0f, -27f)),
            ("Place_BuildingGround", "", new(0f, 0f, 0f)),
            ("Place_CubeCourse", "GYM", new(22f, 0f, 8f)),
            ("Place_CubeCastle", "LONELY", new(0f, CubeCastle.YardHeight, 32f)),
            ("Place_CubePond", "BORED", new(-23f, 0f, -17f)),
        ],
        Arrival = (new(0f, 0f, -20f), 0f),
        Border = [new(-45f, -45f), new(45f, -45f), new(45f, 45f), new(-45f, 45f)],
        Climate = new() { GroundColor = Grass },
        AddObjects = static scene =>
        {
            scene.Add("BuildingGround").Add<BuildingGround>(static g => g.Radius = 17f);
            scene.Add("CubeGround").Add<CubeGround>();
        },
        Sights =
        [
            (new(-14f, 5f, -24f), new(3f, 5f, 26f), 56f),
            (new(0f, 1.8f, -40f), new(0f, 4f, 0f), 66f),
            (new(4f, 2f, 8f), new(0f, 6f, 32f), 66f),
            (new(1f, 9.2f, 30f), new(0f, 0f, -20f), 70f),
            (new(-12f, 2.2f, -8f), new(-26f, 0.6f, -22f), 66f),
            (new(14f, 2f, -26f), new(30f, 2f, -10f), 66f),
            (new(2f, 2.2f, -36f), new(-10f, 1f, -26f), 66f),
            (new(10f, 3f, 0f), new(26f, 1.5f, 14f), 66f),
            (new(-10f, 2.4f, 4f), new(-26f, 1f, 10f), 66f),
            (new(-2f, 2.4f, -34f), new(14f, 1f, -30f), 66f),
            (new(-50f, 50f, -80f), new(0f, 0f, 0f), 52f),
            (new(0f, 120f, -2f), new(0f, 0f, 0f), 62f),
        ],
    };

    [Listed(Order = 6)]
    private static readonly Journey Way = new(AllStaticMemberVariable.SCENE_GIRL_QZ_VOXEL, 4, "Cube land", "Everything here is made of cubes", Map);

    [Scene(AllStaticMemberVariable.SCENE_GIRL_QZ_VOXEL)]
    public static IEnumerable<float> Build(Scene scene) => Map.Build(scene);

    /// <summary>Y is the height of the cube's lower side.</summary>
    internal static void Cube(Model m, Color color, float x, float y, float z, float size = CubeMetres, bool isSolid = true)
    {
        // The shade follows from the position, so neighbours differ: one cube of 2 m further along
        // x raises the number by 62.
        m.Post(color.Vary((int)((x * 31f) + (y * 57f) + (z * 17f)), 0.045f), x, y, z, size, size, size, size * 0.035f);
        if (isSolid)
        {
            m.SolidPost(new Vector3(x, y, z), size, size, size);
        }
    }

    private static Model Floor()
    {
        var m = new Model();
        for (int i = -SquaresToEdge; i <= SquaresToEdge; i++)
        {
            for (int k = -SquaresToEdge; k <= SquaresToEdge; k++)
            {
                // Counts squares from the middle in the larger direction, so equal values form a
                // square ring. Rings 9 and 10 are a path that begins 17 m out, where the building
                // ground's radius ends. Beyond them, columns -1 to 1 make a path 6 m wide to the
                // north and south edges.
                int away = Math.Max(Math.Abs(i), Math.Abs(k));
                bool isPath = away is 9 or 10 || (away > 10 && Math.Abs(i) <= 1);
                var color = isPath ? Palette.Sand : (i + k) % 2 == 0 ? Grass : Grass.Shade(0.965f);
                // The sheets lie 0.03 above the land so that the two don't flicker, and are 0.03
                // narrower than their square, which leaves a thin joint.
                m.Paint(color.Vary((i * 53) + k, 0.02f), Finish.Airy)
                    .Sheet(new Vector3((i * CubeMetres) - 0.985f, 0.03f, (k * CubeMetres) - 0.985f), Vector3.UnitZ * 1.97f, Vector3.UnitX * 1.97f);
            }
        }

        return m;
    }

    /// <summary>
    /// The stair is drawn on the +Z side, so the half turn makes it face the middle of the map,
    /// with its foot at z 32 - 18.7 = 13.3.
    /// </summary>
    private static Model Castle() => new Model().Put(CubeCastle.Draw(), new Vector3(0f, 0f, 32f), 180f);

    private static Model Scenery()
    {
        var m = new Model();
        for (int i = 0; i < 34; i++)
        {
            // Rounding before the doubling puts plants on even metres. The offset of 70 exceeds
            // the 34 tries, so x and z draw on different numbers.
            var (x, z) = (MathF.Round((Palette.Chance(i) - 0.5f) * 40f) * CubeMetres, MathF.Round((Palette.Chance(i + 70) - 0.5f) * 40f) * CubeMetres);
            bool isEdge = MathF.Max(MathF.Abs(x), MathF.Abs(z)) is > 27f and < 43f;
            // Keeps the middle strip free for the path and the castle, and 10 m around the pond.
            // Tries that fall elsewhere are dropped, so fewer than 34 plants appear.
            if (isEdge && MathF.Abs(x) > 13f && Vector2.Distance(new(x, z), new(-28f, -24f)) > 10f)
            {
                Plant(m, x, z, i);
            }
        }

        Pond(m, -28f, -24f);
        for (int i = 0; i < 4; i++)
        {
            Sheep(m, new Vector3(22f + (i % 2 * 4f), 0f, -20f + (i * 4.2f)), i * 70f);
        }

        return m;
    }

    private static void Plant(Model m, float x, float z, int number)
    {
        if (number % 4 == 3)
        {
            Cube(m, Rock, x, 0f, z, 1.4f);
            Cube(m, Rock.Shade(1.05f), x + 0.8f, 0f, z + 0.7f, 0.8f);
            return;
        }

        // The same remainder sets colour and height: 0 gives blossom on a trunk of 2, 1 leaves on
        // 3, and 2 light leaves on 4.
        var leaves = number % 3 == 0 ? Palette.Blossom : number % 3 == 1 ? Palette.Leaf : Palette.LeafLight;
        int height = 2 + (number % 3);
        for (int i = 0; i < height; i++)
        {
            Cube(m, Palette.Bark, x, i, z, 1f);
        }

        for (int i = 0; i < 27; i++)
        {
            // Splits i into a cell of a 3 by 3 by 3 crown, with b as the layer: 13 becomes (0, 1,
            // 0), the very middle. Layers keep a cross of five cells, and the lowest may also get
            // corners.
            var (a, b, c) = ((i % 3) - 1, i / 3 % 3, (i / 9) - 1);
            if (Math.Abs(a) + Math.Abs(c) < 2 || (b == 0 && Palette.Chance(i + number) > 0.5f))
            {
                // Not solid, so just the trunk stops a player.
                Cube(m, leaves, x + (a * 1.2f), height + (b * 1.2f), z + (c * 1.2f), 1.2f, isSolid: false);
            }
        }
    }

    private static void Pond(Model m, float x, float z)
    {
        for (int i = -3; i <= 3; i++)
        {
            for (int k = -2; k <= 2; k++)
            {
                bool isRim = Math.Abs(i) == 3 || Math.Abs(k) == 2;
                if (isRim)
                {
                    Cube(m, Palette.Sand, x + (i * 1.4f), 0f, z + (k * 1.4f), 1.4f * 0.4f);
                    m.Post(Palette.Sand.Vary(i + k), x + (i * 1.4f), 0f, z + (k * 1.4f), 1.4f, 0.4f, 1.4f, 0.05f);
                    continue;
                }

                m.Post(Water.Vary((i * 7) + k, 0.05f), x + (i * 1.4f), 0f, z + (k * 1.4f), 1.38f, 0.28f, 1.38f, 0.04f);
                // The solid part is 1.4 wide against the drawn 1.38, so it closes the joints
                // between the water blocks.
                m.SolidPost(new Vector3(x + (i * 1.4f), 0f, z + (k * 1.4f)), 1.4f, 0.28f, 1.4f);
            }
        }
    }

    private static void Sheep(Model m, Vector3 at, float yaw)
    {
        // Drawn in a model of its own so that Put can turn body, head and legs together.
        var sheep = new Model();
        sheep.Post(Palette.White, 0f, 0.45f, 0f, 0.8f, 0.7f, 1.1f, 0.06f);
        sheep.Post(Palette.Rose, 0f, 0.75f, 0.68f, 0.46f, 0.46f, 0.36f, 0.04f);
        sheep.Post(Palette.White, 0f, 1.1f, 0.62f, 0.54f, 0.18f, 0.36f, 0.04f);
        foreach (float x in (ReadOnlySpan<float>)[-0.26f, 0.26f])
        {
            sheep.Post(Palette.Bark, x, 0f, 0.35f, 0.2f, 0.46f, 0.2f, 0.02f);
            sheep.Post(Palette.Bark, x, 0f, -0.35f, 0.2f, 0.46f, 0.2f, 0.02f);
            sheep.Post(Palette.Navy, x * 0.5f, 0.98f, 0.865f, 0.08f, 0.1f, 0.02f);
        }

        sheep.SolidPost(Vector3.Zero, 0.9f, 1.1f, 1.3f);
        m.Put(sheep, at, yaw);
    }

    private static Model Rim()
    {
        var m = new Model();
        const float RimCubeMetres = 6f;
        for (int i = -14; i <= 14; i++)
        {
            for (int k = -14; k <= 14; k++)
            {
                // Cells up to 7 give at most 42 and are left out. Cell 8 gives 48, and its cube
                // reaches inwards to 45, the border.
                float away = MathF.Max(MathF.Abs(i), MathF.Abs(k)) * RimCubeMetres;
                if (away < 47f)
                {
                    continue;
                }

                float hills = 0.5f + (0.5f * MathF.Sin((i * 0.7f) + 1f) * MathF.Cos(k * 0.6f));
                // The hills value lies between 0 and 1, and the factor grows with distance: at 48
                // m it adds nothing, as 0.64 is cut to 0, while at 84 m it adds up to 6. Chance
                // may add one more.
                int height = 1 + (int)(hills * (away - 44f) * 0.16f) + (Palette.Chance((i * 31) + k) > 0.8f ? 1 : 0);
                var color = height > 6 ? Palette.White : height > 4 ? Rock : Grass;
                // Starts at -2, and its top at height * 2 - 0.6 is where the coloured cap below
                // begins.
                m.Paint(Soil.Vary((i * 17) + k, 0.05f), Finish.Airy).Post(new Vector3(i * RimCubeMetres, -2f, k * RimCubeMetres), RimCubeMetres, (height * 2f) + 1.4f, RimCubeMetres);
                m.Paint(color.Vary((i * 13) + k, 0.04f), Finish.Airy).Post(new Vector3(i * RimCubeMetres, (height * 2f) - 0.6f, k * RimCubeMetres), RimCubeMetres, 0.8f, RimCubeMetres, 0.1f);
            }
        }

        // Half a metre below the foot of the cubes, so it continues the ground beyond them without
        // cutting through.
        m.Paint(Grass, Finish.Airy).Floor(-320f, -320f, 320f, 320f, -2.5f, 80f);
        return m;
    }
}
