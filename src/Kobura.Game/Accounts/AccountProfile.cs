/*
 * Fetches the player's profile from the server and makes it the current one. Ask sends one request
 * and yields a profile or null. Load tries once and stores the result through Take, while
 * LoadUntilSuccess repeats with growing pauses and leaves storing to its caller. Ensure skips the
 * request when a named profile is already present.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Accounts;

[GameStateHolder]
public static class AccountProfile
{
    public static bool HasChosenOffline;

    private const double MostServerStartSeconds = 10d;

    private const float FirstPauseSeconds = 2f, LongestPauseSeconds = 30f;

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

    public static void Load(Component owner, Action<bool> done)
    {
        owner.StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            BasicUser? profile = null;
            // Ask reports through the callback, so the profile is set, or still null, when this
            // wait ends.
            yield return Wait.Run(Ask(owner.World, came => profile = came));
            if (profile is not null)
            {
                Take(profile);
            }

            done(profile is not null);
        }
    }

    public static IEnumerable<Wait> LoadUntilSuccess(World world, Action<BasicUser> done, Action<string> status)
    {
        // The pauses grow from 2 to 3.2, 5.12, about 8.2, 13.1 and 21 seconds; the next would be
        // 33.6 and is cut to 30. The loop has no end but success.
        for (float pause = FirstPauseSeconds; ; pause = MathF.Min(pause * 1.6f, LongestPauseSeconds))
        {
            BasicUser? profile = null;
            yield return Wait.Run(Ask(world, came => profile = came));
            if (profile is not null)
            {
                // Take is not called here, so the caller must do it if the profile is to become
                // the current one.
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
        // Mapped first: if that throws, basicUser keeps its former value.
        BasicInformationMapper.mapBasicUser(profile);
        AllStaticMemberVariable.basicUser = profile;
    }

    private static IEnumerable<Wait> Ask(World world, Action<BasicUser?> done)
    {
        // Waits up to ten real seconds for a server address. After that the request is made
        // anyway.
        double patience = world.Time.RealNow + MostServerStartSeconds;
        yield return Wait.Until(() => GameState.ServerAddress.Length > 0 || world.Time.RealNow > patience);
        var asked = WebApi.Ask("getBasicInformationV3", [new ExtraParam("language", TranslationManager.SignLanguageCode)]);
        yield return Wait.For(asked);
        // Text that can't be read as a profile, and a profile without a user name, both count as
        // failure.
        done(Records.TryFromJson<BasicUser>(asked.Result.Text) is { userName.Length: > 0 } profile ? profile : null);
    }

    public static void Forget() => (AllStaticMemberVariable.basicUser, HasChosenOffline) = (null, false);
}
