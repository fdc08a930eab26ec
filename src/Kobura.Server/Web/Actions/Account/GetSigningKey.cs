using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>The public key that checks the players' signed tokens. Reply: OK†Base64 of the key (SubjectPublicKeyInfo).</summary>
[Allow(Who.Anyone)]
[ReadsOnly]
public sealed class GetSigningKey(SigningKey key) : WebAction
{
    public override Task<string> Run(Ask ask) => Task.FromResult(Reply.Ok(key.PublicKey));
}
