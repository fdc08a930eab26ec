namespace Kobura.Server.Web.Actions;

/// <summary>Links to the pages of the player's guide. Reply: the links.</summary>
[Allow(Who.Anyone)]
[ReadsOnly]
public sealed class GetYouTubeLinks : WebAction
{
    public override Task<string> Run(Ask ask) => Task.FromResult(Reply.Fields(Guide.Pages.Select(page => Guide.Link(ask.ServerAddress, page))));
}
