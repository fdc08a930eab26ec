/*
 * Gives scenes their exact text names and, for some of them, a title for people to read. The
 * constants serve as keys of SceneTitles, and gimmeNiceNameForScene looks a name up there. The
 * start, loading and Quessa scenes, map three and the pose room have no entry, so they yield an
 * empty title. Constants are copied into the code that uses them, so after a changed value every
 * assembly that uses it must be rebuilt.
 */
namespace Kobura.Stage;

public static partial class AllStaticMemberVariable
{
    public const string SCENE_GENERIC_START = "!_Generic_Start_Scene";
    /// <summary>
    /// This value is also the beginning of the next four, so a test for this scene must compare the
    /// whole name; a prefix test would match those as well.
    /// </summary>
    public const string SCENE_ZERO_WM = "ZSceneInitGlobal";
    public const string SCENE_ZERO_QZ = "ZSceneInitGlobal_QZ";
    public const string SCENE_ZERO_QEV = "ZSceneInitGlobal_QEV";
    public const string SCENE_ZERO_QVR = "ZSceneInitGlobal_QVR";
    /// <summary>
    /// Belongs to the ZSceneInitGlobal group by its value, although the constant is named like the
    /// Quessa scenes below.
    /// </summary>
    public const string SCENE_GIRL_0_VW = "ZSceneInitGlobal_VW";
    public const string SCENE_NAME_START_SCREEN = "MiyaneKoburaIntro";
    public const string SCENE_NAME_START_SCREEN_QEV = "MiyaneKoburaIntro_QEV";
    public const string SCENE_NAME_LOADING_SCENE = "MiyaneKoburaLoadingScene";
    /// <summary>
    /// The four variants below begin with this same text, so only a comparison of the whole name
    /// tells them apart.
    /// </summary>
    public const string SCENE_GIRL_QZ = "Quessa_QZ";
    public const string SCENE_GIRL_QZ_EMPTY = "Quessa_QZ_EMPTY";
    public const string SCENE_GIRL_QZ_ZOMBIE = "Quessa_QZ_ZOMBIE";
    public const string SCENE_GIRL_QZ_PARTY = "Quessa_QZ_PARTY";
    public const string SCENE_GIRL_QZ_VOXEL = "Quessa_QZ_VOXEL";
    /// <summary>
    /// Of the three scenes with this prefix, only this one has an entry in SceneTitles.
    /// </summary>
    public const string SCENE_NAME_MAP_TWO = "!_Scene_Map_Two";
    public const string SCENE_NAME_MAP_THREE = "!_Scene_Map_Three";
    public const string SCENE_NAME_MAP_POSE_ROOM = "!_Scene_Map_PoseRoom";
    /// <summary>
    /// Has no number in its value, and the value is also the beginning of the one for
    /// SCENE_NAME_STORY_MODE_24_HILLS.
    /// </summary>
    public const string SCENE_NAME_STORY_MODE = "SceneFinalOutput";
    /// <summary>
    /// A scene name can't be built from its number: 15 and 23 have no constant here, 24 has a value
    /// without a number, and the others end in different words.
    /// </summary>
    public const string SCENE_NAME_STORY_MODE_2_STORAGE_ROOM_1 = "SceneStoryMode_2_StorageRoom_A";
    public const string SCENE_NAME_STORY_MODE_3_STORAGE_ROOM_2 = "SceneStoryMode_3_StorageRoom_B";
    /// <summary>
    /// This scene and the next two carry "Main_Entrance" in their values, while their titles call
    /// the place Building A.
    /// </summary>
    public const string SCENE_NAME_STORY_MODE_4_MAIN_EXTRANCE = "SceneStoryMode_4_Main_Entrance";
    public const string SCENE_NAME_STORY_MODE_5_MAIN_SECOND_FLOOR = "SceneStoryMode_5_Main_Entrance_2nd_Floor";
    public const string SCENE_NAME_STORY_MODE_6_MAIN_THIRD_FLOOR = "SceneStoryMode_6_Main_Entrance_3rd_Floor";
    public const string SCENE_NAME_STORY_MODE_7_BUILDING_B_FIRST_FLOOR = "SceneStoryMode_7_Building_B_1st_Floor";
    public const string SCENE_NAME_STORY_MODE_8_BUILDING_B_SECOND_FLOOR = "SceneStoryMode_8_Building_B_2nd_Floor";
    public const string SCENE_NAME_STORY_MODE_9_BUILDING_B_THIRD_FLOOR = "SceneStoryMode_9_Building_B_3rd_Floor";
    public const string SCENE_NAME_STORY_MODE_10_BUILDING_B_FOURTH_FLOOR = "SceneStoryMode_10_Building_B_4th_Floor";
    public const string SCENE_NAME_STORY_MODE_11_CORRIDOR_CONNECTION_A_TO_B_3RD_FLOOR = "SceneStoryMode_11_Building_B_3rd_Corridor_Connection";
    /// <summary>
    /// The basement levels B1 to B3 appear as E1 to E3 in the titles, so a title can't be derived
    /// from the scene name.
    /// </summary>
    public const string SCENE_NAME_STORY_MODE_12_BUILDING_B_BASEMENT_B1 = "SceneStoryMode_12_Building_B_Basement_B1";
    public const string SCENE_NAME_STORY_MODE_13_BUILDING_B_BASEMENT_B2 = "SceneStoryMode_13_Building_B_Basement_B2";
    public const string SCENE_NAME_STORY_MODE_14_BUILDING_B_BASEMENT_B3 = "SceneStoryMode_14_Building_B_Basement_B3";
    public const string SCENE_NAME_STORY_MODE_16_ENGINE_ROOM_A = "SceneStoryMode_16_EngineRoom_A";
    public const string SCENE_NAME_STORY_MODE_17_ENGINE_ROOM_B = "SceneStoryMode_17_EngineRoom_B";
    public const string SCENE_NAME_STORY_MODE_18_INFORMATION_LOBBY = "SceneStoryMode_18_InformationLobby";
    public const string SCENE_NAME_STORY_MODE_19_PROTECTED_ENGINE_ROOM_C = "SceneStoryMode_19_ProtectedtEngineRoom_C";
    public const string SCENE_NAME_STORY_MODE_20_GYM = "SceneStoryMode_20_Gym";
    public const string SCENE_NAME_STORY_MODE_21_OFFICE = "SceneStoryMode_21_Office";
    public const string SCENE_NAME_STORY_MODE_22_BUILDING_B_BASEMENT_B3_2 = "SceneStoryMode_22_Building_B_Basement_B3_2";
    /// <summary>
    /// The value follows the pattern of the school yard scene instead of the numbered ones.
    /// </summary>
    public const string SCENE_NAME_STORY_MODE_24_HILLS = "SceneFinalOutputForest";
    public const string SCENE_NAME_STORY_MODE_25_LIGHTHOUSE = "SceneStoryMode_25_Lighthouse";
    public const string SCENE_NAME_STORY_MODE_26_LIGHTHOUSE_HOUSE = "SceneStoryMode_26_LighthouseHouse";
    public const string SCENE_NAME_STORY_MODE_27_MILL = "SceneStoryMode_27_Mill";
    public const string SCENE_NAME_STORY_MODE_28_MILL_BehindHouse = "SceneStoryMode_28_Mill_BehindHouse";
    public const string SCENE_NAME_STORY_MODE_GAME_OVER_SCREEN = "SceneStoryMode_GameOver";
    public const string SCENE_NAME_DREAMVILLAGE_0 = "SceneDreamvillage";
    public const string SCENE_NAME_DREAMVILLAGE_1_HOUSE_1_MIYANES_HOME = "SceneDreamvillage_House_1_Miyanes_Home";

