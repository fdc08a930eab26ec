/*
 * Reads the staged scenes from the table "scenes" on first use and hands them out by number. A
 * block is one scene: its name is the number, "lens" lines are camera waypoints and "person" lines
 * are people. An optional "wing" gives the origin to which the other positions are relative.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Mysteries;

internal static class QVR_MovieLikeSceneCollection
{
    private const int LastSceneNumber = 4;

    // A lower camera would look at people from below.
    private const float LeastCameraHeightMetres = 1.05f;

    private static readonly Lazy<Dictionary<int, MovieNPCs>> All = new(static () => Read(TextTable.Read("scenes", "mysteries")));

    /// <summary>
    /// An unknown number, such as the -1 for no scene, gives scene 4, so the table must contain
    /// that one.
    /// </summary>
    public static MovieNPCs Get(int number) => All.Value.GetValueOrDefault(number) ?? All.Value[LastSceneNumber];

    private static Dictionary<int, MovieNPCs> Read(TextTable table)
    {
        var scenes = new Dictionary<int, MovieNPCs>();
        foreach (var block in table.Blocks)
        {
            // Only exactly two numbers make a wing. With a wing at "10 5", a person at "1 2"
            // stands at (11, 0, 7); without one the origin is zero.
            Vector3? wing = Numbers(block["wing"]) is [var x, var z] ? new Vector3(x, 0f, z) : null;
            var from = wing ?? default;
            scenes[int.Parse(block.Name, CultureInfo.InvariantCulture)] = new MovieNPCs(
                [
                    .. block.All("lens").Select(static l => Numbers(l))
                        .Select(n => (from + new Vector3(n[0], MathF.Max(LeastCameraHeightMetres, n[1]), n[2]), from + new Vector3(n[3], n[4], n[5]))),
                ],
                [.. block.All("person").Select(l => Person(l, from))])
            {
                Wing = wing,
            };
        }

        return scenes;
    }

    private static MovieNPC Person(string line, Vector3 from)
    {
        // Cells are key, place with turn, movement, flows, held thing, walk and pose; the first
        // two are required. "Mei_Arata | 1 2 90 | 12 1.5 mirrored | HEAD_NOD_00 2" stands at (1,
        // 0, 2), turned by 90 degrees, plays movement 12 mirrored at speed 1.5 and nods after 2
        // seconds. The second word of the movement is parsed as its speed, so "mirrored" can only
        // follow a speed.
        string[] cells = line.Split('|', StringSplitOptions.TrimEntries), asset = Cell(2).Split(' ');
        float[] place = Numbers(cells[1]), walk = Numbers(Cell(5));
        return new MovieNPC(cells[0], from + new Vector3(place[0], 0f, place[1]), place[2])
        {
            assetID = asset[0],
            speed = asset.Length > 1 ? float.Parse(asset[1], CultureInfo.InvariantCulture) : 1f,
            isMirrored = asset.Contains("mirrored"),
            listCustomFlows =
            [
                .. Cell(3).Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(static f => f.Split(' '))
                    .Select(static f => new CustomFlowContainer(
                        Enum.Parse<QVR_AnimatorManager.AnimationCustomFlow>(f[0]), float.Parse(f[1], CultureInfo.InvariantCulture),
                        f.Length > 2 ? float.Parse(f[2], CultureInfo.InvariantCulture) : 1f)),
            ],
            resourceLoad = Cell(4),
            pointB = walk.Length > 0 ? from + new Vector3(walk[0], 0f, walk[1]) : null,
            speedMove = walk.Length > 0 ? walk[2] : 1f,
            pose = Cell(6),
        };

        // Cells missing at the end read as empty, so short lines are allowed.
        string Cell(int i) => i < cells.Length ? cells[i] : "";
    }

    private static float[] Numbers(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static n => float.Parse(n, CultureInfo.InvariantCulture))];
}
