/*
 * Fills two building scenes of one game and reports how much longer the median frame takes than in
 * the same scene when empty. The land gets its cubes as one text, and the time until they're drawn
 * is measured as well; the meadow gets its things one by one in a grid. MedianFrameMilliseconds
 * serves both, and must run before the filling and again after it. The folder has a new name in
 * each run and is deleted once the game is disposed.
 */
using System.Diagnostics;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Player;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Stage;

namespace Kobura.Bench.Topics;

/// <summary>Measures the frames of a full land of cubes, and of a meadow with hundreds of things.</summary>
internal sealed class Built : ITopic
{
    private const int Frames = 60, Things = 600;

    public IEnumerable<Row> Measure()
    {
        string folder = Path.Combine(Path.GetTempPath(), "kobura-bench-" + Guid.NewGuid());
        using (var game = new PlayedGame(folder))
        {
            var world = game.World;
            world.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ_VOXEL);
            game.Play(5f);
            var ground = world.First<CubeGround>()!;
            double empty = MedianFrameMilliseconds(game);

            // A land with many gaps, so that its cubes show many sides.
            var cubes = Enumerable.Range(0, CubeGrid.SideCubes * CubeGrid.SideCubes * CubeGrid.HeightCubes).Where(static n => CubeGrid.PlaceOf(n) is var (x, y, z) && (x + y + z) % 9 != 0);
            // The byte of a cube runs from 1 to 24 and then repeats: n = 23 gives 24, n = 24 gives
            // 1.
            string text = CubeText.Write(cubes.Take(CubeGrid.MostCubes).Select(static n => new DocumentEntry(n, 0, [(byte)(1 + (n % 24))])));
            long began = Stopwatch.GetTimestamp();
            ground.Load(text);
            // Each round plays two frames, so the measured time is only exact to about that.
            Patience.Until(() => ground.IsDrawn, () => game.Play(0.05f));

            yield return new Row($"Until {ground.Cubes.Count} cubes are there", Stopwatch.GetElapsedTime(began).TotalSeconds, "s", 5d);
            yield return new Row("A frame with them, more than of the empty land", MedianFrameMilliseconds(game) - empty, "ms", 10d);

            world.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY);
            game.Play(5f);
            var meadow = world.First<BuildingGround>()!;
            Avatar.Own(world)!.Transform.Position = new Vector3(0f, 0.1f, -40f);
            game.Play(1f);
            empty = MedianFrameMilliseconds(game);
            for (int i = 0; i < Things; i++)
            {
                // Makes 20 rows of 30, with each of the first 60 kinds used ten times. Number 31
                // is in column 1 and row 1, at x = -36.4, z = -32.4. The rows begin at z = -36,
                // just beyond the avatar at -40.
                meadow.Place(ThingKind.All[i % 60], new Vector3(((i % 30) - 15f) * 2.6f, 0f, ((i / 30) - 10f) * 3.6f), Quaternion.Identity);
            }

            game.Play(8f);
            yield return new Row($"A frame with {Things} things, more than of the empty meadow", MedianFrameMilliseconds(game) - empty, "ms");
        }

        Directory.Delete(folder, recursive: true);
    }

    private static double MedianFrameMilliseconds(PlayedGame game)
    {
        game.Play(1f);
        double[] all = new double[Frames];
        for (int i = 0; i < Frames; i++)
        {
            long began = Stopwatch.GetTimestamp();
            // Shorter than one step, so it plays exactly one frame.
            game.Play(0.001f);
            all[i] = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        }

        Array.Sort(all);
        return all[Frames / 2];
    }
}
