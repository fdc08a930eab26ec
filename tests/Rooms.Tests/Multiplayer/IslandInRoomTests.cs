/*
 * Checks how monsters, waves and chests on an island are shared between the game that hosts them
 * and the others. Ben's client plays the host by writing monster states byte by byte, and Ann's
 * game shows them. When he leaves, control passes to her, and her game must carry on from the
 * life, round and count it was last told. Where a third player is needed, Carl joins before Ben
 * goes and sends calls that her game then has to judge.
 */
using System.Buffers.Binary;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Combat;
using Kobura.Game.Island;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.SmallAvatars;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class IslandInRoomTests : GameWithBen
{
    private const int MushroomIslandMap = 21;

    /// <summary>
    /// The static GAME outlives a test. xUnit creates a new instance for each one, so each starts
    /// with YH, whatever ran before it.
    /// </summary>
    public IslandInRoomTests(RoomsFixture rooms)
        : base(rooms) => AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.YH;

    [Fact]
    public async Task All_see_the_same_monsters_and_the_wave_goes_on_when_its_host_leaves()
    {
        // A state has 23 bytes: the act, the act's running number, one more byte, then in
        // little-endian order the level as 4 bytes from 3, the life left as 8 from 7 and the full
        // life as 8 from 15.
        byte[] shown = [(byte)MonsterAct.Idle, 1, 1, .. new byte[20]];
        await Meet(MushroomIslandMap, () =>
        {
            // The wave holds the round and the number of monsters sent so far, here 5 in round 2.
            BensGame.ChangeRoom(new Dictionary<string, object?> { ["wave"] = new[] { 2, 5 }, ["difficulty"] = 3 });
            BinaryPrimitives.WriteInt32LittleEndian(shown.AsSpan(3), 3);
            BinaryPrimitives.WriteInt64LittleEndian(shown.AsSpan(7), 12);
            BinaryPrimitives.WriteInt64LittleEndian(shown.AsSpan(15), 20);
            BensGame.SetState(
                BensGame.CreateObject(Monster.Template, new Vector3(8f, 0.1f, 20f), Quaternion.Identity, ofRoom: true)!,
                new Vector3(8f, 0.1f, 20f), Quaternion.Identity, shown);
        });
        var invasion = World.First<Invasion>()!;
        await Until(() => World.First<Monster>() is { Level: 3 });
        var monster = World.First<Monster>()!;
        Assert.Equal((12L, 20L, 5, 3), (monster.Life.Left, monster.Life.Most, invasion.MonstersSent, World.Get<Islands>().Difficulty));
        Assert.InRange(monster.Object.Get<Skeleton>()!["Head"]!.LocalScale.X, 0f, 0.9f);

        Ann.Transform.Position = monster.Transform.Position + new Vector3(0f, 0f, 1.5f);
        // The array holds pairs of a target's number and the damage. While Ben is the host, Ann's
        // game only reports the blow, so the life stays at 12 until his game says otherwise.
        World.Do(new StrikeBlow(0, [monster.Number, 4], 0, 100));
        await Until(() => CallsToBen.Exists(static c => c.Name == "strike blow"));
        Assert.Equal(12, monster.Life.Left);
        // Only the host may send monsters, so this call must do nothing yet.
        invasion.CallOne();
        Assert.Single(World.All<Monster>());

        // Acts 2 to 6 of the monster never arrived, but the seventh, a blow, still hits Ann.
        byte[] strikes = [(byte)MonsterAct.Attack1, 7, .. shown[2..]];
        BensGame.SetState(BensGame.Objects[monster.Number], monster.Transform.Position, Quaternion.Identity, strikes);
        await Until(() => Ann.Get<Life>()!.Left == 96);

        var carl = await Another("Carl");
        carl.Join(BensGame.Room!.Name);
        await Until(() => carl.Room is not null);
        carl.CreateObject(AvatarTemplate.Name, Ann.Transform.Position, Quaternion.Identity);
        await Until(() => World.All<Avatar>().Count == 3);
        BensGame.Leave();
        await Until(() => World.IsControlledHere);
        Assert.Equal((12L, 5), (monster.Life.Left, invasion.MonstersSent));
        World.Run(0.5f);

        // A false claim can't strengthen a monster, or hit it twice with one blow.
        carl.Call(CallTarget.All, "hit with paint", [new[] { monster.Number }, new[] { "" }, new[] { -1_000_000 }, false]);
        // The monster is named twice with a damage of 1, but loses just one, from 12 to 11. That
        // also shows that the huge negative paint damage before it added nothing.
        carl.Call(CallTarget.All, "strike blow", [0, new[] { monster.Number, 1, monster.Number, 1 }, 0, 100]);
        await Until(() => monster.Life.Left != 12);
        Assert.Equal(11, monster.Life.Left);
        carl.Leave();
        // The same blow that was only reported before now counts at once, as Ann's game is in
        // control: 11 less 4 leaves 7.
        World.Do(new StrikeBlow(0, [monster.Number, 4], 0, 100));
        Assert.Equal(7, monster.Life.Left);
        // The count goes on from the 5 that Ben had sent, instead of starting the wave again.
        await Until(() => invasion.MonstersSent == 6 && World.All<Monster>().Count == 2);

        // The difficulty of 3 came from Ben's room, so it must go back to 1 once Ann is out of it.
        MapExit.Instance.GoToStartMenu();
        await Until(static () => RoomVisit.Instance.Client is null);
        Assert.Equal(1, World.Get<Islands>().Difficulty);
    }

    [Fact]
    public async Task A_monster_that_a_host_leaves_below_the_island_comes_up_again()
    {
        await Meet(MushroomIslandMap, () =>
        {
            // Setting only the lowest byte of each number is enough for small values: level 1,
            // with 10 of 10 life.
            byte[] told = new byte[23];
            (told[3], told[7], told[15]) = (1, 10, 10);
            var below = new Vector3(5f, -30f, 5f);
            BensGame.SetState(BensGame.CreateObject(Monster.Template, below, Quaternion.Identity, ofRoom: true)!, below, Quaternion.Identity, told);
        });
        await Until(() => World.First<Monster>() is { Level: 1 });
        BensGame.Leave();
        await Until(() => World.IsControlledHere);
        World.Run(0.5f);
        Assert.InRange(World.First<Monster>()!.Transform.Position.Y, -0.5f, 1f);
    }

    [Fact]
    public async Task A_host_who_wants_stronger_monsters_takes_no_chests_from_others()
    {
        AllStaticMemberVariable.basicUser = new BasicUser { userName = "Ann" };
        await Meet(MushroomIslandMap);
        MonsterLoot.Leave(World, Ann.Transform.Position + new Vector3(0f, 0f, -5f), 1, LootKind.Chest);
        // A new difficulty from the host must leave Ann's chest where it is, or a host could take
        // away what others have won.
        BensGame.ChangeRoom(new Dictionary<string, object?> { ["wave"] = new[] { 1, -1 }, ["difficulty"] = 7 });
        await Until(() => World.Get<Islands>().Difficulty == 7);
        World.Run(0.5f);
        Assert.Single(World.All<MonsterLoot>());

        // A number from another game is limited to HighestDifficulty before it is used.
        BensGame.ChangeRoom(new Dictionary<string, object?> { ["difficulty"] = 5000 });
        await Until(() => World.Get<Islands>().Difficulty == Islands.HighestDifficulty);
        BensGame.Leave();
        await Until(() => World.IsControlledHere);
        // Starting anew with the same difficulty keeps the chest. Only the change by the next ring
        // makes the second reload clear it.
        StepInto("Ring_Reload");
        Assert.Single(World.All<MonsterLoot>());

        // If Ann starts anew with another difficulty, the chest disappears, and she gets what was in it.
        StepInto("Ring_Easier");
        StepInto("Ring_Reload");
        Assert.Empty(World.All<MonsterLoot>());
        await Until(() => Web.Requests.Exists(static a => a["func"] == "generateItemV2" && a["monsterLevel"] == "1"));

        void StepInto(string ring)
        {
            // Ann is put straight onto the ring, and half a second of game time lets it notice
            // her.
            Ann.Transform.Position = World.Find(ring)!.Transform.Position;
            World.Run(0.5f);
        }
    }

    [Fact]
    public async Task A_player_who_is_put_out_gets_what_was_in_their_chests()
    {
        AllStaticMemberVariable.basicUser = new BasicUser { userName = "Ann" };
        await Meet(MushroomIslandMap);
        MonsterLoot.Leave(World, Ann.Transform.Position + new Vector3(0f, 0f, -5f), 3, LootKind.Chest);
        // Ann never reaches the chest, which is 5 metres away, so the request for a level 3 item
        // can only come from her being put out.
        BensGame.PutOut(BensGame.Players.Single(static p => p.Name == "Ann"));
        await Until(() => Web.Requests.Exists(static a => a["func"] == "generateItemV2" && a["monsterLevel"] == "3"));
    }

    [Fact]
    public async Task Nobody_calls_the_next_wave_before_all_have_seen_the_last_one_end()
    {
        byte[] told = new byte[23];
        (told[3], told[7], told[15]) = (1, 1, 1);
        // The monster has 1 life, so a single blow ends the wave. Carl has to be in the room
        // before Ben goes, as he is the one who will call too early.
        await Meet(MushroomIslandMap, () =>
        {
            BensGame.ChangeRoom(new Dictionary<string, object?> { ["wave"] = new[] { 2, 31 } });
            var at = new Vector3(8f, 0.1f, 20f);
            BensGame.SetState(BensGame.CreateObject(Monster.Template, at, Quaternion.Identity, ofRoom: true)!, at, Quaternion.Identity, told);
        });
        await Until(() => World.First<Monster>() is { Level: 1 });
        var carl = await Another("Carl");
        carl.Join(BensGame.Room!.Name);
        await Until(() => carl.Room is not null);
        BensGame.Leave();
        await Until(() => World.IsControlledHere);
        var (invasion, monster) = (World.First<Invasion>()!, World.First<Monster>()!);
        Ann.Transform.Position = monster.Transform.Position + new Vector3(0f, 0f, 1.5f);
        invasion.HasFought = true;
        World.Do(new StrikeBlow(0, [monster.Number, 4], 0, 100));
        World.Step(0.02f);
        Assert.True(invasion.IsBeaten);

        // The wave counts for Ann, although she joined after its last monster was sent.
        Assert.True(Outbox.Instance.Contains("updateHighestLevel"));

        double over = World.Time.RealNow;
        // Carl calls for monsters on each check, as Calls runs first and is true every time. Round
        // 3 must come in the end, but only more than 2 seconds after the wave was beaten.
        await Until(() => Calls() && invasion.Round == 3);
        Assert.True(World.Time.RealNow > over + 2, $"{World.Time.RealNow - over}");

        bool Calls()
        {
            carl.Call(CallTarget.Others, "call monsters");
            return true;
        }
    }

    [Fact]
    public async Task A_player_tipped_over_by_another_games_monsters_has_time_to_get_away()
    {
        RoomObject? bens = null;
        await Meet(MushroomIslandMap, () => bens = BensGame.CreateObject(Monster.Template, Vector3.Zero, Quaternion.Identity, ofRoom: true));
        byte[] told = new byte[23];
        (told[0], told[3], told[7], told[15]) = ((byte)MonsterAct.Attack1, 200, 20, 20);
        var life = Ann.Get<Life>()!;
        // The first wait lets the blows put Ann out, the second lasts until she stands again. From
        // then on the blows go on for up to 10 seconds of game time, in which she must lose no
        // life.
        await Until(() => Strikes() && life.IsOut);
        await Until(() => Strikes() && !life.IsOut);
        double stands = World.Time.Now;
        await Until(() => Strikes() && (life.IsOut || World.Time.Now > stands + 10));
        Assert.Equal(life.Most, life.Left);

        bool Strikes()
        {
            World.Run(0.2f);
            // The act's number switches between 1 and 2, because a blow with the number of the
            // last one would count as the same blow. The state is sent as a copy, since told is
            // changed again next time.
            told[1] = (byte)(told[1] == 1 ? 2 : 1);
            BensGame.SetState(bens!, Ann.Transform.Position + Vector3.UnitX, Quaternion.Identity, told.ToArray());
            return true;
        }
    }
}
