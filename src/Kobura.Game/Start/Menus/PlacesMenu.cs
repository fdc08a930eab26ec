/*
 * Lists the scenes an administrator can travel to and goes to the one that is clicked. The scene
 * name serves as the caption and as the target, while TitleOf finds a readable title.
 */
using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Game.Places.Story;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

[Screen("places")]
[MenuDoor("All places", "map", "For administrators", Order = 140, IsForAdmins = true)]
public sealed class PlacesMenu : SideMenu
{
    protected override string Title => "All places";

    protected override string Icon => "map";

    protected override Widget Content()
    {
        // Scenes of the catalogue are listed if they are the start scene or belong to a journey;
        // those of PlacePlans follow unfiltered.
        string[] scenes =
        [
            .. World.Catalogue.SceneNames.Where(static s => s == AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN() || Journey.All.Any(j => j.Scene == s)),
            .. PlacePlans.Scenes,
        ];
        var list = new ScrollList { RowHeight = 56f };
        // Travel is handed to LeaveOrAsk as a callback, so it doesn't start directly from the
        // click.
        list.Show(scenes, scene => new ListRow("place", TitleOf(scene), scene, () => LeavingLoss.LeaveOrAsk(World, () => MapExit.Instance.Travel(scene))));
        return list;
    }

    /// <summary>
    /// The journey's title comes first, then the nice name; a scene with neither is shown as "Start
    /// menu".
    /// </summary>
    private static string TitleOf(string scene) =>
        Journey.To(scene)?.Title ?? (AllStaticMemberVariable.gimmeNiceNameForScene(scene) is { Length: > 0 } name ? name : "Start menu");
}
