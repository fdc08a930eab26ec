/*
 * Lists the doors of MenuDoor.Others that are open to this player, one row each, and a click opens
 * the door's screen.
 */
using Kobura.Engine;

namespace Kobura.Game.Interface;

/// <summary>The start menu's less frequent ways.</summary>
[Screen("more")]
[MenuDoor("More", "menu", Order = 60, IsFirst = true)]
public sealed class MoreMenu : SideMenu
{
    protected override string Title => "More";

    protected override string Icon => "menu";

    protected override Widget Content()
    {
        var column = new Column { Gap = 6f };
        // False sorts before true, so doors for administrators or moderators come last; the sort
        // is stable and keeps the table's order otherwise.
        foreach (var door in MenuDoor.Others.Where(d => d.IsOpen(World)).OrderBy(static d => d.IsForAdmins || d.IsForModerators))
        {
            column.Children.Add(new ListRow(door.Icon, door.Title, door.Caption, () => Open(World, door, this), new Icon("forward", 18f)) { MinHeight = 60f });
        }

        return new ScrollView { Children = { column } };
    }
}
