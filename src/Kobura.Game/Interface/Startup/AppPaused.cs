using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Interface;

/// <summary>
/// Connects anew when the player comes back to the window after a long time: rooms and profile are old by then. Who
/// plays alone finds their map as they left it.
/// </summary>
[PartOf(Home.Game)]
public sealed class AppPaused : Manager<AppPaused>
{
    private const double Longest = 150d;
    private double? _leftAt;

    protected override void OnFrame(float seconds)
    {
        if (!World.Input.HasFocus)
        {
            _leftAt ??= World.Time.RealNow;
        }
        else if (_leftAt is { } left)
        {
            _leftAt = null;
            if (World.Time.RealNow - left >= Longest && !AllStaticMemberVariable.OFFLINE_MODE && World.Interface.Screen<LoadingSceneActual>() is null)
            {
                MotionTextManager.Instance.instentiateTextWithMotion2D(". . . Reconnect");
                LoadingScene.Go(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());
            }
        }
    }
}
