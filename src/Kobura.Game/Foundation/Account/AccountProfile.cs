using Kobura.Engine;
using Kobura.Game.Interface;

namespace Kobura.Game.Foundation;

/// <summary>The player's profile, fetched again after a change or when the start went on without it.</summary>
public static class AccountProfile
{
    private const double Patience = 10d;

    /// <summary>Makes sure that there is a profile; tells whether there is.</summary>
    public static void Ensure(Component owner, Action<bool> done)
    {
        if (AllStaticMemberVariable.basicUser is { userName.Length: > 0 })
        {
            done(true);
        }
        else
        {
            Load(owner, done);
        }
    }

    /// <summary>Takes the profile from the server, which makes an account for a device that has none; tells whether it came.</summary>
    public static void Load(Component owner, Action<bool> done)
    {
        owner.StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            // The own server of this game may still be starting.
            double patience = owner.World.Time.RealNow + Patience;
            yield return Wait.Until(() => GameState.ServerAddress.Length > 0 || owner.World.Time.RealNow > patience);
            var asked = WebApi.Ask("getBasicInformationV3");
            yield return Wait.For(asked);
            var profile = Records.TryFromJson<BasicUser>(asked.Result.Text);
            bool came = profile is { userName.Length: > 0 };
            if (came)
            {
                BasicInformationMapper.mapBasicUser(profile!);
                AllStaticMemberVariable.basicUser = profile;
            }

            done(came);
        }
    }

    /// <summary>Leads back to the start, which asks the server anew who the player is.</summary>
    public static void StartAgain()
    {
        AllStaticMemberVariable.basicUser = null;
        LoadingScene.Go(AllStaticMemberVariable.SCENE_NAME_START_SCREEN);
    }
}
