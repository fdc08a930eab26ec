using Kobura.Protocol.Mysteries;
using Kobura.Server.Mysteries;

namespace Kobura.Server.Web.Actions;

/// <summary>The story's days and quests, and what the player has solved. Reply: <see cref="JSONSolvedQuests"/> as JSON.</summary>
[ReadsOnly]
public sealed class GetCurrentQuests(StoryBook story) : WebAction
{
    public override async Task<string> Run(Ask ask) => StoryJson.Write(await story.QuestsOf(ask.Player));
}
