using Kobura.Game.Story;
using Kobura.Stage;

namespace Kobura.Game.Mysteries;

/// <summary>Connects the mysteries with the quest list, the way sign and conversations.</summary>
internal static class MysteriesTale
{
    [Listed(Order = 0)]
    private static readonly Tale Mysteries = new()
    {
        Folder = "mysteries",
        IsTold = static () => EditionHas.Mysteries,
        GoesOnIn = static scene => scene == QuessaQvrRemake.Name,
        Owns = static scene => scene == QuessaQvrRemake.Name,
        IsSpoken = true,
        Titles = StoryLines.Titles,
        Quests = static () => MysteryBook.Instance.Quests,
    };
}
