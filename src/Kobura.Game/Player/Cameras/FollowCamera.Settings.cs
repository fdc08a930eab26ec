using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

public sealed partial class FollowCamera
{
    private const float UsualTurnSpeed = 24f;

    private const float UsualFollowing = 9f;

    private static readonly float[] Distances = [7f, 5.8f, 4.7f, 3.6f, 2.9f, 2.1f, 1.4f];

    [Listed]
    private static readonly SettingsEffect Effect = new(static world => world.First<FollowCamera>()?.TakeSettings());

    private void TakeSettings()
    {
        var config = SaveGame.Instance.newJSON.jsonConfig;
        Sensitivity = UsualSensitivity * config.cameraRotationSpeed / UsualTurnSpeed;
        HoldsPointer = config.controls.mouseLooks;
        Side = Math.Sign(config.CAM_OFFCENTER_N);
        Usual = Distances[Math.Clamp(config.cameraCloseUp, GameSettings.Farthest, GameSettings.Closest) - GameSettings.Farthest];
        if (EditionHas.CameraInDetail)
        {
            Offset = Math.Abs(config.CAM_OFFCENTER_N) / (float)Math.Max(1, Math.Abs(AllStaticMemberVariable.CAM_LEFT_POS()));
            (FieldOfView, Lift) = (config.VW_CAMERA_FIELD_OF_VIEW, config.VW_CAMERA_HEIGHT / 100f);
            SwingsRound = config.VW_CAMERA_FOLLOW;
            (SwingSpeed, SwingDelay) = (config.VW_CAMERA_MOVE_SPEED / UsualFollowing, config.VW_CAMERA_TURN_SPEED);
        }
    }
}
