using Kobura.Protocol.Texts;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.AspNetCore.Identity;

namespace Kobura.Server.Accounts;

/// <summary>Keeps passwords as salted, slow digests. Do this work outside a transaction: it takes long on purpose.</summary>
public sealed class Passwords(IPasswordHasher<Player> hasher)
{
    /// <summary>Letters of the shortest password.</summary>
    public const int Shortest = 5;

    private static readonly HashSet<string> Common =
        new(TextTable.Read("common-passwords", "server").Rows.Select(static row => row.Text), StringComparer.OrdinalIgnoreCase);

    private readonly string _nobodys = hasher.HashPassword(null!, Guid.NewGuid().ToString());

    /// <summary>The digest of a new password. Refuses one that is too short or that many people choose.</summary>
    public string Choose(string password) =>
        password.Length < Shortest ? throw new Refusal($"The password needs at least {Shortest} characters")
        : Common.Contains(password) ? throw new Refusal("Others guess this password quickly. Take two words that have nothing to do with each other")
        : hasher.HashPassword(null!, password);

    /// <summary>Takes equally long for accounts without a password. Otherwise the time would reveal which names exist.</summary>
    public bool IsRight(string? hash, string password) =>
        hasher.VerifyHashedPassword(null!, hash ?? _nobodys, password) != PasswordVerificationResult.Failed && hash is not null;
}
