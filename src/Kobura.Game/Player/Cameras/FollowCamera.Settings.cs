/*
 * Copies the saved camera choices into the follow camera. OnWake runs it before the camera is set
 * up, and Effect runs it on the world's first FollowCamera, if there is one.
 */
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

public sealed partial class FollowCamera
{
    private const float UsualTurnSpeedSetting = 24f;

    private const float UsualFollowSetting = 9f;

    private static readonly float[] MetresBySetting = [7f, 5.8f, 4.7f, 3.6f, 2.9f, 2.1f, 1.4f];

    [Listed]
    private static readonly SettingsEffect Effect = new(static world => world.First<FollowCamera>()?.TakeSettings());

    private void TakeSettings()
    {
        var config = SaveGame.Instance.newJSON.jsonConfig;
        // A saved speed of 24 gives the usual turn speed, and 48 doubles it.
        DegreesPerPoint = UsualDegreesPerPoint * config.cameraRotationSpeed / UsualTurnSpeedSetting;
        HasMouseLook = config.controls.mouseLooks;
        Side = Math.Sign(config.CAM_OFFCENTER_N);
        // The clamp keeps the index inside the table: the farthest step, or a value below it,
        // becomes index 0, which is 7 metres.
        UsualDistance = MetresBySetting[Math.Clamp(config.cameraCloseUp, GameSettings.FarthestCameraStep, GameSettings.NearestCameraStep) - GameSettings.FarthestCameraStep];
        if (EditionHas.DetailedCameraSettings)
        {
            // The lower bound of 1 prevents division by zero.
            AsideFactor = Math.Abs(config.CAM_OFFCENTER_N) / (float)Math.Max(1, Math.Abs(AllStaticMemberVariable.CAM_LEFT_POS()));
            (FieldOfView, LiftMetres) = (config.VW_CAMERA_FIELD_OF_VIEW, config.VW_CAMERA_HEIGHT / 100f);
            SwingsBehindAvatar = config.VW_CAMERA_FOLLOW;
            (SwingSpeedFactor, ExtraSwingDelaySeconds) = (config.VW_CAMERA_MOVE_SPEED / UsualFollowSetting, config.VW_CAMERA_TURN_SPEED);
        }
    }
}
