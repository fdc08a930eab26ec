using Kobura.Game.Story;
using Kobura.Stage;

namespace Kobura.Game.Mysteries;

/// <summary>Connects the mysteries with the quest list, conversations and the sign that shows the way.</summary>
internal static class MysteriesTale
{
    [Listed(Order = 0)]
    private static readonly Tale Mysteries = new()
    {
        Folder = "mysteries",
        IsInEdition = static () => EditionHas.Mysteries,
        TakesPlaceIn = static scene => scene == QuessaQvrRemake.Name,
        Owns = static scene => scene == QuessaQvrRemake.Name,
        HasVoices = true,
        TitlePrefix = StoryLines.PersonTitlePrefix,
        Quests = static () => MysteryBook.Instance.Quests,
    };
}
