using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// A signed token for one remote call in a room. Fields: "RPC" (the call), "iA" (its first argument). Reply: a <see cref="SignedToken"/> as JSON.
/// </summary>
[ReadsOnly]
public sealed class GetMultiplayerJWTToken(SigningKey key) : WebAction
{
    public override Task<string> Run(Ask ask) =>
        Task.FromResult(Reply.Record(SignedToken.Issue(key, new TokenData(ask.Player.Name, ask.Text("RPC"), ask.Text("iA"), oneTimeToken: true))));
}
