/*
 * Offers online worlds in a list that starts with everybody's. Picking one leads to Host, which
 * turns away a world above the weight limit, then hands it to Chosen if a caller has set that, or
 * else opens the rooms menu to host a new room there.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Protocol.Creations;
using Kobura.Stage.Interface;

namespace Kobura.Game.UserContent.Worlds;

[Screen("worlds-lobby")]
[MenuDoor("Worlds", "globe", "Built by players, to meet in", Order = 13, Group = MenuGroup.Others)]
public sealed class WorldsLobby : SideMenu
{
    public static MenuDoor Entrance { get; } = new("worlds-lobby", "Worlds", "globe");

    /// <summary>Called with the chosen world; null to open a new room with it.</summary>
    internal Action<ListedCreation>? Chosen { get; set; }

    protected override string Title => "Worlds";

    protected override string Icon => "globe";

    protected override Widget Content()
    {
        var list = WorldList.Make(this, "Open a room there", (listed, _) => Host(listed));
        list.ShowEverybodys();
        return list;
    }

    private void Host(ListedCreation world)
    {
        if (world.Weight > BuiltWorld.MostWeight)
        {
            Interface.Notice("This world is too big for this room", Roles.Failure);
            return;
        }

        if (Chosen is not null)
        {
            Chosen(world);
            return;
        }

        // The menu is opened first because the next line looks up its screen; if none is found,
        // nothing is hosted.
        Open(World, RoomsMenu.Entrance, this);
        Interface.Screen<RoomsMenu>()?.Host(world);
    }
}
