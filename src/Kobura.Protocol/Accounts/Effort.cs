using System.Security.Cryptography;
using System.Text;

namespace Kobura.Protocol.Accounts;

/// <summary>
/// Some seconds of work that a game does for what its network has asked for very often. So nobody uses up what a whole school shares, and
/// whoever wants a thousand times as much works a thousand times as long.
/// </summary>
public static class Effort
{
    /// <summary>Status of the reply that asks for it, before a message for players, the task, and how many times as long as usual it takes.</summary>
    public const string Wanted = "EFFORT";

    /// <summary>The field in which the same request then brings the answer.</summary>
    public const string Field = "effort";

    /// <summary>How many times as long as usual a game works at most, whatever server asks for it.</summary>
    public const int Longest = 4;

    private const int Rounds = 1000, Tries = 1 << 14;

    /// <summary>Finds an answer with half of the processors, for the game goes on meanwhile.</summary>
    public static string Make(string task, int times = 1)
    {
        // Who needs another one within some minutes has the same task, and each answer counts once.
        string own = RandomNumberGenerator.GetHexString(8), found = "";
        var half = new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) };
        Parallel.For(0, int.MaxValue, half, (number, search) =>
        {
            string answer = $"{own} {number}";
            if (IsRight(task, answer, times))
            {
                found = answer;
                search.Stop();
            }
        });
        return found;
    }

    /// <summary>Whether it is an answer to that task. One that took longer is one to the shorter task, too.</summary>
    public static bool IsRight(string task, string answer, int times = 1)
    {
        byte[] digest = Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(task), Encoding.UTF8.GetBytes(answer), Rounds, HashAlgorithmName.SHA256, sizeof(uint));
        return BitConverter.ToUInt32(digest) % (Tries * times) == 0;
    }
}
