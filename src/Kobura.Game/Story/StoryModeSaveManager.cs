/*
 * Lets the player keep the story's progress in named slots and go on from one later. The pause
 * menu opens this page, whose LocalSlots list takes the progress to store from Present and hands a
 * chosen one to GoOn. Both work on the story part of the running save game.
 */
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Places.Story;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Story;

[Screen("story-slots")]
[MenuDoor("Story progress", "book", "Moments of the story that you have kept", Order = 90)]
public sealed class StoryModeSaveManager : SideMenu
{
    private static readonly MenuDoor Entrance = new("story-slots", "Story progress", "book");

    [Listed(Order = 46)]
    private static readonly PauseRow PauseMenuButton = new(static pause =>
        new Button(Entrance.Title, () => Open(pause.World, Entrance), icon: Entrance.Icon) { Name = Entrance.Screen, Visible = Tale.Played is { HasManyPlaces: true } });

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    protected override Widget Content()
    {
        var slots = new SaveSlots<JSONStoryMode>("storymode-safes", enciphered: true);
        var page = new LocalSlots<JSONStoryMode>(this, slots, "book", "Name of this moment", "Go on from here")
        {
            Present = Present,
            Apply = GoOn,
            ReplaceWarning = ("Go on from there?", "How far you are now is kept under no name, and is gone then."),
            EmptyText = "Keep a moment of the story under a name, and you can always come back to it.",
        };
        page.List();
        return page;
    }

    /// <summary>
    /// Hands out the running progress object itself, not a copy, after noting the place in it. In a
    /// scene outside such a story the place noted earlier stays.
    /// </summary>
    private JSONStoryMode Present()
    {
        var story = SaveGame.Instance.newJSON.jsonStoryMode;
        if (Tale.At(World.ActiveScene.Name) is { HasManyPlaces: true })
        {
            story.place = World.ActiveScene.Name;
        }

        return story;
    }

    /// <summary>
    /// The chosen progress replaces the running one first, and the scene change comes after it.
    /// Outside a story with many places nothing else happens and the menu stays open.
    /// </summary>
    private void GoOn(JSONStoryMode story)
    {
        SaveGame.Instance.setKoburasStorymode(story);
        if (Tale.At(World.ActiveScene.Name) is { HasManyPlaces: true })
        {
            Close();
            // A stored place that PlacePlans doesn't list, such as an empty one, leads back into
            // the present scene.
            SceneManagerStoryModus.Instance.Go(PlacePlans.Scenes.Contains(story.place) ? story.place : World.ActiveScene.Name);
        }
    }
}
