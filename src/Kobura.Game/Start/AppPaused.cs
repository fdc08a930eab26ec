using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

/// <summary>Reloads the player's profile in the start menu when the window regains the focus after a long time.</summary>
[PartOf(Home.Game)]
public sealed class AppPaused : Manager<AppPaused>
{
    private const double MostAwaySeconds = 150d;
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
            if (World.Time.RealNow - left >= MostAwaySeconds && AllStaticMemberVariable.isSTARTSCENELOADED())
            {
                Renew();
            }
        }
    }

    private void Renew()
    {
        if (World.Interface.Screen<HomeScreen>() is { } menu && World.Interface.Top != menu)
        {
            // Keep menus open: they may hold an unsent letter.
            long? account = AllStaticMemberVariable.basicUser?.accountNumber;
            AccountProfile.Load(this, _ =>
            {
                if (account > 0 && AllStaticMemberVariable.basicUser?.accountNumber != account)
                {
                    // The letter would now be sent from another account.
                    Restart.Go();
                }
            });
            return;
        }

        MotionTextManager.Instance.instentiateTextWithMotion2D(". . . Reconnect");
        LoadingScene.Go(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());
    }
}
