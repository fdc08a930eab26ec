/*
 * Measures two separate things. Replay plays battles to their end to get their logs, and then
 * times only the replaying of those logs. After that, Measure starts a game, swaps its web
 * requests for a FullServer that answers from memory, opens the shop and scrolls the collection
 * for 20 seconds while a FrameWatch looks for the longest frame.
 */
using System.Diagnostics;
using System.Text;
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game.Cards;
using Kobura.Protocol.Cards;
using Kobura.Stage;

namespace Kobura.Bench.Topics;

/// <summary>Measures how long the server needs to replay a battle, and the frames while a full collection of cards scrolls.</summary>
internal sealed class CardGame : ITopic
{
    public IEnumerable<Row> Measure()
    {
        yield return new Row("Play a battle again", Replay(), "ms", 1d);

        string data = Path.Combine(Path.GetTempPath(), "kobura-bench-" + Guid.NewGuid());
        using var game = new PlayedGame(data);
        // Comes after the constructor of PlayedGame, which has set the address of its own server.
        // FullServer ignores the address of a request.
        GameState.Reset(game.World, GameState.Storage, new FullServer());
        GameState.ServerAddress = "http://127.0.0.1";
        TCG_Manager.Instance.OnClick_ShowCanvas();
        game.Play(1f);
        game.World.Interface.Click("cards-Shop");
        game.Play(1f);
        var list = game.World.Interface.Find<ScrollList>("collection")!;
        var clock = Stopwatch.StartNew();
        // The condition also does the scrolling: FrameWatch calls it once in each frame, within
        // the measured time, so the list moves on by 2 per frame.
        double longest = new FrameWatch(game.Window).Until(() =>
        {
            list.Offset += 2f;
            return clock.Elapsed.TotalSeconds > 20d;
        });
        yield return new Row("The most that a frame of the scrolling collection adds", longest, "ms", 20d);
    }

    private static double Replay()
    {
        const int Battles = 2000;
        // Seeds run from 0 to 1999, and the other deck takes the negated seed, so each run deals
        // from the same seeds.
        var deals = Enumerable.Range(0, Battles)
            .Select(static seed =>
                new TCG_JSONDeal { seed = seed, deckMine = CardOpponent.All[4].Deal(new Dice(seed)), jsonTCGCards = CardOpponent.All[5].Deal(new Dice(-seed)) })
            .ToList();
        // ConvertAll works at once, so all battles are over before the clock starts.
        var logs = deals.ConvertAll(static deal =>
        {
            var battle = new ComputerBattle(deal);
            for (int card = 0; !battle.IsOver;)
            {
                // On my turn, the next card number goes to the first free slot, and First throws
                // if there's none. The number doesn't advance on the opponent's turn.
                _ = battle.IsMyTurn ? battle.Play(card++, Enumerable.Range(1, CardBoard.Slots).First(s => battle.Board[s] is null)) : battle.Answer();
            }

            return battle.gameLog;
        });
        long began = Stopwatch.GetTimestamp();
        for (int i = 0; i < Battles; i++)
        {
            ComputerBattle.Replay(deals[i], logs[i]);
        }

        return Stopwatch.GetElapsedTime(began).TotalMilliseconds / Battles;
    }

    private sealed class FullServer : IWebRequests
    {
        public Task<WebReply> Post(string address, IEnumerable<KeyValuePair<string, string>> fields, float timeoutSeconds = 20f)
        {
            var form = fields.ToDictionary(static f => f.Key, static f => f.Value);
            // Functions without a case of their own get the reply with the user name.
            string reply = form["func"] switch
            {
                "loadAllCards" => JsonSerializer.Serialize(Page(int.Parse(form["page"]), int.Parse(form["limit"]))),
                "loadMyDeck" => JsonSerializer.Serialize(Page(1, CardBoard.HandSize)),
                "checkForMePVP" => "OK_PVP_NOT_FOUND††1†1",
                _ => """{"userName":"Mika"}""",
            };
            return Task.FromResult(new WebReply(true, Encoding.UTF8.GetBytes(reply)));
        }

        /// <summary>
        /// Pages count from 1, and the number of pages is rounded up. With 45 designs and a limit
        /// of 20, there are 64 / 20 = 3 pages, and the third skips 40 and holds 5.
        /// </summary>
        private static TCG_JSONCards Page(int page, int limit) => new()
        {
            jsonTCGCards = [.. CardDesign.All.Skip((page - 1) * limit).Take(limit).Select(static c => c.ToCard() with { card_count = 1 })],
            totalElements = CardDesign.All.Count,
            totalPages = (CardDesign.All.Count + limit - 1) / limit,
        };
    }
}
