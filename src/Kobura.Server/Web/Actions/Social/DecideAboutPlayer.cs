using Kobura.Protocol.Social;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Decides about a player and closes complaints about them. Fields: player, an account's number; verdict, a number of
/// <see cref="Verdict"/>; picture, for <see cref="Verdict.PictureForAll"/>: <see cref="ListedPlayer.Picture"/> of the picture that the
/// moderator has seen; report, the number of the complaint, which may be missing; name, for <see cref="Verdict.NewName"/>: the bad
/// name, or empty for the present one; for <see cref="Verdict.NewClanName"/>: both names, such as "[OWL] Night Owls". Reply: OK.
/// </summary>
[Allow(Who.Moderator)]
public sealed class DecideAboutPlayer(Moderation moderation) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var verdict = (Verdict)ask.Number("verdict", 0, (int)Verdict.NoBan);
        await (verdict == Verdict.PictureForAll
            ? moderation.ApprovePicture(ask.Player, ask.Account(), ask.Number("picture", 1, int.MaxValue))
            : moderation.Decide(ask.Player, ask.Account(), verdict, ask.Optional("report") is { Length: > 0 } ? ask.Account("report") : 0, ask.Optional("name")));
        return Reply.Ok();
    }
}
