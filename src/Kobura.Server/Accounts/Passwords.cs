using Kobura.Protocol.Texts;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Kobura.Server.Web;
using Microsoft.AspNetCore.Identity;

namespace Kobura.Server.Accounts;

/// <summary>Keeps passwords as salted, slow digests. Do this work outside a transaction: it takes long on purpose.</summary>
public sealed class Passwords(IPasswordHasher<Player> hasher)
{
    public const int Shortest = 5;

    /// <summary>So many digits are tried out, alone or beside a word, as in "140513": classmates know birthdays.</summary>
    private const int Few = 6;

    private const string Row = "012345678909876543210";

    /// <summary>Somebody who tries one of these on many players gets into some accounts, however slowly.</summary>
    private static readonly HashSet<string> Common =
    [
        .. TextTable.Read("common-passwords", "server").Rows.Select(static row => Plain(row.Text)),
        .. TextTable.Read("most-used-passwords", "server").Rows.Select(static row => Wording.Turn(row.Text)),
    ];

    private readonly string _nobodys = hasher.HashPassword(null!, Guid.NewGuid().ToString());

    /// <summary>Refuses a new password that is too short, or that others who know <paramref name="read"/> find at once.</summary>
    public static void Check(string password, IReadOnlyList<string> read)
    {
        if (password.Length < Shortest)
        {
            throw new Refusal($"The password needs at least {Shortest} characters");
        }

        if (IsWeak(password, read))
        {
            throw new Refusal("Others guess this password quickly. Take two words that have nothing to do with each other");
        }
    }

    /// <summary>The digest of a password.</summary>
    public string Hash(string password) => hasher.HashPassword(null!, password);

    /// <summary>
    /// Whether others find it soon: a word that many choose, or what they read of the player, with no more than a birthday or "12345" around it. Some were chosen
    /// before anybody looked.
    /// </summary>
    /// <param name="read">As <see cref="AccountBook.ReadOf"/> has it.</param>
    public static bool IsWeak(string password, IReadOnlyList<string> read)
    {
        string[] own = [.. read.Append("Kobura").SelectMany(PartsOf).Where(static part => part.Length > 2)
            .SelectMany(static part => (string[])[part, string.Concat(part.Reverse())]).Distinct().OrderByDescending(static part => part.Length)];
        return password.Length < Shortest || new[] { password, WithoutDots(password), Wording.WithoutSigns(Names.Key(password)) }.Select(Plain).Distinct().Any(tried =>
        {
            string letters = string.Concat(tried.Where(char.IsLetter)), rest = own.Aggregate(tried, static (rest, part) => rest.Replace(part, "", StringComparison.Ordinal));
            return tried.Distinct().Count() < 3 || IsCommon(tried) || IsCommon(rest)
                || (letters.Length > 2 && Array.Exists(own, part => part.Contains(letters)) && IsSoonFound(string.Concat(tried.Where(char.IsDigit))));
        });

        // "LuckyBadger14738" is the badger who is lucky, too.
        static IEnumerable<string> PartsOf(string name) =>
            [
                Plain(name), .. Names.WordsOf(name).Append(name).SelectMany(static word => (string[])[word, Wording.WithoutSigns(Names.Key(word))])
                    .Select(static word => string.Concat(Plain(word).Where(char.IsLetter))),
                .. Kana.InLatin(Names.Key(name)),
            ];

        static bool IsCommon(string rest) =>
            IsSoonFound(rest) || Common.Any(word => word.Length > 2 && IsSoonFound(rest.Replace(word, "", StringComparison.Ordinal)));

        static bool IsSoonFound(string rest) => (!rest.Any(char.IsLetter) && rest.Count(char.IsDigit) <= (HasCentury(rest) ? Few + 2 : Few))
            || Row.Contains(rest, StringComparison.Ordinal);

        static bool HasCentury(string rest) => rest.Contains("19", StringComparison.Ordinal) || rest.Contains("20", StringComparison.Ordinal);
    }

    /// <summary>Without what many leave out or put between: "i love you" is as soon found as "iloveyou".</summary>
    private static string Plain(string text) => string.Concat(Names.Key(text).Where(char.IsLetterOrDigit));

    /// <summary>As Germans write where there are no such letters.</summary>
    private static string WithoutDots(string text) => text.ToLowerInvariant().Replace("ä", "ae", StringComparison.Ordinal)
        .Replace("ö", "oe", StringComparison.Ordinal).Replace("ü", "ue", StringComparison.Ordinal).Replace("ß", "ss", StringComparison.Ordinal);

    /// <summary>Takes as long for an account without a password, so that nobody can find out which names exist.</summary>
    public bool IsRight(string? hash, string password) =>
        hasher.VerifyHashedPassword(null!, hash ?? _nobodys, password) != PasswordVerificationResult.Failed && hash is not null;
}
