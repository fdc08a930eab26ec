/*
 * Defines the two stories that Tale finds through its list, with the scenes and editions in which
 * they apply.
 */
using Kobura.Stage;

namespace Kobura.Game.Story;

internal static class Tales
{
    [Listed(Order = 1)]
    private static readonly Tale Tokaze = new()
    {
        Folder = "tokaze",
        IsInEdition = static () => EditionHas.TokazeStory,
        TakesPlaceIn = static scene => scene != AllStaticMemberVariable.SCENE_GIRL_QZ,
        Owns = static scene => scene != AllStaticMemberVariable.SCENE_NAME_MAP_TWO && AllStaticMemberVariable.gimmeNiceNameForScene(scene).Length > 0,
        HasManyPlaces = true,
        TitlePrefix = "Story/",
        NoTorchText = "You have no torch yet. Yours lies in the garage of your home.",
        EndingPaper = "THE_END",
    };

    /// <summary>
    /// Accepts any scene in any edition, so Tale.Now finds a story where Tokaze doesn't apply.
    /// Listed ahead of Tokaze, it would hide that one.
    /// </summary>
    [Listed(Order = 9)]
    private static readonly Tale SchoolTown = new() { Folder = "school", IsInEdition = static () => true, TakesPlaceIn = static _ => true };
}
