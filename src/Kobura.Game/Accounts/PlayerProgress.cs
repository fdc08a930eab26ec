using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Saves;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.Game.Accounts;

/// <summary>Copies the player's progress from the server into the global state and the save game. Values that don't arrive stay unchanged.</summary>
public static class PlayerProgress
{
    /// <param name="done">Receives null if anything is missing.</param>
    public static IEnumerable<Wait> Load(Action<PlayDays?> done)
    {
        var days = WebApi.Ask("getIData");
        var slots = WebApi.Ask("getSpins");
        var missions = WebApi.Ask("getAccomplishedMissions");
        var secrets = WebApi.Ask("getSecrets");
        yield return Wait.For(Task.WhenAll(days, slots, missions, secrets));
        var played = TakeDays(days.Result);
        bool isWhole = TakeWheels(slots.Result) & TakeMissions(missions.Result) & TakeSecrets(secrets.Result);
        done(isWhole ? played : null);
    }

    /// <param name="reply">The reply to "getSpins", with a "1" for each slot of the wheel of fortune that the player has won.</param>
    public static bool TakeWheels(ApiReply reply)
    {
        bool isEmpty = reply.Text == "EMPTY";
        if (!isEmpty && reply.Status is not ("0" or "1"))
        {
            return false;
        }

        Wheels.Take(isEmpty ? [] : reply.Fields.Select(static won => won == "1"));
        SaveGame.Instance.newJSON.jsonAI.rawWheels = Wheels.WonCount;
        return true;
    }

    private static PlayDays? TakeDays(ApiReply reply)
    {
        if (Records.TryFromJson<PlayDays>(reply.Text) is not { PlayStreak.Length: > 0 } played)
        {
            return null;
        }

        Wheels.Spins = played.SpinsLeft;
        var kept = SaveGame.Instance.newJSON.jsonAI;
        (kept.rawPlayStreak, kept.rawPlayStreakRecord, kept.rawTotal) = (played.RawPlayStreak, played.RawPlayStreakRecord, played.RawTotal);
        return played;
    }

    private static bool TakeMissions(ApiReply reply)
    {
        if (reply.Status is "" or "FAIL")
        {
            return false;
        }

        ACCOMPLISHED_MISSIONS = reply.Text == "NONE" ? [] : reply.Fields;
        return true;
    }

    private static bool TakeSecrets(ApiReply reply)
    {
        SaveGame.Instance.newJSON.jsonConfig.UNLOCKED_CAP |= reply.Fields.Contains("CAPE");
        return reply.Status is not ("" or "FAIL");
    }
}
