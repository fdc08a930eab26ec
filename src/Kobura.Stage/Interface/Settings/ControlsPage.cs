/*
 * Fills the settings page for the camera, walking and keys. Each control starts with the value
 * from Keeper.Config and writes the player's choice back through Keeper.Change.
 */
namespace Kobura.Stage.Interface;

public sealed class ControlsPage : SettingsPage
{
    /// <summary>
    /// Ordered from the farthest step to the nearest, as the index is the distance from
    /// FarthestCameraStep. A change of the steps' range needs a change here.
    /// </summary>
    private static readonly string[] CameraDistances = ["Farthest", "Very far", "Far", "Usual", "Near", "Very near", "Nearest"];

    private static readonly MenuDoor Keys = new("keys", "Keys and gamepad", "hand", "What does what, and how to change it");

    [Listed(Order = 3)]
    private static readonly SettingsTab Tab = new("Controls", "hand", static () => new ControlsPage());

    protected override void Fill()
    {
        var config = Keeper.Config;
        AddHeading("Camera");
        AddSlider("Speed", (6f, 60f, 2f), config.cameraRotationSpeed, static v => $"{v:0}", v => Keeper.Change(c => c.cameraRotationSpeed = v));
        AddSwitch("Reversed", config.reverseCameraMovement, on => Keeper.Change(c => c.reverseCameraMovement = on));
        // A stored step outside the range is shown as the nearest valid one; the stored value
        // changes only when the player chooses.
        int range = Math.Clamp(config.cameraCloseUp, GameSettings.FarthestCameraStep, GameSettings.NearestCameraStep) - GameSettings.FarthestCameraStep;
        AddChoice("Distance", CameraDistances, range, chosen => Keeper.Change(c => c.cameraCloseUp = chosen + GameSettings.FarthestCameraStep));

        // Only the offset's sign selects the entry: negative is 0, zero is 1, positive is 2.
        // Choosing stores CAM_LEFT_POS() times -1, 0 or 1.
        AddChoice(
            "Looks over", ["The left shoulder", "The head", "The right shoulder"], Math.Sign(config.CAM_OFFCENTER_N) + 1,
            chosen => Keeper.Change(c => c.CAM_OFFCENTER_N = (chosen - 1) * AllStaticMemberVariable.CAM_LEFT_POS()));

        AddHeading("Walking");
        AddSwitch("Mouse turns the view", config.controls.mouseLooks, on => Keeper.Change(c => c.controls.mouseLooks = on), "Hold Alt to use the pointer");
        AddSwitch("Joystick on the screen", config.controls.showsJoystick, on => Keeper.Change(c => c.controls.showsJoystick = on));

        AddHeading("Keys");
        AddDoor(Keys);
    }
}
