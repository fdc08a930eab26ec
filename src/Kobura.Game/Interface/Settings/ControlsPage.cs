/*
 * Fills the page once, in its constructor, with controls that start from the values in
 * keeper.Config. Each control writes its own setting through keeper.Change as soon as it is used,
 * so there is no separate step to confirm.
 */
using Kobura.Engine;

namespace Kobura.Game.Interface;

/// <summary>The camera in maps, and the way to the keys.</summary>
public sealed class ControlsPage : SettingsPage
{
    /// <summary>
    /// The position in this list is the distance above GameSettings.Farthest, so the names must run
    /// from farthest to closest without a gap.
    /// </summary>
    private static readonly string[] Ranges = ["Farthest", "Very far", "Far", "Usual", "Near", "Very near", "Nearest"];

    private static readonly MenuDoor Keys = new("keys", "Keys and gamepad", "hand", "What does what, and how to change it");

    /// <param name="keeper">Changes the settings.</param>
    /// <param name="menu">Where the way to the keys leads back to.</param>
    public ControlsPage(SettingsKeeper keeper, SideMenu menu)
    {
        var config = keeper.Config;
        AddHeading("Camera");
        AddSlider("Speed", (6f, 60f, 2f), config.cameraRotationSpeed, static v => $"{v:0}", v => keeper.Change(c => c.cameraRotationSpeed = v));
        AddSwitch("Reversed", config.reverseCameraMovement, on => keeper.Change(c => c.reverseCameraMovement = on));
        // The clamp keeps a stored value outside the limits from giving an index below 0. The
        // choice adds Farthest back: index 2 is saved as Farthest + 2.
        int range = Math.Clamp(config.cameraCloseUp, GameSettings.Farthest, GameSettings.Closest) - GameSettings.Farthest;
        AddChoice("Distance", Ranges, range, chosen => keeper.Change(c => c.cameraCloseUp = chosen + GameSettings.Farthest));

        AddHeading("Walking");
        AddSwitch("Mouse turns the view", config.mouseLooks, on => keeper.Change(c => c.mouseLooks = on), "Hold Alt to use the pointer");
        AddSwitch("Joystick on the screen", config.showsJoystick, on => keeper.Change(c => c.showsJoystick = on));

        AddHeading("Keys");
        Children.Add(new ListRow(Keys.Icon, Keys.Title, Keys.Caption, () => SideMenu.Open(keeper.World, Keys, menu), new Icon("forward", 18f)) { MinHeight = 60f });
    }
}
