/*
 * Copies the play counters from the player already loaded with the request into a record whose
 * computed properties turn them into sentences, so no query is needed.
 */
namespace Kobura.Server.Web.Actions;

/// <summary>The player's days of play and spins of the wheel. Reply: <see cref="PlayData"/> as JSON.</summary>
[ReadsOnly]
public sealed class GetIData : WebAction
{
    public override Task<string> Run(Ask ask)
    {
        var (player, now) = (ask.Player, DateTime.UtcNow);
        // Days turn at midnight UTC, not at the player's local midnight: at 21:30 UTC this gives 2
        // h 30 min.
        var left = now.Date.AddDays(1) - now;
        return Task.FromResult(Reply.Record(new PlayData(player.Spins, player.PlayStreak, player.PlayStreakRecord, player.DaysPlayed)
        {
            NextSpinsIn = $"Next spin in {left.Hours} h {left.Minutes} min",
        }));
    }

    private sealed record PlayData(int SpinsLeft, int RawPlayStreak, int RawPlayStreakRecord, int RawTotal)
    {
        public string Spins => $"Spins: {SpinsLeft}";

        public string PlayStreak => $"Play streak: {Days(RawPlayStreak)}";

        public string PlayStreakRecord => $"Record: {Days(RawPlayStreakRecord)}";

        public string TotalTimesPlayed => $"Played on {Days(RawTotal)}";

        public required string NextSpinsIn { get; init; }

        /// <summary>
        /// Just 1 takes the singular, so a new player reads "0 days".
        /// </summary>
        private static string Days(int count) => count == 1 ? "1 day" : $"{count} days";
    }
}
