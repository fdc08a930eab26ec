using Kobura.Engine;
using Kobura.Game.Interface;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Story;

/// <summary>Named copies of the story's progress.</summary>
[Screen("story-slots")]
[MenuDoor("Story progress", "book", "Moments of the story that you have kept", Order = 90)]
public sealed class StoryModeSaveManager : SideMenu
{
    protected override string Title => "Story progress";

    protected override string Icon => "book";

    protected override Widget Content()
    {
        var slots = new SaveSlots<JSONStoryMode>("storymode-safes", enciphered: true);
        var page = new LocalSlots<JSONStoryMode>(this, slots, "book", "Name of this moment", "Go on from here")
        {
            Present = static () => SaveGame.Instance.newJSON.jsonStoryMode,
            Apply = SaveGame.Instance.setKoburasStorymode,
            Nothing = "Keep a moment of the story under a name, and you can always come back to it.",
        };
        page.List();
        return page;
    }
}
