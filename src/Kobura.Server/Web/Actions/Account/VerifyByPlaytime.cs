using Kobura.Server.Accounts;

namespace Kobura.Server.Web.Actions;

/// <summary>Verifies the account if it meets all conditions. Reply: <see cref="Verification.Progress"/> as JSON.</summary>
public sealed class VerifyByPlaytime(Verification verification) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var progress = await verification.Check(ask.Player);
        ask.Player.Verified |= progress.IsDone;
        return Reply.Record(progress with { amIVerified = ask.Player.Verified });
    }
}
