using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Poses;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

[PartOf(Home.View)]
public sealed class ViewActions : Component
{
    private const float RoundTrip = 8f;

    private Routine? _trip;

    private FollowCamera Eye => Object.Get<FollowCamera>()!;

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
            new("With all buttons", () => Leave(photos.OnClick_TakePictureScreenshotInventory), "picture"),
            new("With all buttons in 7 seconds", () => Leave(() => photos.OnClick_TakePictureScreenshotWithDelay(withButtons: true)), "clock"),
        ];
    }

    private static void Leave(Action take)
    {
        ActionMenu.Instance.CloseList();
        take();
    }

    private bool Follows => Eye.SwingsRound;

    [MenuAction("UTIL_LVL3", "V4", State = nameof(Follows))]
    private void FollowOrStay()
    {
        Eye.SwingsRound = !Eye.SwingsRound;
        MotionTextManager.Instance.instentiateTextWithMotion2D(Eye.SwingsRound ? "The camera turns with you" : "The camera stays where you put it");
    }

    [MenuAction("UTIL_LVL10", "V1")]
    private void GoRound()
    {
        _trip?.Stop();
        _trip = StartRoutine(Go());

        IEnumerable<Wait> Go()
        {
            for (float t = 0f; t < RoundTrip; t += World.Time.Delta)
            {
                Eye.Turn(360f / RoundTrip * World.Time.Delta);
                yield return Wait.Frame;
            }
        }
    }

    private void Toggle(CameraView view)
    {
        Eye.Target.Object.Get<Aiming>()?.Stop();
        Eye.View = Eye.View == view ? CameraView.Shoulder : view;
    }
}
