/*
 * Lists the maps made for building as cards in a side menu of the start menu. Each scene name is
 * turned into a journey, and a name for which Journey.To gives null simply gets no card.
 */
using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Builder;

[Screen("builder-menu")]
[MenuDoor("Builder", "cube", Order = 25, IsInStartMenu = true)]
public sealed class BuilderMenu : SideMenu
{
    private static readonly string[] Scenes = [BuildersGreen.Name, AllStaticMemberVariable.SCENE_GIRL_QZ_VOXEL, AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY];

    protected override string Title => "Builder";

    protected override string Icon => "cube";

    protected override Widget Content() =>
        new ScrollView { Children = { new Column { Gap = 10f, Children = { Scenes.Select(Journey.To).OfType<Journey>().Select(j => JourneyMenu.Card(World, j)) } } } };
}
