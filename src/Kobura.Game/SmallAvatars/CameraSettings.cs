/*
 * Adds a block of camera controls to the Controls page of the settings. The rows start from the
 * values in the config when the page is built, and write changes back through the keeper.
 */
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.SmallAvatars;

internal static class CameraSettings
{
    /// <summary>
    /// Both ends of the aside slider are multiples of the step, so the middle, 0, can be reached
    /// exactly.
    /// </summary>
    private const int Step = 3, MostAsideSetting = 60;

    [Listed]
    private static readonly SettingsRows Rows = new("Controls", static page =>
    {
        // Without this edition feature not even the heading is added.
        if (!EditionHas.DetailedCameraSettings)
        {
            return;
        }

        var (keeper, config) = (page.Keeper, page.Keeper.Config);
        page.AddHeading("Camera in detail");
        page.AddSlider("Aside", (-MostAsideSetting, MostAsideSetting, Step), config.CAM_OFFCENTER_N, static v => $"{v:0}", v => keeper.Change(c => c.CAM_OFFCENTER_N = (int)v));
        page.AddSlider("Height", (0f, 60f, Step), config.VW_CAMERA_HEIGHT, static v => $"{v:0}", v => keeper.Change(c => c.VW_CAMERA_HEIGHT = v));
        page.AddSlider("Field of view", (40f, 80f, 1f), config.VW_CAMERA_FIELD_OF_VIEW, static v => $"{v:0}°", v => keeper.Change(c => c.VW_CAMERA_FIELD_OF_VIEW = v));
        page.AddSwitch("Follows by itself", config.VW_CAMERA_FOLLOW, on => keeper.Change(c => c.VW_CAMERA_FOLLOW = on));
        page.AddSlider("Follows how fast", (1f, 20f, 1f), config.VW_CAMERA_MOVE_SPEED, static v => $"{v:0}", v => keeper.Change(c => c.VW_CAMERA_MOVE_SPEED = v));
        // Shown to the player as a delay in seconds, although the field is named for a speed.
        page.AddSlider("Delay", (0f, 5f, 0.5f), config.VW_CAMERA_TURN_SPEED, static v => $"{v:0.0} s", v => keeper.Change(c => c.VW_CAMERA_TURN_SPEED = v));
    });
}
