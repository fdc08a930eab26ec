using Kobura.Game.Foundation;

namespace Kobura.Game.Story;

/// <summary>Which scenes belong to the story of Tokaze High.</summary>
public static class StoryPlaces
{
    public static bool IsStory(string scene) =>
        scene != AllStaticMemberVariable.SCENE_NAME_MAP_TWO && AllStaticMemberVariable.gimmeNiceNameForScene(scene).Length > 0;
}
