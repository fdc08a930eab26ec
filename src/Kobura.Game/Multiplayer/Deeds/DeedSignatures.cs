using System.Security.Cryptography;
using System.Text;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Multiplayer;

/// <summary>A signature covers the deed's name, its first argument and its sender. It expires soon and is valid once.</summary>
public sealed class DeedSignatures
{
    private const double ClockLeewaySeconds = 5;

    private readonly Dictionary<string, DateTime> _usedTokens = [];
    private Task<string?>? _publicKey;

    /// <summary>Gets a signed token for a deed and its first argument; null if the server gives none.</summary>
    public Func<string, string, Task<string?>> Ask { get; init; } = AskServer;

    /// <summary>Gets the Base64 of the key's SubjectPublicKeyInfo; null if the server gives none.</summary>
    public Func<Task<string?>> FetchPublicKey { get; init; } = static async () => await WebApi.Ask("getSigningKey").ConfigureAwait(false) is { IsOk: true } reply ? reply[1] : null;

    /// <summary>Requests the public key early, so that it is known before the first deed.</summary>
    public void Prepare() => _publicKey ??= FetchPublicKey();

    internal bool Accept(string signature, string sender, string deed, string target, DateTime now)
    {
        var token = BasicUser.CustomJWT.FromTransfer(signature);
        if (token.Read() is not { oneTimeToken: true, status: "OK" } data || data.userName != sender || data.RPC != deed || data.iA != target)
        {
            return false;
        }

        foreach (string old in _usedTokens.Where(u => u.Value < now).Select(static u => u.Key).ToArray())
        {
            _usedTokens.Remove(old);
        }

        return data.getDatetimeUTC() is { } issued
            && Math.Abs((now - issued).TotalSeconds) < data.expirationTimeInSeconds + ClockLeewaySeconds
            && IsSigned(token)
            && _usedTokens.TryAdd(data.uuid, now.AddSeconds(2 * (data.expirationTimeInSeconds + ClockLeewaySeconds)));
    }

    private static async Task<string?> AskServer(string deed, string target)
    {
        var reply = await WebApi.Ask("getMultiplayerJWTToken", [new("RPC", deed), new("iA", target)]).ConfigureAwait(false);
        return Records.TryFromJson<BasicUser.CustomJWT>(reply.Text) is { } token && token.Read()?.status == "OK" ? token.ToTransfer() : null;
    }

    private bool IsSigned(BasicUser.CustomJWT token)
    {
        Prepare();
        if (_publicKey is not { IsCompletedSuccessfully: true, Result: { } known })
        {
            _publicKey = _publicKey!.IsCompleted ? null : _publicKey;
            return false;
        }

        using var key = RSA.Create();
        key.ImportSubjectPublicKeyInfo(Convert.FromBase64String(known), out _);
        byte[] signature = new byte[key.KeySize / 8];
        return Convert.TryFromBase64String(token.jwtSignature, signature, out int length)
            && key.VerifyData(Encoding.UTF8.GetBytes(token.jwtData), signature.AsSpan(0, length), HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
    }
}
