using Kobura.Engine;

namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    public static string getActiveSceneName() => GameState.World.ActiveScene.Name;

    public static bool isThisSceneLoaded(string name) => getActiveSceneName() == name;

    public static bool isSTARTSCENELOADED() => getActiveSceneName() is SCENE_NAME_START_SCREEN or SCENE_NAME_START_SCREEN_QEV;

    /// <summary>One of the places to which a beaten player returns; null if the map has none.</summary>
    public static SceneObject? FindRandomSpot() =>
        GameState.World.FindAllTagged(Tag.AI_PVP_SPOT) is { Count: > 0 } spots ? getRandomFloatFromArray(spots) : null;
}
