namespace Kobura.Server.Web.Actions;

/// <summary>All flags without their pictures. Reply: JSON.</summary>
[Allow(Who.Anyone)]
[ReadsOnly]
public sealed class CheckFlagAmount : WebAction
{
    public override Task<string> Run(Ask ask) => Task.FromResult(Reply.Record(new { jsonFlags = Flags.All }));
}
