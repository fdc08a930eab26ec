/*
 * Opens the player page for a given player, or for the one at this machine. Other code needs just
 * this class, since the page is reached through IPage.
 */
using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

public static class PlayerDoor
{
    internal static readonly MenuDoor Entrance = new("player", "Player", "person");

    internal interface IPage
    {
        void Show(ListedPlayer player);
    }

    public static void OpenOwn(World world, SideMenu? from) => Open(world, new ListedPlayer { Name = AllStaticMemberVariable.MP_PLAYERS_USER_NAME }, from);

    /// <param name="player">The account number is enough; the page loads the rest.</param>
    public static void Open(World world, ListedPlayer player, SideMenu? from = null)
    {
        // The menu must be open before its screen can be looked up; if that screen is no IPage,
        // the player isn't shown.
        SideMenu.Open(world, Entrance, from);
        if (world.Interface.Screen<SideMenu>() is IPage page)
        {
            ((SideMenu)page).Reopen = () => Open(world, player, from);
            page.Show(player);
        }
    }
}
