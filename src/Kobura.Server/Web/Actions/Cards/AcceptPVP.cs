using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>Begins a battle that another player has made. Field: "shareKey". Reply: OK†message.</summary>
public sealed class AcceptPVP(CardMatches matches) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await matches.Accept(ask.Player, ask.Text("shareKey"));
        return Reply.Ok("The battle begins");
    }
}
