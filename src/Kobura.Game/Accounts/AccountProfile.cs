using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Accounts;

/// <summary>The player's profile, fetched again after a change or when the start went on without it.</summary>
[GameStateHolder]
public static class AccountProfile
{
    /// <summary>The player has chosen to play without the server: until the game ends it is only looked for, without a question.</summary>
    public static bool CanWait;

    private const double SecondsToAnswer = 10d;
    private const float FirstPause = 2f, LongestPause = 30f;

    static AccountProfile() => GameState.SetStartValues(typeof(AccountProfile));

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
            BasicUser? profile = null;
            yield return Wait.Run(Ask(owner.World, came => profile = came));
            if (profile is not null)
            {
                Take(profile);
            }

            done(profile is not null);
        }
    }

    /// <summary>Asks, with growing pauses, until the profile comes; <paramref name="status"/> hears of each failure and each new try.</summary>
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

    /// <summary>Makes it the profile of this run.</summary>
    public static void Take(BasicUser profile)
    {
        BasicInformationMapper.mapBasicUser(profile);
        AllStaticMemberVariable.basicUser = profile;
    }

    private static IEnumerable<Wait> Ask(World world, Action<BasicUser?> done)
    {
        // The own server of this game may still be starting.
        double patience = world.Time.RealNow + SecondsToAnswer;
        yield return Wait.Until(() => GameState.ServerAddress.Length > 0 || world.Time.RealNow > patience);
        var asked = WebApi.Ask("getBasicInformationV3", [new ExtraParam("language", TranslationManager.Code)]);
        yield return Wait.For(asked);
        done(Records.TryFromJson<BasicUser>(asked.Result.Text) is { userName.Length: > 0 } profile ? profile : null);
    }

    /// <summary>The server is asked anew who the player is.</summary>
    public static void Forget() => (AllStaticMemberVariable.basicUser, CanWait) = (null, false);
}
