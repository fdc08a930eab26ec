using System.Security.Cryptography;
using System.Text;
using Kobura.Protocol.Accounts;
using Kobura.Server.Pacing;

namespace Kobura.Server.Web;

/// <summary>Asks the game that sent a request for an <see cref="Effort"/>.</summary>
public sealed class Efforts(Pace pace, TimeProvider time)
{
    private static readonly TimeSpan Valid = TimeSpan.FromMinutes(10);

    private static readonly byte[] Secret = RandomNumberGenerator.GetBytes(32);

    // What the request brings an answer to.
    private string? _made;

    /// <summary>Refuses a request whose game hasn't made one for it yet. One is enough for all that the request needs.</summary>
    /// <param name="message">For players whose game can't.</param>
    /// <param name="times">How many times as long as usual it has to take.</param>
    public void Expect(Ask ask, string message, int times = 1)
    {
        long now = time.GetUtcNow().Ticks / Valid.Ticks;
        string answer = ask.Optional(Effort.Field);
        _made ??= answer.Length == 0 ? null : Array.Find([Task(ask, now), Task(ask, now - 1)], task => IsNew(task, answer));
        if (_made is null || !Effort.IsRight(_made, answer, times))
        {
            throw new Refusal(message) { Effort = (Task(ask, now), times) };
        }
    }

    private bool IsNew(string task, string answer) => Effort.IsRight(task, answer) && pace.Allows($"effort {task} {answer}", 1, 1, Valid * 2);

    /// <summary>Nobody knows it before its time, or the work could be done in advance.</summary>
    private static string Task(Ask ask, long period) => Convert.ToHexString(HMACSHA256.HashData(Secret, Encoding.UTF8.GetBytes($"{period} {ask.Device}")));
}
