using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>Whether the player can join a battle: one that waits, or the player's own. Field: "battlekey". Reply: OK†.</summary>
[ReadsOnly]
public sealed class DoesPVPexists(CardMatches matches) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var match = await matches.Find(ask.Player.Id, ask.Text("battlekey").Trim().ToUpperInvariant());
        long player = ask.Player.Id;
        return match is { FirstId: not null, Ended: null } && (match.Begun is null || match.FirstId == player || match.SecondId == player)
            ? Reply.Ok("")
            : throw new Refusal(match is { Ended: null, FirstId: not null } ? "Somebody else was faster" : "There is no such battle");
    }
}
