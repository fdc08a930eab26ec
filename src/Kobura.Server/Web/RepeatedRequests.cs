/*
 * Keeps the running or finished task of each numbered request in memory, so that a retry awaits
 * the same task instead of acting again. Requests without a number run directly, and failed ones
 * are forgotten.
 */
using Kobura.Protocol;
using Microsoft.Extensions.Caching.Memory;

namespace Kobura.Server.Web;

/// <summary>Answers repeated requests with the first answer, which may have been lost.</summary>
public sealed class RepeatedRequests : IDisposable
{
    private static readonly TimeSpan AnswerLifetime = TimeSpan.FromMinutes(5);

    private readonly MemoryCache _answers = new(new MemoryCacheOptions());

    public Task<string> Once(long player, Ask ask, Func<Task<string>> act)
    {
        string number = ask.Optional(TryAgain.RequestField, 40);
        if (number.Length == 0)
        {
            return act();
        }

        // The player and the action belong to the key, so equal numbers from two players don't
        // meet.
        var request = (player, ask.Func, number);
        Lazy<Task<string>>? answer;
        lock (_answers)
        {
            if (!_answers.TryGetValue(request, out answer))
            {
                // Only the Lazy is made under the lock. The action starts at Value, after the
                // lock, so a slow one doesn't hold up other players, and of two simultaneous
                // requests just one runs it.
                _answers.Set(request, answer = new(Run), AnswerLifetime);
            }
        }

        return answer!.Value;

        async Task<string> Run()
        {
            try
            {
                return await act();
            }
            catch
            {
                // A failed request has changed nothing, so a retry may run again.
                _answers.Remove(request);
                throw;
            }
        }
    }

    public void Dispose() => _answers.Dispose();
}
