using Kobura.Protocol.Mysteries;
using Kobura.Server.Mysteries;

namespace Kobura.Server.Web.Actions;

/// <summary>A day of the story that the player has reached. Field: "chapter", its number. Reply: <see cref="QVRJSONStoryModeItems"/> as JSON.</summary>
[ReadsOnly]
public sealed class GodClass(StoryBook story) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        int day = ask.Number("chapter", 0, 1000);
        return ask.Player.IsAdmin || day <= StoryProgress.Reached(await story.QuestsOf(ask.Player))
            ? StoryJson.Write(await story.Day(day, ask.Player))
            : throw new Refusal("You haven't reached this day yet");
    }
}
