using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Accounts;

/// <summary>Loads the player's profile from the server.</summary>
[GameStateHolder]
public static class AccountProfile
{
    public static bool CanWait;

    private const double SecondsToAnswer = 10d;

    private const float FirstPause = 2f, LongestPause = 30f;

    static AccountProfile() => GameState.SetStartValues(typeof(AccountProfile));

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

    /// <summary>The server makes an account for a new device.</summary>
    public static void Load(Component owner, Action<bool> done)
    {
        owner.StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            BasicUser? profile = null;
            yield return Wait.Run(Ask(owner.World, came => profile = came));
            if (profile is not null)
            {
                Take(profile);
            }

            done(profile is not null);
        }
    }

    /// <param name="status">Called with texts for the player.</param>
    public static IEnumerable<Wait> Insist(World world, Action<BasicUser> done, Action<string> status)
    {
        for (float pause = FirstPause; ; pause = MathF.Min(pause * 1.6f, LongestPause))
        {
            BasicUser? profile = null;
            yield return Wait.Run(Ask(world, came => profile = came));
            if (profile is not null)
            {
                done(profile);
                yield break;
            }

            status("Something went wrong - trying again");
            yield return Wait.RealSeconds(pause);
            status("re-connecting . . .");
        }
    }

    public static void Take(BasicUser profile)
    {
        BasicInformationMapper.mapBasicUser(profile);
        AllStaticMemberVariable.basicUser = profile;
    }

    private static IEnumerable<Wait> Ask(World world, Action<BasicUser?> done)
    {
        double patience = world.Time.RealNow + SecondsToAnswer;
        yield return Wait.Until(() => GameState.ServerAddress.Length > 0 || world.Time.RealNow > patience);
        var asked = WebApi.Ask("getBasicInformationV3", [new ExtraParam("language", TranslationManager.Code)]);
        yield return Wait.For(asked);
        done(Records.TryFromJson<BasicUser>(asked.Result.Text) is { userName.Length: > 0 } profile ? profile : null);
    }

    public static void Forget() => (AllStaticMemberVariable.basicUser, CanWait) = (null, false);
}
