namespace Kobura.Server.Web.Actions;

/// <summary>The list of movements to download. Reply: JSON.</summary>
[ReadsOnly]
public sealed class GetAllAssets : WebAction
{
    private static readonly string List = Reply.Record(new { jsonStreamingAssets = Assets.All });

    public override Task<string> Run(Ask ask) => Task.FromResult(List);
}
