/*
 * Plays the first mission, in which straw creeps have to be beaten, and checks how it is won, lost
 * and remembered. The constructor clears the accomplished missions, chooses the mission and only
 * then enters the school, so the creeps are there when a test starts. Tests end the mission by
 * making the creeps fall apart, by calling Missions.Win or by letting its time run out. The
 * accomplished missions, the user and the server address are static and shared with the game, so
 * tests set them directly.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Accounts;
using Kobura.Game.Combat;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Npc;

public sealed class MissionTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public MissionTests()
    {
        // Without students, nobody but the player and the creeps takes part.
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        AllStaticMemberVariable.ACCOMPLISHED_MISSIONS = [];
        Missions.Instance.Chosen = Mission.All[0];
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(2f);
    }

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Creeps_fall_apart_when_hit_and_the_mission_is_won_without_them()
    {
        var creeps = World.All<StrawBody>().ToArray();
        Assert.Equal(20, creeps.Length);
        var player = Avatar.Own(World)!.Object;
        // One creep is put within reach of a single blow, so the count must go from 20 to exactly
        // 19.
        creeps[0].Object.Get<NavAgent>()!.Warp(player.Transform.Position + (player.Transform.Forward * 0.8f));
        player.Get<Sparring>()!.Spar();
        World.Run(0.6f);
        Assert.Equal(19, World.All<StrawBody>().Count());
        // Copied to an array first, because a creep that falls apart leaves the set that is being
        // walked through.
        foreach (var creep in World.All<StrawBody>().ToArray())
        {
            creep.FallApart();
        }

        World.Run(0.2f);
        Assert.True(Mission.All[0].IsWon);
        Assert.Null(Missions.Instance.Chosen);
    }

    [Fact]
    public void Nobody_slows_the_time_of_a_mission_down()
    {
        var watch = World.Interface.Open<SchoolWatch>();
        // The buttons have to be there but disabled while creeps are left; a missing one would
        // fail as well.
        Assert.All(["faster", "passes", "send-home"], name => Assert.False(watch.Root.Find(name)!.Enabled));
        foreach (var creep in World.All<StrawBody>().ToArray())
        {
            creep.FallApart();
        }

        World.Run(2f);
        Assert.True(watch.Root.Find("passes")!.Enabled);
    }

    [Fact]
    public void A_mission_won_while_the_server_is_away_is_still_won_after_a_restart_but_not_for_another_account_or_server()
    {
        AllStaticMemberVariable.basicUser = new BasicUser { userName = "Ann", accountNumber = 5 };
        Missions.Win(Mission.All[0]);
        World.Run(0.2f);
        // Stands for a restart: the outbox object goes and the list in memory is emptied, so the
        // win can only come from what was stored.
        Outbox.Instance.Object.Destroy();
        World.Run(0.2f);
        AllStaticMemberVariable.ACCOMPLISHED_MISSIONS = [];
        Assert.Equal((true, false), (Mission.All[0].IsWon, Mission.All[1].IsWon));

        AllStaticMemberVariable.basicUser.accountNumber = 6;
        // From here on the server answers, but the stored win belongs to account 5 and must not
        // count for account 6.
        _game.Web.Replies["postNewMissionScore"] = "OK";
        World.Run(40f, 0.1f);
        Assert.False(Mission.All[0].IsWon);
        // Right account, other server. The right side of the assignment below is evaluated first,
        // so own receives the old address before it is replaced.
        AllStaticMemberVariable.basicUser.accountNumber = 5;
        (GameState.ServerAddress, string own) = ("https://ann.example", GameState.ServerAddress);
        World.Run(40f, 0.1f);
        Assert.False(Mission.All[0].IsWon);
        GameState.ServerAddress = own;
        World.Run(40f, 0.1f);
        // With account and server both matching again, the waiting win gets through and is listed
        // once.
        Assert.Equal(["1"], AllStaticMemberVariable.ACCOMPLISHED_MISSIONS);
    }

    [Fact]
    public void Creeps_stay_for_a_while_after_the_missions_time_is_over()
    {
        // One phase and a second after the first check the creeps must still be there; one more
        // phase later they must be gone. Their going because of time is not a win.
        World.Run(Mission.All[0].SecondsToFirstCheck + Timetable.PhaseSeconds + 1f, 0.1f);
        Assert.NotEmpty(World.All<StrawBody>());
        World.Run(Timetable.PhaseSeconds, 0.1f);
        Assert.Empty(World.All<StrawBody>());
        Assert.False(Mission.All[0].IsWon);
    }
}
