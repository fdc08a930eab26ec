using System.Collections.Concurrent;

namespace Kobura.Server.Social;

/// <summary>
/// What players have just written, for as long as a bad word or a telephone number that they begin in one message and end in the next is read as one.
/// </summary>
public sealed class LastWords(Wording wording, TimeProvider time)
{
    /// <summary>Letters, of which the last ones count.</summary>
    private const int Most = 60;

    /// <summary>With so many players it is time to forget those who are silent.</summary>
    private const int Many = 1000;

    private static readonly TimeSpan Soon = TimeSpan.FromSeconds(30);

    private readonly ConcurrentDictionary<long, (string Text, DateTimeOffset At)> _said = [];

    /// <summary>Whether that may come after what the player wrote before. Then it is what the next message comes after.</summary>
    public bool MayGoOn(long player, string text)
    {
        var now = time.GetUtcNow();
        string all = _said.TryGetValue(player, out var last) && now - last.At < Soon ? $"{last.Text}\n{text}" : text;
        if (wording.IsTakenApart(all) || Wording.IsNumberTakenApart(all))
        {
            return false;
        }

        if (_said.Count > Many)
        {
            foreach (var (silent, _) in _said.Where(s => now - s.Value.At >= Soon))
            {
                _said.TryRemove(silent, out _);
            }
        }

        _said[player] = (LastOf(all), now);
        return true;
    }

    /// <summary>In whole words: with the "t" of "that" what comes next would be another one.</summary>
    private static string LastOf(string all) =>
        all.Length <= Most ? all : all[^Most..] is var last && !char.IsWhiteSpace(all[^(Most + 1)]) && last.AsSpan().IndexOfAny(" \n") is > 0 and var end ? last[end..] : last;
}
