/*
 * Groups scenes into named areas, so that photos can be counted by area instead of by scene. An
 * area holds only scene names; Spots joins them with the table of PhotoSpot, and the static
 * queries search All from its start. The area for maps is derived from that same table, while the
 * others are listed by hand.
 */
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.Game.Story.Photos;

/// <param name="Key">The area's name in conversations.</param>
public sealed record PhotoArea(string Key, string Title, params IReadOnlyList<string> Scenes)
{
    /// <summary>
    /// The order matters: ScenesCountingFor takes the first area that contains a scene. Maps comes
    /// last, so a scene that is also listed above counts with its named area.
    /// </summary>
    public static IReadOnlyList<PhotoArea> All { get; } =
    [
        new("TOKAZE_HIGHSCHOOL_YARD", "Tokaze Highschool Yard", SCENE_NAME_STORY_MODE),
        new("BUILDING_A", "Building A", SCENE_NAME_STORY_MODE_4_MAIN_EXTRANCE, SCENE_NAME_STORY_MODE_5_MAIN_SECOND_FLOOR, SCENE_NAME_STORY_MODE_6_MAIN_THIRD_FLOOR),
        new(
            "BUILDING_B", "Building B", SCENE_NAME_STORY_MODE_7_BUILDING_B_FIRST_FLOOR, SCENE_NAME_STORY_MODE_8_BUILDING_B_SECOND_FLOOR,
            SCENE_NAME_STORY_MODE_9_BUILDING_B_THIRD_FLOOR, SCENE_NAME_STORY_MODE_10_BUILDING_B_FOURTH_FLOOR),
        new("BUILDING_G", "Building G - Faculty", SCENE_NAME_STORY_MODE_21_OFFICE),
        new("BUILDING_GYM", "Gym", SCENE_NAME_STORY_MODE_20_GYM),
        new(
            "BUILDING_OTHERS", "Other Buildings", SCENE_NAME_STORY_MODE_11_CORRIDOR_CONNECTION_A_TO_B_3RD_FLOOR,
            SCENE_NAME_STORY_MODE_16_ENGINE_ROOM_A, SCENE_NAME_STORY_MODE_17_ENGINE_ROOM_B, SCENE_NAME_STORY_MODE_19_PROTECTED_ENGINE_ROOM_C,
            SCENE_NAME_STORY_MODE_2_STORAGE_ROOM_1, SCENE_NAME_STORY_MODE_3_STORAGE_ROOM_2, SCENE_NAME_STORY_MODE_18_INFORMATION_LOBBY),
        new(
            Basement, "Building B - Basement", SCENE_NAME_STORY_MODE_12_BUILDING_B_BASEMENT_B1, SCENE_NAME_STORY_MODE_13_BUILDING_B_BASEMENT_B2,
            SCENE_NAME_STORY_MODE_14_BUILDING_B_BASEMENT_B3, SCENE_NAME_STORY_MODE_22_BUILDING_B_BASEMENT_B3_2),
        new(Forest, "Tokaze Forest", SCENE_NAME_STORY_MODE_24_HILLS),
        new(Village, "Tokaze Dreamvillage", SCENE_NAME_DREAMVILLAGE_0, SCENE_NAME_DREAMVILLAGE_1_HOUSE_1_MIYANES_HOME),
        new(Maps, "Maps", [.. PhotoSpot.All.Where(static s => s.At is not null).Select(static s => s.Scene).Distinct()]),
    ];

    private const string Maps = "MAPS";
    public const string Basement = "BUILDING_B_BASEMENT";
    public const string Forest = "TOKAZE_FOREST";
    public const string Village = "TOKAZE_DREAMVILLAGE";

    /// <summary>
    /// Filters anew at each enumeration.
    /// </summary>
    public IEnumerable<PhotoSpot> Spots => PhotoSpot.All.Where(s => Scenes.Contains(s.Scene));

    /// <summary>Where photos count for a quest that leads to a scene: in the scene's whole area, but on maps only in the scene itself.</summary>
    public static IReadOnlyList<string> ScenesCountingFor(string scene) => All.First(a => a.Scenes.Contains(scene)) is { Key: not Maps } area ? area.Scenes : [scene];

    /// <summary>
    /// The key must be that of an area in the table, otherwise First throws. Photos are looked up
    /// in the save game at each call: with five spots, two of them taken, the result is 2.
    /// </summary>
    public static int TakenPhotos(string key) => All.First(a => a.Key == key).Spots.Count(static s => s.IsTaken);
}
