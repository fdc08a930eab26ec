using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

/// <summary>
/// Greets the player anew on the return to the menu after a long time: the profile is old by then. A map stays as it was left, alone as well as in a
/// room.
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
            if (World.Time.RealNow - left >= Longest && AllStaticMemberVariable.isSTARTSCENELOADED())
            {
                Renew();
            }
        }
    }

    private void Renew()
    {
        if (World.Interface.Screen<HomeScreen>() is { } menu && World.Interface.Top != menu)
        {
            // What lies over the menu may hold an unsent letter.
            long? account = AllStaticMemberVariable.basicUser?.accountNumber;
            AccountProfile.Load(this, _ =>
            {
                if (account > 0 && AllStaticMemberVariable.basicUser?.accountNumber != account)
                {
                    // Sent now, it would be another account's.
                    Restart.Go();
                }
            });
            return;
        }

        MotionTextManager.Instance.instentiateTextWithMotion2D(". . . Reconnect");
        LoadingScene.Go(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());
    }
}