    /// <summary>
    /// Keys are compared by exact text, including upper and lower case. Entries are set through the
    /// indexer, so if two constants ever had the same value, the later title would silently replace
    /// the earlier one instead of failing at the start.
    /// </summary>
    private static readonly Dictionary<string, string> SceneTitles = new()
    {
        [SCENE_NAME_MAP_TWO] = "Tokaze Origin - Map Two",
        [SCENE_NAME_STORY_MODE] = "Tokaze School Yard",
        [SCENE_NAME_STORY_MODE_2_STORAGE_ROOM_1] = "Storage Room A",
        [SCENE_NAME_STORY_MODE_3_STORAGE_ROOM_2] = "Storage Room B",
        [SCENE_NAME_STORY_MODE_4_MAIN_EXTRANCE] = "Building A - 1st Floor",
        [SCENE_NAME_STORY_MODE_5_MAIN_SECOND_FLOOR] = "Building A - 2nd Floor",
        [SCENE_NAME_STORY_MODE_6_MAIN_THIRD_FLOOR] = "Building A - 3rd Floor",
        [SCENE_NAME_STORY_MODE_7_BUILDING_B_FIRST_FLOOR] = "Building B - 1st Floor",
        [SCENE_NAME_STORY_MODE_8_BUILDING_B_SECOND_FLOOR] = "Building B - 2nd Floor",
        [SCENE_NAME_STORY_MODE_9_BUILDING_B_THIRD_FLOOR] = "Building B - 3rd Floor",
        [SCENE_NAME_STORY_MODE_10_BUILDING_B_FOURTH_FLOOR] = "Building B - 4th Floor",
        [SCENE_NAME_STORY_MODE_11_CORRIDOR_CONNECTION_A_TO_B_3RD_FLOOR] = "Connection Bridge A-B",
        [SCENE_NAME_STORY_MODE_12_BUILDING_B_BASEMENT_B1] = "Basement B - E1",
        [SCENE_NAME_STORY_MODE_13_BUILDING_B_BASEMENT_B2] = "Basement B - E2",
        [SCENE_NAME_STORY_MODE_14_BUILDING_B_BASEMENT_B3] = "Basement B - E3",
        [SCENE_NAME_STORY_MODE_16_ENGINE_ROOM_A] = "Engine Room A",
        [SCENE_NAME_STORY_MODE_17_ENGINE_ROOM_B] = "Engine Room B",
        [SCENE_NAME_STORY_MODE_18_INFORMATION_LOBBY] = "Information Lobby",
        [SCENE_NAME_STORY_MODE_19_PROTECTED_ENGINE_ROOM_C] = "Special Storage Room C",
        [SCENE_NAME_STORY_MODE_20_GYM] = "Tokaze Gym",
        [SCENE_NAME_STORY_MODE_21_OFFICE] = "Building G - Teachers' Office (Faculty)",
        [SCENE_NAME_STORY_MODE_22_BUILDING_B_BASEMENT_B3_2] = "Basement B - E",
        [SCENE_NAME_STORY_MODE_24_HILLS] = "Tokaze Forest",
        [SCENE_NAME_STORY_MODE_25_LIGHTHOUSE] = "Lighthouse",
        [SCENE_NAME_STORY_MODE_26_LIGHTHOUSE_HOUSE] = "Lighthouse Living House",
        [SCENE_NAME_STORY_MODE_27_MILL] = "Mill",
        [SCENE_NAME_STORY_MODE_28_MILL_BehindHouse] = "Old and moldy House",
        [SCENE_NAME_STORY_MODE_GAME_OVER_SCREEN] = "Game Over Scene",
        [SCENE_NAME_DREAMVILLAGE_0] = "Dreamvillage",
        [SCENE_NAME_DREAMVILLAGE_1_HOUSE_1_MIYANES_HOME] = "Your Home",
    };

    /// <summary>
    /// Unknown names give an empty text instead of an exception, so a caller can test for a missing
    /// title. For example, "SceneStoryMode_27_Mill" gives "Mill", but "Quessa_QZ" gives "". A null
    /// name throws, because the dictionary accepts no null key.
    /// </summary>
    public static string gimmeNiceNameForScene(string name) => SceneTitles.GetValueOrDefault(name, "");
}
