using Kobura.Protocol.Texts;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.AspNetCore.Identity;

namespace Kobura.Server.Accounts;

/// <summary>Makes and checks the digests of passwords. Call these methods outside a transaction, since they are slow on purpose.</summary>
public sealed class Passwords(IPasswordHasher<Player> hasher)
{
    public const int LeastCharacters = 5;

    private static readonly HashSet<string> Common =
        new(TextTable.Read("common-passwords", "server").Rows.Select(static row => row.Text), StringComparer.OrdinalIgnoreCase);

    private readonly string _dummyHash = hasher.HashPassword(null!, Guid.NewGuid().ToString());

    public string HashNew(string password) =>
        password.Length < LeastCharacters ? throw new Refusal($"The password needs at least {LeastCharacters} characters")
        : Common.Contains(password) ? throw new Refusal("Others guess this password quickly. Take two words that have nothing to do with each other")
        : hasher.HashPassword(null!, password);

    /// <summary>Without a digest the check takes equally long. Otherwise its time would reveal which names exist.</summary>
    public bool IsRight(string? hash, string password) =>
        hasher.VerifyHashedPassword(null!, hash ?? _dummyHash, password) != PasswordVerificationResult.Failed && hash is not null;
}
