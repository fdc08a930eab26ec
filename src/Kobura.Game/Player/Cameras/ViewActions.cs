/*
 * Offers menu actions for the player's own camera: other views, pictures, turning with the avatar
 * and a slow circle around it. The actions change the FollowCamera on the same object, which must
 * exist, while pictures go through PhoneCameraManager.
 */
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Poses;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

[PartOf(Home.View)]
public sealed class ViewActions : Component
{
    private const float OrbitSeconds = 8f;

    private Routine? _orbit;

    private FollowCamera OwnCamera => Object.Get<FollowCamera>()!;

    [MenuAction("UTIL", "V1")]
    public void SeeWithOwnEyes() => Toggle(CameraView.Eyes);

    [MenuAction("UTIL", "V4")]
    public void TakePhone() => Toggle(CameraView.Phone);

    [MenuRows("UTIL_LVL3", "V1")]
    private static IReadOnlyList<ActionRow> Pictures()
    {
        var photos = PhoneCameraManager.Instance;
        return
        [
            new("Without the buttons", photos.OnClick_TakePictureScreenshot, "camera"),
            new("The same in 7 seconds", () => photos.OnClick_TakePictureScreenshotWithDelay(), "clock"),
            new("With all buttons", () => TakeWithoutList(photos.OnClick_TakePictureScreenshotInventory), "picture"),
            new("With all buttons in 7 seconds", () => TakeWithoutList(() => photos.OnClick_TakePictureScreenshotWithDelay(withButtons: true)), "clock"),
        ];
    }

    private static void TakeWithoutList(Action take)
    {
        // The list closes before the picture is taken, because a picture with all buttons would
        // show it too.
        ActionMenu.Instance.CloseList();
        take();
    }

    private bool Follows => OwnCamera.SwingsBehindAvatar;

    [MenuAction("UTIL_LVL3", "V4", State = nameof(Follows))]
    private void FollowOrStay()
    {
        OwnCamera.SwingsBehindAvatar = !OwnCamera.SwingsBehindAvatar;
        MotionTextManager.Instance.instentiateTextWithMotion2D(OwnCamera.SwingsBehindAvatar ? "The camera turns with you" : "The camera stays where you put it");
    }

    [MenuAction("UTIL_LVL10", "V1")]
    private void GoRound()
    {
        // Without this stop, a second press would add another routine, and both together would
        // turn the camera twice as fast.
        _orbit?.Stop();
        _orbit = StartRoutine(Go());

        IEnumerable<Wait> Go()
        {
            for (float t = 0f; t < OrbitSeconds; t += World.Time.Delta)
            {
                // 360 degrees in 8 seconds are 45 per second, so a frame of 0.02 seconds turns the
                // camera by 0.9 degrees.
                OwnCamera.Turn(360f / OrbitSeconds * World.Time.Delta);
                yield return Wait.Frame;
            }
        }
    }

    private void Toggle(CameraView view)
    {
        // Aiming ends before any change of view. Choosing the present view again leads back to the
        // shoulder.
        OwnCamera.Target.Object.Get<Aiming>()?.Stop();
        OwnCamera.View = OwnCamera.View == view ? CameraView.Shoulder : view;
    }
}
