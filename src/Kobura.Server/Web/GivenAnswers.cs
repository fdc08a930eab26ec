using Kobura.Protocol;
using Kobura.Server.Pacing;
using Microsoft.Extensions.Caching.Memory;

namespace Kobura.Server.Web;

/// <summary>Remembers for some minutes what players were answered, as an answer can be lost on its way.</summary>
public sealed class GivenAnswers(Pace pace) : IDisposable
{
    /// <summary>Remembered for each player in that time, more than anybody buys, writes and puts into the bag.</summary>
    private const int Most = 150;

    private static readonly TimeSpan Kept = TimeSpan.FromMinutes(5);

    private readonly MemoryCache _all = new(new MemoryCacheOptions());

    /// <summary>
    /// Does what is asked and gives the answer; if the same request of this player was answered before, that answer alone. Call it in the turn for the player's
    /// changes, so that the second one waits for the first.
    /// </summary>
    public async Task<string> Once(long player, Ask ask, Func<Task<string>> act)
    {
        string number = ask.Optional(Unheard.Request, 40);
        if (number.Length == 0)
        {
            return await act().ConfigureAwait(false);
        }

        var request = (player, ask.Func, number);
        if (!_all.TryGetValue(request, out string? answer))
        {
            answer = await act().ConfigureAwait(false);
            if (pace.Allows($"answers to {player}", Most, Most, Kept))
            {
                _all.Set(request, answer, Kept);
            }
        }

        return answer!;
    }

    public void Dispose() => _all.Dispose();
}
