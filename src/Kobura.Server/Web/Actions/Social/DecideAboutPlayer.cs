using Kobura.Protocol.Social;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Decides about a player and closes complaints about them. Fields: "player", an account's number; "verdict", a number of <see cref="Verdict"/>;
/// "report", the number of the complaint, which may be missing. Reply: OK. Some verdicts need one more field. <see cref="Verdict.PictureForAll"/>:
/// "picture", the <see cref="ListedPlayer.Picture"/> that the moderator has seen. <see cref="Verdict.NewName"/> and
/// <see cref="Verdict.NewClanName"/>: "name", the name that the moderator objects to, for a clan its short and its long name as in "[OWL] Night
/// Owls". If it is empty, the present name is meant.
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
