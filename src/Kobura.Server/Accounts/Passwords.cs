using Kobura.Protocol.Texts;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.AspNetCore.Identity;

namespace Kobura.Server.Accounts;

/// <summary>Keeps passwords as salted, slow digests. Do this work outside a transaction: it takes long on purpose.</summary>
public sealed class Passwords(IPasswordHasher<Player> hasher)
{
    public const int Shortest = 5;

    /// <summary>Somebody who tries one of these on many players gets into some accounts, however slowly.</summary>
    private static readonly HashSet<string> Common = [.. TextTable.Read("common-passwords", "server").Rows.Select(static row => row.Text)];

    private readonly string _nobodys = hasher.HashPassword(null!, Guid.NewGuid().ToString());

    /// <summary>The digest of a new password; refuses one that is too short, or that others who know the player's name find at once.</summary>
    public string Hash(string password, string name) =>
        password.Length < Shortest ? throw new Refusal($"The password needs at least {Shortest} characters")
        : IsWeak(password, name) ? throw new Refusal("Others guess this password quickly. Choose another one")
        : hasher.HashPassword(null!, password);

    /// <summary>Whether others find it at once. Some were chosen before anybody looked.</summary>
    public static bool IsWeak(string password, string name) => password.Length < Shortest || IsCommon(password) || Names.Key(password) == Names.Key(name);

    /// <summary>Takes as long for an account without a password, so that nobody can find out which names exist.</summary>
    public bool IsRight(string? hash, string password) =>
        hasher.VerifyHashedPassword(null!, hash ?? _nobodys, password) != PasswordVerificationResult.Failed && hash is not null;

    private static bool IsCommon(string password)
    {
        string small = password.ToLowerInvariant();
        return small.Distinct().Count() < 3 || "01234567890".Contains(small, StringComparison.Ordinal)
            || Common.Contains(small) || Common.Contains(small.TrimEnd('1', '2', '3', '!'));
    }
}
