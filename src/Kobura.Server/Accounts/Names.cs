using System.Text.RegularExpressions;
using Kobura.Protocol.Texts;

namespace Kobura.Server.Accounts;

/// <summary>What a player may be called, and names for those who have not chosen one.</summary>
public sealed partial class Names
{
    private const string Marked = "àáâãäåçèéêëìíîïñòóôõöùúûüýÿß", Plain = "aaaaaaceeeeiiiinooooouuuuyys";

    /// <summary>Both words of the names in each language; the first language is for all who speak none of them.</summary>
    private readonly (string Language, string[] First, string[] Second)[] _words =
        [.. TextTable.Read("names", "server").Blocks.Select(static b => (b.Name, b["first"].Split(' '), b["second"].Split(' ')))];

    /// <summary>
    /// Letters of western Europe and digits, joined by single signs: names stand in messages and lists that split at other
    /// signs, and nobody can pass for another player with a look-alike letter.
    /// </summary>
    public static bool IsAllowed(string name) => name.Length is >= 3 and <= 30 && Allowed().IsMatch(name);

    /// <summary>A name as it is compared: "Jörgen" and "jorgen" are the same.</summary>
    public static string Key(string name) =>
        string.Concat(name.ToLowerInvariant().Select(static c => Marked.IndexOf(c) is >= 0 and var i ? Plain[i] : c));

    /// <summary>A friendly name such as "SunnyOtter48213", in the player's language ("de") if there are words for it.</summary>
    public string Make(string language = "")
    {
        var (_, first, second) = _words[Math.Max(0, Array.FindIndex(_words, w => w.Language == language))];
        return $"{first[Random.Shared.Next(first.Length)]}{second[Random.Shared.Next(second.Length)]}{Random.Shared.Next(10_000, 100_000)}";
    }

    [GeneratedRegex("^[A-Za-z0-9À-ÅÇ-ÏÑ-ÖÙ-Ýß-åç-ïñ-öù-ýÿ]+([ _.-][A-Za-z0-9À-ÅÇ-ÏÑ-ÖÙ-Ýß-åç-ïñ-öù-ýÿ]+)*\\z")]
    private static partial Regex Allowed();
}
