/*
 * Lists every scene name of the catalogue with its readable name as the caption. A click switches
 * to offline mode and then loads the scene.
 */
using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Interface;

/// <summary>Leads administrators straight to any scene of the game.</summary>
[Screen("places")]
[MenuDoor("All places", "map", "For administrators", Order = 140, IsForAdmins = true)]
public sealed class PlacesMenu : SideMenu
{
    protected override string Title => "All places";

    protected override string Icon => "map";

    protected override Widget Content()
    {
        string[] scenes = [.. World.Catalogue.SceneNames];
        var list = new ScrollList { RowHeight = 56f };
        list.Show(scenes, scene => new ListRow("place", scene, AllStaticMemberVariable.gimmeNiceNameForScene(scene), () =>
        {
            AudioManagerArchive.Instance.playAudioClick();
            // Set before LoadingScene.Go, so that offline mode is already on when the scene begins
            // to load.
            AllStaticMemberVariable.OFFLINE_MODE = true;
            LoadingScene.Go(scene);
        }));
        return list;
    }
}
