using System.Security.Cryptography;
using System.Text;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Gets signatures for this player's deeds from the web server, and checks the signatures of other players' deeds. A signature covers one deed with
/// its first argument and its sender. It expires soon and is valid once.
/// </summary>
public sealed class DeedSignatures
{
    private const double Leeway = 5;

    private readonly Dictionary<string, DateTime> _used = [];
    private Task<string?>? _key;

    /// <summary>Gets a signed token for a deed and its first argument; null if the server gives none.</summary>
    public Func<string, string, Task<string?>> Ask { get; init; } = AskServer;

    /// <summary>Gets the Base64 of the key's SubjectPublicKeyInfo; null if the server gives none.</summary>
    public Func<Task<string?>> Key { get; init; } = static async () => await WebApi.Ask("getSigningKey").ConfigureAwait(false) is { IsOk: true } reply ? reply[1] : null;

    /// <summary>Requests the public key early, so that it is known before the first deed.</summary>
    public void Prepare() => _key ??= Key();

    internal bool Accept(string signature, string sender, string deed, string target, DateTime now)
    {
        var token = BasicUser.CustomJWT.FromTransfer(signature);
        if (token.Read() is not { oneTimeToken: true, status: "OK" } data || data.userName != sender || data.RPC != deed || data.iA != target)
        {
            return false;
        }

        foreach (string old in _used.Where(u => u.Value < now).Select(static u => u.Key).ToArray())
        {
            _used.Remove(old);
        }

        return data.getDatetimeUTC() is { } issued
            && Math.Abs((now - issued).TotalSeconds) < data.expirationTimeInSeconds + Leeway
            && IsSigned(token)
            && _used.TryAdd(data.uuid, now.AddSeconds(2 * (data.expirationTimeInSeconds + Leeway)));
    }

    private static async Task<string?> AskServer(string deed, string target)
    {
        var reply = await WebApi.Ask("getMultiplayerJWTToken", [new("RPC", deed), new("iA", target)]).ConfigureAwait(false);
        return Records.TryFromJson<BasicUser.CustomJWT>(reply.Text) is { } token && token.Read()?.status == "OK" ? token.ToTransfer() : null;
    }

    private bool IsSigned(BasicUser.CustomJWT token)
    {
        Prepare();
        if (_key is not { IsCompletedSuccessfully: true, Result: { } known })
        {
            _key = _key!.IsCompleted ? null : _key;
            return false;
        }

        using var key = RSA.Create();
        key.ImportSubjectPublicKeyInfo(Convert.FromBase64String(known), out _);
        byte[] signature = new byte[key.KeySize / 8];
        return Convert.TryFromBase64String(token.jwtSignature, signature, out int length)
            && key.VerifyData(Encoding.UTF8.GetBytes(token.jwtData), signature.AsSpan(0, length), HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
    }
}
