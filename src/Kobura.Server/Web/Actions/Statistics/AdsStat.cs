namespace Kobura.Server.Web.Actions;

/// <summary>Reports that nothing needs: the server doesn't follow clicks. Reply: OK.</summary>
[Answers("adsStat", "adAwayDetected", "httpProblem")]
[Allow(Who.Anyone)]
[ReadsOnly]
public sealed class AdsStat : WebAction
{
    public override Task<string> Run(Ask ask) => Task.FromResult(Reply.Ok());
}
