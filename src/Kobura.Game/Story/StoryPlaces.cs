using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Story;

/// <summary>Which scenes belong to the story of Tokaze High.</summary>
public static class StoryPlaces
{
    public static bool IsStory(string scene) =>
        scene != AllStaticMemberVariable.SCENE_NAME_MAP_TWO && AllStaticMemberVariable.gimmeNiceNameForScene(scene).Length > 0;

    /// <summary>Whether the player is in the story now. Who meets others in its places isn't.</summary>
    public static bool IsPlayed(World world) => IsStory(world.ActiveScene.Name) && GameState.World.Room is null;
}
