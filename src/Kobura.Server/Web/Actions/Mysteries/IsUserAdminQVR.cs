namespace Kobura.Server.Web.Actions;

/// <summary>Whether the player may change the story. Reply: OK, or a refusal.</summary>
[ReadsOnly]
[Allow(Who.Admin)]
public sealed class IsUserAdminQVR : WebAction
{
    public override Task<string> Run(Ask ask) => Task.FromResult(Reply.Ok());
}
