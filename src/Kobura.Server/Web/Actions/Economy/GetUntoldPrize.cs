namespace Kobura.Server.Web.Actions;

/// <summary>
/// The last prize that the player hasn't seen yet. It is told once. The game asks after the animation of a prize, and at its start, in case it was
/// closed too early. Reply: OK†message, which is empty if there is nothing.
/// </summary>
public sealed class GetUntoldPrize : WebAction
{
    public override Task<string> Run(Ask ask)
    {
        string untold = ask.Player.Untold;
        ask.Player.Untold = "";
        return Task.FromResult(Reply.Ok(untold));
    }
}
