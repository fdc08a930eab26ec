using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Foundation;

public static partial class AllStaticMemberVariable
{
    public static string getActiveSceneName() => GameState.World.ActiveScene.Name;

    public static bool isThisSceneLoaded(string name) => getActiveSceneName() == name;

    public static bool isSTARTSCENELOADED() => getActiveSceneName() is SCENE_NAME_START_SCREEN or SCENE_NAME_START_SCREEN_QEV;

    public static bool isAI_Scene0LOADED() => isThisSceneLoaded(SCENE_ZERO_QZ);

    public static bool isLoadingSceneLOADED() => isThisSceneLoaded(SCENE_NAME_LOADING_SCENE);

    public static bool isZOMBIEMAPLOADED() => isThisSceneLoaded(SCENE_GIRL_QZ_ZOMBIE);

    public static bool isVoxelMapLoaded() => isThisSceneLoaded(SCENE_GIRL_QZ_VOXEL);

    public static bool isPartyGameLoaded() => isThisSceneLoaded(SCENE_GIRL_QZ_PARTY);

    public static bool isVWLoaded() => isThisSceneLoaded(SCENE_GIRL_VW);

    /// <summary>True if the scene that is about to load lies under the open sky.</summary>
    public static bool LOADED_SCENE_IS_OUTSIDE_MAP() => IsOutside(Interface.LoadingScene.LoadingSceneName);

    public static bool isActualGamePlayMapLoaded() => ANY_AI_MAP(getActiveSceneName());

    public static bool isMapGirlAILoadeded() => isActualGamePlayMapLoaded() || isVWLoaded();

    public static bool ANY_AI_MAP(string scenename) => scenename is
        SCENE_GIRL_QZ or SCENE_GIRL_QZ_EMPTY or SCENE_GIRL_QZ_PARTY or SCENE_GIRL_QZ_VOXEL or SCENE_GIRL_QZ_ZOMBIE;

    public static bool isSceneWhereHorseCanSpawnLoaded() => IsOutside(getActiveSceneName());

    /// <summary>Squared distances are compared, so a range of 3 is 1.7 metres.</summary>
    public static bool isItemWithinRange(SceneObject item, SceneObject item2, float range = 3f) =>
        Vector3.DistanceSquared(item.Transform.Position, item2.Transform.Position) < range;

    public static bool rangeCloseEnoughToMakeSound(SceneObject item, SceneObject item2) => isItemWithinRange(item, item2, 40f);

    /// <summary>The nearest of these objects, or null.</summary>
    public static SceneObject? getClosest(IEnumerable<SceneObject> gosProperties, Vector3 position) =>
        gosProperties.MinBy(o => Vector3.DistanceSquared(o.Transform.Position, position));

    /// <summary>The nearest of them, if it is no further than about two steps.</summary>
    public static SceneObject? getClosest5FeetRange(IEnumerable<SceneObject> gosProperties, Vector3 position) =>
        getClosest(gosProperties.Where(o => Vector3.DistanceSquared(o.Transform.Position, position) < 5f), position);

    /// <summary>One of the places where players begin who fight for fun; null if the map has none.</summary>
    public static SceneObject? FindRandomSpot() =>
        GameState.World.FindAllTagged(Tag.AI_PVP_SPOT) is { Count: > 0 } spots ? getRandomFloatFromArray(spots) : null;

    public static SceneObject? FindClosestWithTag(string tag, SceneObject anyTarget) =>
        getClosest(GameState.World.FindAllTagged(tag), anyTarget.Transform.Position);


    internal static bool IsOutside(string scene) => scene is
        SCENE_NAME_STORY_MODE or SCENE_NAME_DREAMVILLAGE_0 or SCENE_NAME_STORY_MODE_24_HILLS or SCENE_NAME_MAP_TWO or SCENE_NAME_MAP_THREE;
}
