/*
 * Covers what the game takes from a player's profile and what it tells the server about the
 * player. The first test maps two profiles one after the other to show that nothing of the first
 * account stays behind. The others post statistics through QuessaStatistics, set the server's
 * reply in the fixture's Web, run the world's clock and then look at the recorded requests or the
 * global state. A reply must be in place before the world runs, because that is when requests go
 * out.
 */
using Kobura.Game.Accounts;
using Kobura.Protocol;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.GameTests.Foundation;

public sealed class ProfileTests : IDisposable
{
    private readonly GameFixture _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_profile_fills_the_game_and_rights_do_not_outlive_their_account()
    {
        BasicInformationMapper.mapBasicUser(new BasicUser
        {
            userName = "Mika",
            loyalty = "12",
            loyaltyTotal = "many",
            user_role = "Admin",
            rune_3_shopping = "1",
            rune_7 = "1",
            rune50 = "1",
            rune51 = "1",
            dragon_red = "1",
            clan_member_approved = "1",
            clan_name = "Owls",
        });
        // A text that is no number, such as "many", counts as 0. Runes.Total is 3 although four
        // rune fields are set, so the total is not a plain count of those fields.
        Assert.Equal(("Mika", 12, 0, 3), (MP_PLAYERS_USER_NAME, PLAYER_LOYALTY, PLAYER_LOYALTY_TOTAL_COLLECTED, Runes.Total));
        // Set by hand, to show below that finished missions also go when another account comes.
        ACCOMPLISHED_MISSIONS = ["3"];
        Assert.Equal("Owls", MP_CLASS.MP_CLAN_NAME);
        Assert.True(IS_ADMIN && IS_ADFREE && Runes.Has(7) && Runes.Has(50) && DRAGONS.dragon_red);

        // Scepter 6 is only for players with nine runes, and 48 means that the hand holds no scepter.
        SaveGame.Instance.getKoburasEquipment().SCEPTER_L = 6;
        // This profile leaves nearly all its fields unset, so whatever the mapper fails to clear
        // would still be there from Mika.
        BasicInformationMapper.mapBasicUser(new BasicUser { userName = "Guest" });
        Assert.Equal(48, SaveGame.Instance.getKoburasEquipment().SCEPTER_L);
        Assert.False(IS_ADMIN || IS_ADFREE || Runes.Has(7) || DRAGONS.dragon_red || HAS_ACCOMPLISHED_MISSION("3"));
        Assert.Equal("", MP_CLASS.MP_CLAN_NAME);
    }

    /// <summary>
    /// Three ways in which a message is not accepted: an empty answer, a busy server, and no answer
    /// at all. In each case it has to be kept and sent again.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("FAIL†" + TryAgain.Busy)]
    [InlineData(null)]
    public void The_server_hears_of_events_and_a_heartbeat_every_five_minutes(string? answer)
    {
        basicUser = new() { userName = "Ann", accountNumber = 5 };
        _game.Web.Replies["incrementHug"] = answer ?? "";
        var silence = new TaskCompletionSource();
        // For null the reply waits for a task that stays open until the end of the test.
        _game.Web.Delays["incrementHug"] = answer is null ? silence.Task : Task.CompletedTask;
        QuessaStatistics.Instance.postStat(DoStats.HUG);
        QuessaStatistics.Instance.postGeneral("Lobby");
        _game.World.Run(1f);

        // As after a restart.
        Outbox.Instance.Object.Destroy();
        _game.World.Run(0.1f);
        // The new Outbox still holds the message, so it was stored and not only kept in memory.
        Assert.Single(Outbox.Instance.Messages);
        _game.Web.Delays.Clear();
        _game.Web.Replies["incrementHug"] = "OK";
        // 610 seconds hold two heartbeats, at five minutes each, with ten seconds to spare. The
        // hug appears twice in the list: the try that failed and the one after the restart, and no
        // third.
        _game.World.Run(610f, 0.1f);
        Assert.Equal(["inserHighscoreQZ", "incrementHug", "incrementHug", "incrementHeartbeat", "incrementHeartbeat"], _game.Web.Requests.Select(static a => a["func"]));
        Assert.Equal("Lobby", _game.Web.Requests[0]["last_seen"]);
        // Lets the reply that was held back finish, so that no task is left waiting.
        silence.SetResult();
    }

    /// <summary>
    /// The first two failures may pass with time and lead to a repeat. A player who does not exist
    /// will not appear by asking again, so that report is given up.
    /// </summary>
    [Theory]
    [InlineData("FAIL†Too many requests, please wait a moment", true)]
    [InlineData("FAIL†The device has no account", true)]
    [InlineData("FAIL†There is no such player", false)]
    public void A_win_is_reported_again_if_the_server_was_only_busy(string reply, bool isToldAgain)
    {
        basicUser = new() { userName = "Ann", accountNumber = 5 };
        _game.Web.Replies["incrementKillsPvP"] = reply;
        QuessaStatistics.Instance.postDuel(DoStats.PVP_KILL, "Mika");
        Assert.True(_game.World.RunUntil(() => _game.Web.Requests.Count > 0, 20f));
        _game.World.Run(1f);
        // Forgetting the first try means that only repeats are counted below: exactly one, or
        // none.
        _game.Web.Requests.Clear();
        _game.Web.Replies["incrementKillsPvP"] = "OK";
        _game.World.Run(100f, 0.1f);
        Assert.Equal(isToldAgain ? ["Mika"] : [], _game.Web.Requests.Select(static a => a["user_name_her"]));
    }

    /// <summary>
    /// With four players even a BANNED reply changes nothing; with five the reply decides.
    /// DISCONNECT sends the player to the start screen, and BANNED also takes away the right to
    /// build.
    /// </summary>
    [Theory]
    [InlineData(4, "BANNED†You may not build any more", false, false)]
    [InlineData(5, "OK", false, false)]
    [InlineData(5, "DISCONNECT†Too many items", false, true)]
    [InlineData(5, "BANNED†You may not build any more", true, true)]
    public void A_player_who_floods_a_well_visited_room_has_to_leave(int players, string reply, bool isBanned, bool goes)
    {
        _game.Web.Replies["trackSpammers"] = reply;
        for (int i = 0; i < players; i++)
        {
            // The tag is what makes these objects count as players.
            _game.World.Create("someone").Tag = Tag.PLAYER;
        }

        QuessaStatistics.Instance.postTrackSpammer(System.Numerics.Vector3.One, "Mika", "BENCH", "");
        _game.World.Run(0.1f);
        Assert.Equal((isBanned, goes), (BANNED_FROM_BUILDING_AND_DSTRIBUTIONS, Game.Start.LoadingScene.LoadingSceneName == SCENE_NAME_START_SCREEN));
    }
}
