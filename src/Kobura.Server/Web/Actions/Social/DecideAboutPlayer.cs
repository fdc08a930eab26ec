using Kobura.Protocol.Social;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Decides about a player and closes all complaints about them. Fields: player, an account's number; verdict, a number of
/// <see cref="Verdict"/>. Reply: OK.
/// </summary>
[Allow(Who.Moderator)]
public sealed class DecideAboutPlayer(Moderation moderation) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await moderation.Decide(ask.Player, ask.Account(), (Verdict)ask.Number("verdict", 0, (int)Verdict.NewClanName)).ConfigureAwait(false);
        return Reply.Ok();
    }
}
