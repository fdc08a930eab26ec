/*
 * Looks for flaws in the finished meshes of outfits and hair styles, without drawing anything.
 * Each model is spawned from the catalogue and its building is finished first; after that the
 * meshes are only read, so outfits can be checked in parallel. Hit shoots a ray at a mesh and
 * tells what it meets first, and FaultOf uses it to find holes, missing hair and bare skin. Hair
 * styles are checked by the size of their meshes, their normals and a single ray at the back of
 * the head.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Customization.People;

public sealed class ModelsTests
{
    /// <summary>
    /// These numbers are places in the list of a mesh's parts, and this one also picks the cloth
    /// among the materials. They have to follow the order in which the body is built.
    /// </summary>
    private const int CostumePart = 0;
    private const int SkinPart = 1;
    private const int ScalpPart = 2;

    private static readonly Catalogue Everything = GameComposition.Catalogue();

    [Fact]
    public void Every_outfit_is_whole_and_opaque_and_shows_skin_only_at_head_neck_and_hands()
    {
        using var world = new World(Everything, log: new Log { Write = static line => Assert.Fail(line) });

        // Outfits with QEV_ in their names aren't part of the game: other tests may have fetched them from a server.
        string[] outfits = [.. Everything.TemplateNames.Where(static n => n.StartsWith("uniforms/", StringComparison.Ordinal) && !n.Contains("/QEV_"))];
        // Checks that wardrobe and templates name the same outfits. The right side is not sorted
        // here, so the test also relies on the catalogue giving its names in ordinal order.
        Assert.Equal(Wearables.All.Where(static w => w.type == "UNIFORM").Select(static w => w.textureLink).Distinct().Order(StringComparer.Ordinal), outfits);
        var people = outfits.Select(o => world.Spawn(o).Get<Person>()!).ToArray();
        foreach (var person in people)
        {
            person.Finish();
        }

        // Filled from several threads at once. Each person adds one text, and an empty one means
        // that nothing was found.
        var faults = new System.Collections.Concurrent.ConcurrentBag<string>();
        Parallel.ForEach(people.Zip(outfits), pair => faults.Add(FaultOf(pair.First, pair.Second)));
        Assert.True(faults.All(static f => f.Length == 0), string.Join('\n', faults));
    }

    [Fact]
    public void Every_hair_style_builds_and_covers_the_back_of_the_head()
    {
        using var game = new GameFixture(Everything, hasBodies: true);
        var world = game.World;
        world.Log.Write = static line => Assert.Fail(line);
        string[] styles = [.. Everything.TemplateNames.Where(n => n.StartsWith("hairstyles/", StringComparison.Ordinal))];
        Assert.NotEmpty(styles);
        var hair = styles.Select(s => world.Spawn(s)).ToArray();
        world.Get<PeopleWorkshop>().Finish();
        Assert.True(world.RunUntil(() => hair.All(h => h.Get<MeshRenderer>()?.Mesh is not null)));
        foreach (var style in hair)
        {
            var mesh = style.Get<MeshRenderer>()!.Mesh!;
            Assert.DoesNotContain(mesh.Normals, n => float.IsNaN(n.X) || MathF.Abs(n.Length() - 1f) > 0.01f);
            Assert.True(mesh.Indices.Length / 3 is > 100 and <= 4200, $"{style.Template} has {mesh.Indices.Length / 3} triangles");
            if (!style.Template!.Contains("PONY", StringComparison.Ordinal))
            {
                // The ray starts 2 m behind the head and runs forward. It has to meet the outer
                // side of the hair, so both a gap and a surface turned inside out fail. Styles
                // with PONY in their names are exempt.
                Assert.True(Hit(mesh, new Vector3(0.02f, 0.25f, -2f), Vector3.UnitZ) is { Front: true });
            }
        }
    }

    private static string FaultOf(Person person, string name)
    {
        var mesh = person.Body.CoarserMeshes[0];
        for (int i = 0; i < mesh.Positions.Length; i++)
        {
            // Each corner has four weights in a row. Their sum has to be 1, or the corner would
            // move by too much or too little with its bones.
            float sum = mesh.BoneWeights![i * 4] + mesh.BoneWeights[(i * 4) + 1] + mesh.BoneWeights[(i * 4) + 2] + mesh.BoneWeights[(i * 4) + 3];
            if (MathF.Abs(sum - 1f) > 0.001f || float.IsNaN(mesh.Normals[i].X))
            {
                return $"{name}: corner {i} has weights of {sum} and the normal {mesh.Normals[i]}";
            }
        }

        // Six rays from behind, from 1.03 to 1.28 m. A ray that meets nothing gives null, which
        // differs from the scalp's number and so counts as missing hair.
        for (float height = 1.03f; height < 1.3f; height += 0.05f)
        {
            if (Hit(mesh, new Vector3(0.01f, height, -2f), Vector3.UnitZ)?.Part != ScalpPart)
            {
                return $"{name}: no hair behind the neck at {height:0.00}";
            }
        }

        var cloth = person.Body.Materials[CostumePart].Texture!.Picture!;
        // A fixed seed gives each outfit the same rays in each run, so a failure can be repeated.
        var random = new Random(4);
        // Limits depend on the rays that hit something. The division is in whole numbers: of 180
        // rays, 180 / 50 = 3 may meet a colour like skin, and the fourth is a failure.
        var (holes, bare, rays) = (0, 0, 0);
        for (int i = 0; i < 400; i++)
        {
            float around = (float)random.NextDouble() * MathF.Tau;
            var at = new Vector3((float)random.NextDouble() * 0.5f - 0.25f, 0.02f + ((float)random.NextDouble() * 0.9f), (float)random.NextDouble() * 0.2f - 0.1f);
            // Starts 3 m from the body's axis, from 0.6 m below to 1 m above the target, so rays
            // come from all around and also from steep angles.
            var from = new Vector3(MathF.Sin(around) * 3f, at.Y + ((float)random.NextDouble() * 1.6f) - 0.6f, MathF.Cos(around) * 3f);
            if (Hit(mesh, from, Vector3.Normalize(at - from)) is not { } hit)
            {
                continue;
            }

            rays++;
            holes += hit.Front ? 0 : 1;
            // Taking the size of X without its sign mirrors one side onto the other, so a single
            // ball of 9 cm covers both hands.
            bool hand = Vector3.Distance(hit.Place with { X = MathF.Abs(hit.Place.X) }, new Vector3(0.285f, 0.60f, 0.01f)) < 0.09f;
            if (hit.Part == SkinPart && hit.Place.Y < 0.95f && !hand)
            {
                return $"{name}: skin at {hit.Place}";
            }

            // Catches skin that is painted into the cloth's texture, where the number of the part
            // gives no hint.
            if (hit.Part == CostumePart && IsSkin(cloth[(int)(hit.Coord.X * cloth.Width), (int)(hit.Coord.Y * cloth.Height)]))
            {
                bare++;
            }
        }

        // The inside of a collar's fold may show by a millimetre, but several rays would meet a real hole.
        return holes > 1 || bare > rays / 50 ? $"{name}: of {rays} rays {holes} look inside and {bare} meet the colour of skin" : "";
    }

    private static bool IsSkin(Color color) =>
        color.ToHsv() is { Hue: > 14f and < 32f, Saturation: > 0.15f and < 0.62f, Value: > 0.5f };

    /// <summary>
    /// Tests each triangle of the first three parts and keeps the nearest hit, or returns null if
    /// there is none. The way has to have a length of 1, or the distance is not in the mesh's
    /// units.
    /// </summary>
    private static (bool Front, int Part, Vector3 Place, Vector2 Coord)? Hit(Mesh mesh, Vector3 from, Vector3 way)
    {
        (bool, int, Vector3, Vector2)? found = null;
        float nearest = float.MaxValue;
        for (int part = 0; part < mesh.Parts.Count && part <= ScalpPart; part++)
        {
            for (int i = mesh.Parts[part].Start; i < mesh.Parts[part].Start + mesh.Parts[part].Count; i += 3)
            {
                var (a, b, c) = (mesh.Indices[i], mesh.Indices[i + 1], mesh.Indices[i + 2]);
                var (ab, ac) = (mesh.Positions[b] - mesh.Positions[a], mesh.Positions[c] - mesh.Positions[a]);
                var p = Vector3.Cross(way, ac);
                float area = Vector3.Dot(ab, p);
                // The ray runs along the triangle's plane or the triangle has no area. Dividing by
                // this value would give useless numbers.
                if (MathF.Abs(area) < 1e-12f)
                {
                    continue;
                }

                var t = from - mesh.Positions[a];
                float u = Vector3.Dot(t, p) / area;
                var q = Vector3.Cross(t, ab);
                float v = Vector3.Dot(way, q) / area;
                float distance = Vector3.Dot(ac, q) / area;
                // The values u and v are the shares of corners b and c. Together with the rest for
                // a they have to lie between 0 and 1 for the point to be inside the triangle, and
                // a positive distance keeps out what lies behind the start.
                if (u >= 0f && v >= 0f && u + v <= 1f && distance > 0f && distance < nearest)
                {
                    nearest = distance;
                    var coord = mesh.TexCoords![a] + ((mesh.TexCoords[b] - mesh.TexCoords[a]) * u) + ((mesh.TexCoords[c] - mesh.TexCoords[a]) * v);
                    // The side is the front if the triangle's normal, given by the order of its
                    // corners, points against the ray.
                    found = (Vector3.Dot(Vector3.Cross(ab, ac), way) < 0f, part, from + (way * distance), coord);
                }
            }
        }

        return found;
    }
}
