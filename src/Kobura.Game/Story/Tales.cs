using Kobura.Stage;

namespace Kobura.Game.Story;

internal static class Tales
{
    [Listed(Order = 1)]
    private static readonly Tale Tokaze = new()
    {
        Folder = "tokaze",
        IsTold = static () => EditionHas.TokazeStory,
        GoesOnIn = static scene => scene != AllStaticMemberVariable.SCENE_GIRL_QZ,
        Owns = static scene => scene != AllStaticMemberVariable.SCENE_NAME_MAP_TWO && AllStaticMemberVariable.gimmeNiceNameForScene(scene).Length > 0,
        IsWide = true,
        Titles = "Story/",
        Torchless = "You have no torch yet. Yours lies in the garage of your home.",
        Ending = "THE_END",
    };

    [Listed(Order = 9)]
    private static readonly Tale SchoolTown = new() { Folder = "school", IsTold = static () => true, GoesOnIn = static _ => true };
}
