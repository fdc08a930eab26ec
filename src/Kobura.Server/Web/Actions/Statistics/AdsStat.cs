namespace Kobura.Server.Web.Actions;

/// <summary>Accepts reports that the server doesn't use, such as clicks on advertisements. Reply: OK.</summary>
[Answers("adsStat", "adAwayDetected", "httpProblem")]
[Allow(Who.Anyone)]
[ReadsOnly]
public sealed class AdsStat : WebAction
{
    public override Task<string> Run(Ask ask) => Task.FromResult(Reply.Ok());
}
