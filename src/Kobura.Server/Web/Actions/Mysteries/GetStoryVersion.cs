using Kobura.Server.Mysteries;

namespace Kobura.Server.Web.Actions;

/// <summary>Tells whether the story has changed since a game fetched its day. Reply: OK†the version that its days have now.</summary>
[ReadsOnly]
public sealed class GetStoryVersion(StoryBook story) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Ok(await story.Version());
}
