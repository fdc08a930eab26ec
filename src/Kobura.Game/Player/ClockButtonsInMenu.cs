/*
 * Builds a row of the pause menu from the clock buttons that aren't marked as reachable in menus,
 * and reads each button's face once, when the row is built.
 */
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>Shows the buttons beside the map's clock also in the pause menu, for players without a mouse.</summary>
internal static class ClockButtonsInMenu
{
    [Listed(Order = 50)]
    private static readonly PauseRow Row = new(static menu =>
    {
        var buttons = new Grid { Gap = 12f };
        // A hidden button returns null, which becomes a default face without a tip and is filtered
        // out here.
        foreach (var (button, face) in Doors.All<ClockButton>().Where(static b => !b.IsReachableInMenus)
            .Select(b => (Button: b, Face: b.Face(menu.World) ?? default)).Where(static b => b.Face.Tip?.Length > 0))
        {
            buttons.Children.Add(new Button(face.Tip, () =>
            {
                menu.Close();
                button.Press(menu.World);
            }, icon: face.Icon)
            {
                Name = "clock-" + button.Name,
            });
        }

        // A single button gets the whole width instead of half of it.
        buttons.Columns = Math.Min(2, buttons.Children.Count);
        return buttons;
    });
}
