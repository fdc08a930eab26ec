namespace Kobura.Server.Web.Actions;

/// <summary>One flag with its picture. Field: "flag_id". Reply: JSON, a list of one.</summary>
[Allow(Who.Anyone)]
[ReadsOnly]
public sealed class DownloadFlagWithID : WebAction
{
    public override Task<string> Run(Ask ask) =>
        Task.FromResult(Reply.Record(new { jsonFlags = new[] { Flags.Painted(ask.Number("flag_id", 1, Flags.All.Count)) } }));
}
