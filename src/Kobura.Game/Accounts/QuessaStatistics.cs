/*
 * Tells the server what the player does, in two ways. Single actions go through Count into the
 * Outbox, with a limit on how many may wait, while scores, looks and placed things are asked of
 * WebApi directly. Record chooses the score fields by the rules of the edition, and postGeneral
 * adds those that all editions share. Apart from these calls, a routine begun in OnStart sends a
 * heartbeat and notices when a new day begins.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.Game.Accounts;

/// <summary>Reports the player's actions to the server for statistics and rankings.</summary>
[PartOf(Home.Game)]
public sealed class QuessaStatistics : Manager<QuessaStatistics>
{
    /// <summary>
    /// From this number of runes on, DaysScore gives 0.
    /// </summary>
    private const int LeastScorelessRunes = 66;

    private const float HeartbeatSeconds = 300f;

    /// <summary>
    /// Counted per function name, not per player or field.
    /// </summary>
    private const int MostWaitingPerAction = 25;

    /// <summary>
    /// The lambda is static and captures nothing of the sender, because the answer may arrive after
    /// a restart. It reaches the manager of that moment through Instance.
    /// </summary>
    [Listed]
    private static readonly OutboxAnswer Met = new("scanUnique", static (_, _, reply) =>
    {
        if (reply.Text == "UNIQUE_SCAN")
        {
            Instance.StartRoutine(TellOfNewPartner());
        }
    });

    /// <summary>
    /// Only these actions can be reported together with a partner. For others postUniqueScan shows
    /// an error text and sends nothing.
    /// </summary>
    private static readonly Dictionary<DoStats, string> PartnerActions = new()
    {
        [DoStats.SCANS] = "SCAN",
        [DoStats.HUG] = "HUG",
        [DoStats.HOLD_HANDS] = "HOLD_HANDS",
        [DoStats.HIGH_FIVE] = "HIGH_FIVE",
        [DoStats.GIVE_GIFT] = "GIVE_GIFT",
    };

    public void postStat(DoStats statsOption) => Count(statsOption.Action());

    public void postDuel(DoStats statsOption, string other) => Count(statsOption.Action(), new ExtraParam("user_name_her", other));

    public void postGeneral(string lastSeen)
    {
        // Record builds a new list at each call, so the fields added below end up in this report
        // only.
        var fields = Record();
        fields.Add(new("dragon", Text(DRAGONS.getDragonsCount())));
        fields.Add(new("runes", Text(Runes.Total)));
        fields.Add(new("clan", MP_CLASS.MP_CLAN_NAME));
        fields.Add(new("last_seen", lastSeen));
        fields.Add(new("system", Systems.Own));
        fields.Add(new("equipment", Base64Encode(AvatarStyle.Current.OwnLook())));
        Report(!EditionHas.ScoreByLoyalty ? "inserHighscoreQZ" : "inserHighscore", [.. fields]);
    }

    public void postLook() => Report("addEquipment", new ExtraParam("equipment", Base64Encode(AvatarStyle.Current.OwnLook())));

    /// <summary>Counts an action with another player. The same action with the same player counts only once.</summary>
    public void postUniqueScan(string herUsername, DoStats statsOption)
    {
        if (!PartnerActions.TryGetValue(statsOption, out string? action))
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D("something went wrong");
            return;
        }

        // All partner actions share this one function name, and so they also share one limit of
        // waiting messages.
        Count("scanUnique", new("user_name_her", herUsername), new("user_action", action));
    }

    public void postWithPartner(DoStats statsOption, int partnerViewID)
    {
        // The view must belong to an object tagged as a player and have an owner. Otherwise
        // neither the partner action nor the general count is sent.
        if (World.All<NetView>().FirstOrDefault(v => v.Id == partnerViewID && v.Object.Tag == Tag.PLAYER)?.Owner is not { } partner)
        {
            World.Log.Error($"Partner not found: {partnerViewID}");
            return;
        }

        postUniqueScan(partner.Name, statsOption);
        // A gift is reported only with its partner, while the other actions are also added to the
        // general count.
        if (statsOption != DoStats.GIVE_GIFT)
        {
            postStat(statsOption);
        }
    }

    /// <summary>Reports that the player placed something in a room with many players.</summary>
    public void postTrackSpammer(Vector3 scale, string userName, string key, string tKey)
    {
        // In rooms below the threshold from the settings nothing is sent at all.
        int players = World.FindAllTagged(Tag.PLAYER).Count;
        if (players < AllStaticMemberVariable.AISettings.TRACK_SPAMMER_IN_MIN_ROOM_COUNT())
        {
            return;
        }

        ExtraParam[] fields =
        [
            new("scale_x", Text(scale.X)), new("scale_y", Text(scale.Y)), new("scale_z", Text(scale.Z)),
            new("userName", userName), new("key", key), new("tKey", tKey), new("player_in_room", Text(players)),
        ];
        WebApi.Ask(this, "trackSpammers", fields, static reply =>
        {
            // The flag is only ever raised here: a later reply with another status doesn't clear
            // it. "DISCONNECT" leads to the start menu as well, but leaves the flag as it was.
            BANNED_FROM_BUILDING_AND_DSTRIBUTIONS |= reply.Status == "BANNED";
            if (reply.Status is "BANNED" or "DISCONNECT")
            {
                MotionTextManager.Instance.instentiateTextWithMotion2D(reply.Message);
                MapExit.Instance.GoToStartMenu();
            }
        });
    }

    protected override void OnStart() => StartRoutine(Heartbeat());

    /// <summary>
    /// The invariant culture keeps the decimal point whatever the machine's language: 0.5 is sent
    /// as "0.5", never as "0,5".
    /// </summary>
    private static string Text(IFormattable number) => number.ToString(null, CultureInfo.InvariantCulture);

    private static List<ExtraParam> Record()
    {
        var save = SaveGame.Instance.newJSON;
        // Days are checked before levels, so an edition with both settings reports days.
        if (EditionHas.ScoreByDays)
        {
            return
            [
                new("user_name", MP_PLAYERS_USER_NAME), new("score", Text(DaysScore())), new("rawTotalPlayed", Text(save.jsonAI.rawTotal)),
                new("rawTotalPlayedRecord", Text(save.jsonAI.rawPlayStreakRecord)), new("rawTotalPlayedCurrent", Text(save.jsonAI.rawPlayStreak)),
                new("wheels", Text(save.jsonAI.rawWheels)),
            ];
        }

        // Without a profile the level fields are sent as 0 and empty text. The last variant is the
        // only one that sends the user name in lower case.
        return EditionHas.ScoreByLevel
            ?
            [
                new("user_name", MP_PLAYERS_USER_NAME), new("difficultyMap2", Text(basicUser?.vw_highest_difficulty_map_2 ?? 0)),
                new("exp", basicUser?.vw_exp ?? ""),
            ]
            :
            [
                new("user_name", MP_PLAYERS_USER_NAME.ToLowerInvariant()), new("score", Text(Score())),
                new("quests", Text(SaveGame.Instance.getStorymodeAccomplishedQuests())),
                new("qphotos", Text(save.jsonPossession.miyanesTakenArchivedPictures.Count)),
                new("qfiles", Text(Discovery.FoundCount)), new("loyalty", Text(PLAYER_LOYALTY_TOTAL_COLLECTED)),
            ];
    }

    private static IEnumerable<Wait> TellOfNewPartner()
    {
        yield return Wait.Seconds(1.7f);
        AudioManagerArchive.Instance.playAudioSucess();
        MotionTextManager.Instance.instentiateTextWithMotion2D("The first time with this player", MotionTextManager.DoColor.Green, false, 40);
    }

    /// <summary>
    /// Drops the reply, so callers don't learn whether a report arrived.
    /// </summary>
    private void Report(string func, params ExtraParam[] fields) => WebApi.Ask(this, func, fields, static _ => { });

    private static void Count(string func, params ExtraParam[] fields)
    {
        // With 25 messages of this name waiting, the next one is dropped rather than queued. Room
        // appears again as the waiting ones leave the Outbox.
        if (Outbox.Instance.Messages.Count(m => m.Func == func) < MostWaitingPerAction)
        {
            Outbox.Instance.Send(func, fields);
        }
    }

    private IEnumerable<Wait> Heartbeat()
    {
        // The day of the start counts as noted, so the profile is fetched here only after midnight
        // UTC. If the game starts at 23:58, the first beat at about 00:03 sees the new date.
        var noted = DateTime.UtcNow.Date;
        while (true)
        {
            yield return Wait.RealSeconds(HeartbeatSeconds);
            yield return Wait.For(WebApi.Ask("incrementHeartbeat"));
            var today = DateTime.UtcNow.Date;
            if (today != noted)
            {
                // The server counts a day of play when the profile is fetched, and some players never close the game.
                var asked = WebApi.Ask("getBasicInformationV3");
                yield return Wait.For(asked);
                // Only a reply that looks like a JSON object marks the day as done. After any
                // other reply the old date stays, and the next beat, about five minutes later,
                // tries again.
                noted = asked.Result.Text.StartsWith('{') ? today : noted;
            }
        }
    }

    private static int Score()
    {
        var save = SaveGame.Instance.newJSON;
        // A quest counts ten, a photo or a find one, and a negative number of quests counts as 0.
        // Loyalty 120 with 7 quests, 4 photos and 3 finds gives 120 + 70 + 4 + 3 = 197.
        return EditionHas.ScoreByDays
            ? DaysScore()
            : PLAYER_LOYALTY_TOTAL_COLLECTED + (Math.Max(0, SaveGame.Instance.getStorymodeAccomplishedQuests()) * 10)
              + save.jsonPossession.miyanesTakenArchivedPictures.Count + Discovery.FoundCount;
    }

    /// <summary>Players with very many runes score 0, so that others can lead.</summary>
    private static int DaysScore()
    {
        var days = SaveGame.Instance.newJSON.jsonAI;
        // With 40 days in total, a streak of 5, a record of 12, 3 wheels and 2 runes the score is
        // 40 + 5 + 12 + 3 + 200 = 260. The step is sharp: 65 runes still add 6500, and 66 make the
        // whole score 0.
        return Runes.Total >= LeastScorelessRunes
            ? 0
            : days.rawTotal + days.rawPlayStreak + days.rawPlayStreakRecord + days.rawWheels + (Runes.Total * 100);
    }
}
