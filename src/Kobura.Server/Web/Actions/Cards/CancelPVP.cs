using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>Takes back the player's battle before it is accepted. Reply: OK†message.</summary>
public sealed class CancelPVP(CardMatches matches) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await matches.Cancel(ask.Player.Id);
        return Reply.Ok("Nobody waits any more");
    }
}
