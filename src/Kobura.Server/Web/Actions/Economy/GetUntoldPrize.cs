namespace Kobura.Server.Web.Actions;

/// <summary>
/// What the player won last and hasn't been told yet; it is told once. The game asks when the picture of a prize has ended, and
/// at its start for what the last run left. Reply: OK†message, which is empty if there is nothing.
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
