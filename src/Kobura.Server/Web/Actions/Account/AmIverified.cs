using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>Which conditions of a verified account the player meets. Reply: <see cref="Verification.Progress"/> as JSON.</summary>
[Answers("amIverified", "initVerification")]
[ReadsOnly]
public sealed class AmIverified(Verification verification) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Record(await verification.Check(ask.Player));
}
