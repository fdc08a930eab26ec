namespace Kobura.Server.Web.Actions;

/// <summary>The last prize that the player hasn't seen yet. It is told once. Reply: OK†message, which is empty if there is nothing.</summary>
[Once]
public sealed class GetUntoldPrize : WebAction
{
    public override Task<string> Run(Ask ask)
    {
        string untold = ask.Player.Untold;
        ask.Player.Untold = "";
        return Task.FromResult(Reply.Ok(untold));
    }
}
