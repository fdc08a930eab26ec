using Kobura.Server.Mysteries;

namespace Kobura.Server.Web.Actions;

/// <summary>The present version of the story, with which games notice changes. Reply: OK†version.</summary>
[ReadsOnly]
public sealed class GetStoryVersion(StoryBook story) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Ok(await story.Version());
}
