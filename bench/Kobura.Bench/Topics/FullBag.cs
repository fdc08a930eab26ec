/*
 * Opens the bag screen against a stand-alone FullServer that answers from memory, so no network
 * time enters the rows. Open waits until the board is shown and paints it once; Measure calls it a
 * first time unmeasured and then times the second. The screen of the second call stays open for
 * the dragging.
 */
using System.Diagnostics;
using System.Numerics;
using System.Text;
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Protocol.Bag;
using Kobura.Stage;

namespace Kobura.Bench.Topics;

/// <summary>Measures how long the largest bag takes to open when it is full, and how much dragging a thing in it delays a frame.</summary>
internal sealed class FullBag : ITopic
{
    private const int Rows = 27;

    public IEnumerable<Row> Measure()
    {
        string data = Path.Combine(Path.GetTempPath(), "kobura-bench-" + Guid.NewGuid());
        using var game = new GameComposition(data);
        var world = game.World;
        GameState.Reset(world, GameState.Storage, new FullServer());
        GameState.ServerAddress = "http://127.0.0.1";
        // This first opening bears the costs that come only once, which keeps them out of the
        // timed one.
        Open(world).Close();
        world.Run(0.2f);

        long began = Stopwatch.GetTimestamp();
        var screen = Open(world);
        yield return new Row($"Open a bag of {Rows * BagRules.Columns} things", Stopwatch.GetElapsedTime(began).TotalMilliseconds, "ms", 100d);

        var board = screen.Root.Find("board")!.Area;
        var at = new Vector2(board.Right - 40f, board.Y + 100f);
        // The pointer is pressed 40 left of the board's right edge and 100 below its top, and is
        // never released, so the thing stays in hand during the whole loop.
        world.Interface.MovePointer(at);
        world.Interface.PressPointer();
        double longest = 0d;
        for (int i = 0; i < 240; i++)
        {
            // The step comes before the clock is read, so only the pointer's move and the painting
            // count.
            world.Step(1f / 60f);
            began = Stopwatch.GetTimestamp();
            // The minus binds before %, so x runs from 0 down to -199 and starts again: frame 205
            // gives (-5, 205).
            world.Interface.MovePointer(at + new Vector2(-i % 200, i % 330));
            world.Interface.Paint();
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(began).TotalMilliseconds);
        }

        yield return new Row("The most that carrying a thing adds to a frame", longest, "ms", 20d);
    }

    private static Screen Open(World world)
    {
        var screen = world.Interface.Open("bag")!;
        world.RunUntil(() => screen.Root.Find("board") is { IsShown: true }, 5f, 1f / 60f);
        world.Interface.Paint();
        return screen;
    }

    private sealed class FullServer : IWebRequests
    {
        /// <summary>
        /// Serialized once for all replies. The entries fill rows times columns without a gap;
        /// entry 10 has the id 11, the name Rings/5 and a roll that begins with 1.
        /// </summary>
        private static readonly string Bag = JsonSerializer.Serialize(new BagState(
            1, Rows, 0, [.. Enumerable.Range(0, Rows * BagRules.Columns)
                .Select(static i => new BagEntry(i + 1, $"Rings/{(i % 6) + 1}", BagPlace.Bag, i, new GearRoll(i % 9, 0, 0, 0, 0, 0, 0)))]));

        /// <summary>
        /// The address and the timeout play no part. A request without a "func" field makes First
        /// throw.
        /// </summary>
        public Task<WebReply> Post(string address, IEnumerable<KeyValuePair<string, string>> fields, float timeoutSeconds = 20f) =>
            Task.FromResult(new WebReply(true, Encoding.UTF8.GetBytes(fields.First(static f => f.Key == "func").Value == "loadInventory" ? Bag : """{"userName":"Mika"}""")));
    }
}
