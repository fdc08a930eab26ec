/*
 * Holds the numbers of requests whose reply wasn't handled, each beside a digest of its request.
 * WebApi.Ask computes the digest, takes a number for it, posts, and hands the number back through
 * Keep if the reply wasn't handled. Take and Keep lock the list, since requests can overlap.
 */
using System.Security.Cryptography;
using System.Text;

namespace Kobura.Stage;

/// <summary>Identifies requests that got no answer. A retry has the same number, so the server doesn't carry out the request twice.</summary>
[GameStateHolder]
internal static class RepeatedRequests
{
    private const int MostUnansweredRequests = 100;

    private static readonly List<(string Request, string Number)> Unanswered = [];

    static RepeatedRequests() => GameState.SetStartValues(typeof(RepeatedRequests));

    /// <summary>
    /// The request's number must not be among the fields, or a retry would never match its first
    /// attempt.
    /// </summary>
    internal static string Digest(string address, IEnumerable<KeyValuePair<string, string>> fields) =>
        Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(address + string.Concat(fields))));

    internal static string Take(string request)
    {
        lock (Unanswered)
        {
            int at = Unanswered.FindIndex(a => a.Request == request);
            string number = at < 0 ? RandomNumberGenerator.GetHexString(32) : Unanswered[at].Number;
            if (at >= 0)
            {
                // A number is lent to one attempt at a time; an equal request sent meanwhile gets
                // a new one.
                Unanswered.RemoveAt(at);
            }

            return number;
        }
    }

    internal static void Keep(string request, string number)
    {
        lock (Unanswered)
        {
            Unanswered.Add((request, number));
            if (Unanswered.Count > MostUnansweredRequests)
            {
                // The oldest entry goes first; a later retry of it counts as a new request.
                Unanswered.RemoveAt(0);
            }
        }
    }

    private static void StartValues() => Unanswered.Clear();
}
