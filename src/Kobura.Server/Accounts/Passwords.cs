using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.AspNetCore.Identity;

namespace Kobura.Server.Accounts;

/// <summary>Keeps passwords as salted, slow digests. Do this work outside a transaction: it takes long on purpose.</summary>
public sealed class Passwords(IPasswordHasher<Player> hasher)
{
    public const int Shortest = 5;

    private readonly string _nobodys = hasher.HashPassword(null!, Guid.NewGuid().ToString());

    /// <summary>The digest of a new password; refuses one that is too short.</summary>
    public string Hash(string password) => password.Length >= Shortest
        ? hasher.HashPassword(null!, password)
        : throw new Refusal($"The password needs at least {Shortest} characters");

    /// <summary>Takes as long for an account without a password, so that nobody can find out which names exist.</summary>
    public bool IsRight(string? hash, string password) =>
        hasher.VerifyHashedPassword(null!, hash ?? _nobodys, password) != PasswordVerificationResult.Failed && hash is not null;
}
