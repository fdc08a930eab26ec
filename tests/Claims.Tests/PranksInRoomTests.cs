/*
 * Plays pranks, spells, energy attacks and arena paint between two game clients in one room. Ann's
 * game is the simulated World, while Ben's is the connection BensGame, whose calls and states show
 * up in World on the object Ben. A test awaits Meet before it uses either player, then sends calls
 * in Ben's name or lets Ann act, and polls with Until for the result in World or an answer in
 * CallsToBen. Ben's avatar often gets its look by sending back Ann's own state bytes. CallsToBen
 * and Web.Requests pile up during a test, so the order of checks matters.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Students;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Protocol.Rooms;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class PranksInRoomTests(RoomsFixture rooms) : GameWithBen(rooms)
{
    /// <summary>
    /// Ann's game works out the damage itself and answers Ben with "be hit" or "be spared", so the
    /// test reads the outcome from her Life and from CallsToBen.
    /// </summary>
    [Fact]
    public async Task A_thrown_shoe_hits_and_pushes_unless_a_scepter_protects()
    {
        await Meet(MeadowMap);
        var life = Ann.Get<Life>()!;
        var stood = Ann.Transform.Position;
        var read = new List<string>();
        World.Interface.Noticed += read.Add;
        BensGame.Call(CallTarget.Others, "throw shoe", [Way()]);
        await Until(() => CallsToBen.Exists(static c => c.Name == "be hit"));
        Assert.Equal(Life.PersonPoints - 1, life.Left);

        Assert.Contains("\"Ben\" has hit you with a shoe", read);
        await Until(() => Vector3.Distance(stood, Ann.Transform.Position) > 0.2f);

        Ann.Get<HeldLook>()!.Change(static worn => worn.SCEPTER_L = 34);
        // The look has to take effect first, since a shoe thrown before Protection knows of the
        // scepter could still hit. Clearing the list then ties "be spared" to the throws that
        // follow.
        await Until(() => Ann.Get<Protection>()!.KeepsOff(Immune.Shoe));
        CallsToBen.Clear();

        // Ann's game ignores a shoe that follows the last one too soon.
        int frames = 0;
        // Throws on the first check and on each hundredth after it (frames 0, 100, 200), until a
        // missile is really in the air.
        await Until(() =>
        {
            if (frames++ % 100 == 0)
            {
                BensGame.Call(CallTarget.Others, "throw shoe", [Way()]);
            }

            return World.All<Missile>().Count > 0;
        });
        await Until(() => CallsToBen.Exists(static c => c.Name == "be spared"));
        Assert.Equal(Life.PersonPoints - 1, life.Left);
    }

    [Fact]
    public async Task An_energy_blast_hits_only_players_who_have_seen_it_gather()
    {
        await Meet(MeadowMap);
        Blast();
        int frames = 0;
        // An ignored blast causes no event to wait for. The count ends this wait on the 62nd check
        // (frames 0 to 61), and the run of 12 gives a late hit its chance.
        await Until(() => frames++ > 60);
        World.Run(12f);
        Assert.Equal(Life.PersonPoints, Ann.Get<Life>()!.Left);

        // While Ann gathers energy, Ben's avatar copies her state.
        Ann.Get<EnergyBlast>()!.Gather();
        await Until(() =>
        {
            // Ann's own bytes, sent as Ben's, save building a gathering state by hand. They are
            // read afresh at each check because her state changes.
            Move(Ben.Transform.Position, AnnsState);
            return Ben.Get<Animator>()!.StateName(PersonController.Body) == "EnergyBlast";
        });
        // Ann stops gathering here, but her game has now seen Ben in the gathering state, which
        // lets his second blast count.
        Engagements.Of(Ann).EndAll();
        World.Run(11f);
        Blast();
        await Until(() => CallsToBen.Exists(static c => c.Name == "be hit"));
        Assert.Equal(Life.PersonPoints - 2, Ann.Get<Life>()!.Left);

        void Blast() => BensGame.Call(CallTarget.Others, "release blast", [Ben.Transform.Position, Way(), 60]);
    }

    [Fact]
    public async Task Latecomers_see_a_player_as_an_animal_until_the_player_turns_back()
    {
        // The call is made while Meet sets up the room, and buffering keeps it for those who join
        // later. No wait follows, so Ben has to be an animal by the time Meet returns.
        await Meet(MeadowMap, () => BensGame.Call(CallTarget.Others, "be animal", ["WOLF"], buffered: true));
        Assert.True(Disguise.HidesAsAnimal(Ben));
        Assert.Single(Ben.AllBelow<Animal>());
        BensGame.Call(CallTarget.Others, "be animal", [""], buffered: true);
        await Until(() => !Disguise.HidesAsAnimal(Ben));
    }

    [Fact]
    public async Task A_spell_turns_a_player_into_an_animal_for_a_while_unless_a_shield_protects()
    {
        await Meet(MeadowMap);
        int ann = Ann.Get<Avatar>()!.PlayerNumber;

        // Players can't be enchanted in the first seconds after their arrival.
        BensGame.Call(CallTarget.Others, "witch", [ann, "CAT"]);
        await Until(() => CallsToBen.Exists(static c => c.Name == "be spared"));
        World.Run(10f);

        // A spell with an unknown animal has no effect.
        List<string> read = [];
        MotionTextManager.Instance.Shown += read.Add;
        BensGame.Call(CallTarget.Others, "witch", [ann, "UNICORN"]);
        World.Run(9f);
        await Until(() =>
        {
            BensGame.Call(CallTarget.Others, "witch", [ann, "CAT"]);
            return Disguise.HidesAsAnimal(Ann);
        });
        // One such text shows two things: the unknown animal announced nothing, and the repeated
        // calls for a cat enchanted Ann just once.
        Assert.Single(read, static t => t.Contains("has turned you into an animal", StringComparison.Ordinal));
        await Until(() => CallsToBen.Exists(static c => c.Name == "be animal"));
        World.Run(26f);
        Assert.False(Disguise.HidesAsAnimal(Ann));

        Ann.Get<Protection>()!.RaiseShield();
        await Until(() =>
        {
            // Ben's avatar copies the state in which Ann's shield is up, so this also shows that
            // other players can see the shield.
            Move(Ben.Transform.Position, AnnsState);
            return Ben.Get<Protection>()!.KeepsOff(Immune.Magic);
        });
        BensGame.Call(CallTarget.Others, "witch", [ann, "CAT"]);
        // Ben's own change serves as a marker. It is sent after the spell, so once it shows, the
        // spell has arrived too and Ann's unchanged look means something.
        BensGame.Call(CallTarget.Others, "be animal", ["DOG"]);
        await Until(() => Disguise.HidesAsAnimal(Ben));
        Assert.False(Disguise.HidesAsAnimal(Ann));
    }

    [Fact]
    public async Task Ice_holds_players_until_it_melts_and_latecomers_see_it()
    {
        await Meet(MeadowMap, Freeze);
        Assert.Single(World.All<Ice>());
        World.Run(9f);
        Assert.Empty(World.All<Ice>());

        var legs = Ann.Get<ThirdPersonUserControl>()!;
        Freeze();
        await Until(() => legs.Grip < 1f);
        World.Run(9f);
        Assert.Equal(1f, legs.Grip);

        Ann.Get<IcePath>()!.Cast();
        await Until(() => CallsToBen.Exists(static c => c.Name == "cast ice"));
        // A second cast straight after the first must not add another piece of ice. The run of 4
        // is shorter than the 9 that melted the ice above, so the first piece is still there.
        Ann.Get<IcePath>()!.Cast();
        World.Run(4f);
        Assert.Single(World.All<Ice>());

        void Freeze() => BensGame.Call(CallTarget.Others, "cast ice", [BensAvatar.LatestState.Position - new Vector3(0f, 0f, 1f), -Vector3.UnitZ, BensGame.ServerSeconds], buffered: true);
    }

    [Fact]
    public async Task An_energy_ball_is_visible_from_the_start_and_lifts_players_with_a_rune()
    {
        await Meet(MeadowMap);
        Ann.Get<EnergyBalls>()!.Gather();
        await Until(() => World.All<EnergyBall>().Count == 1);
        World.Run(0.5f);
        await Until(() =>
        {
            Move(Ben.Transform.Position, AnnsState);
            return World.All<EnergyBall>().Count == 2;
        });
        // Gathering again drops Ann's own ball. The one that remains is Ben's, which he throws
        // next, so none may be left at the end.
        Ann.Get<EnergyBalls>()!.Gather();
        await Until(() => World.All<EnergyBall>().Count == 1);

        Runes.Set(1, true);
        // The throw points slightly down: a level direction of length 1, lowered by 0.3, becomes
        // about 0.96 ahead and 0.29 down once normalized.
        BensGame.Call(CallTarget.Others, "throw energy ball", [Vector3.Normalize(Way() - new Vector3(0f, 0.3f, 0f))]);
        await Until(() => CallsToBen.Exists(static c => c.Name == "be hit"));
        await Until(() => Ann.Transform.Position.Y > 0.3f);
        Assert.False(Engagements.Of(Ann).Can(Bars.Walking));
        Assert.Empty(World.All<EnergyBall>());
    }

    [Fact]
    public async Task A_guests_energy_ball_lifts_a_student_of_the_hosts_game()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 2;
        await Meet(MeadowMap);
        await Until(() => World.All<Mind>().Count(static m => m.Nature == Nature.Student) == 2);
        var student = World.All<Mind>().First(static m => m.Nature == Nature.Student).Object;
        BensGame.CreateObject(StudentTemplate.Name, student.Transform.Position, Quaternion.Identity, [student.Name], ofRoom: true);
        // From here on Ben's game leads the student, so Ann's ball has to work on a body that her
        // game doesn't move.
        await Until(() => student.Get<Animator>()!.IsLed);
        World.Create("Ball").Add<EnergyBall>(b => (b.Maker, b.Transform.Position) = (Ann, student.Transform.Position + Vector3.UnitY)).Throw(Vector3.UnitY);
        await Until(() => !student.Get<CharacterBody>()!.UsesGravity);
    }

    [Fact]
    public async Task Paint_takes_life_only_in_the_arena_and_beaten_players_are_soon_back()
    {
        Web.Replies["getPvPStats"] = "OK†3†5";
        await Meet(FairMap);
        var life = Ann.Get<Life>()!;
        life.Take(new Hit(6, Ben) { Tickles = true });
        await Until(() => Ann.Get<Animator>()!.GetBool("ai/Laugh1"));
        Assert.Equal(Life.PersonPoints, life.Left);

        Ann.Transform.Position = World.First<ArenaField>()!.Transform.Position + new Vector3(8f, 0.1f, 0f);
        // Besides being in the arena, Ann must have a state that differs from the one Ben last
        // sent, so that BenComes has something new to copy.
        await Until(() => Ann.Get<ArenaPlayer>()!.IsIn && AnnsState.Span.SequenceEqual(BensAvatar.LatestState.Extra.Span) is false);
        Assert.Equal(ToolUse.Aim, Ann.Get<ToolBelt>()!.InHand?.Use);
        World.Run(0.5f);
        await BenComes(() => Ben.Get<ArenaPlayer>()!.IsIn);

        // A shield doesn't keep off paint in the arena.
        var shield = Ann.Get<Protection>()!;
        shield.RaiseShield();
        // Ends at the first lost point or when the shield is gone. If the shield kept the paint
        // off until it vanished, life would still be full and the check below would fail. A shot
        // of strength 6 costs one point.
        await Until(() =>
        {
            Shoot(6);
            return life.Left < Life.PersonPoints || !shield.KeepsOff(Immune.Magic);
        });
        Assert.Equal(Life.PersonPoints - 1, life.Left);

        // For a moment after a hit, further shots do no harm.
        int frames = 0;
        await Until(() =>
        {
            Shoot(6);
            return frames++ > 30;
        });
        Assert.Equal(Life.PersonPoints - 1, life.Left);

        // The shield disappears after a while.
        World.Run(18f);
        await Until(() =>
        {
            Move(Ben.Transform.Position, AnnsState);
            return Ben.Get<Life>()!.Left == life.Left;
        });
        await Until(() => Record == "Won: 3, out: 5");

        for (int wins = 1; wins <= WinMatch.NeededWins; wins++)
        {
            Assert.DoesNotContain(CallsToBen, static c => c.Name == "win match");
            // The claim is sent again at each check, and Wins has to be seen at each number on the
            // way. A jump from 1 to 3 would miss the wait for 2.
            await Until(() =>
            {
                ClaimToBeBeaten();
                return Ann.Get<ArenaPlayer>()!.Wins == wins;
            });
        }

        await Until(() => CallsToBen.Exists(static c => c.Name == "win match") && Ann.Get<ArenaPlayer>()!.Wins == 0);
        life.Take(new Hit(Life.PersonPoints, Ben));
        await Until(() => CallsToBen.Exists(c => c.Name == "be out" && BensGame.Me!.Number.Equals(c.Arguments[0])));
        await Until(() => life is { IsOut: false, Left: Life.PersonPoints });
        // The start values from the web reply plus this test: 3 wins and the NeededWins of one
        // match make 6, 5 defeats and the one by Ben make 6.
        await Until(() => Record == "Won: 6, out: 6");

        // A player whom a trap has knocked out recovers, too.
        life.Take(new Hit(Life.PersonPoints));
        await Until(() => life is { IsOut: false, Left: Life.PersonPoints });

        Ann.Transform.Position = new Vector3(0f, 0.1f, -20f);
        await Until(() => !Ann.Get<ArenaPlayer>()!.IsIn);
        Assert.Empty(Ann.Get<ToolBelt>()!.All);

        void ClaimToBeBeaten() => BensGame.Call(CallTarget.Others, "be out", [Ann.Get<Avatar>()!.PlayerNumber]);
    }

    [Fact]
    public async Task Players_can_hit_each_other_in_the_arena_even_where_the_host_forbids_tricks()
    {
        await Meet(FairMap);
        World.Get<HouseRules>().ForbiddenByHost = Customs.Pairs;
        Ann.Transform.Position = World.First<ArenaField>()!.Transform.Position + new Vector3(8f, 0.1f, 0f);
        await Until(() => Ann.Get<ArenaPlayer>()!.IsIn);
        await BenComes(() => Ben.Get<ArenaPlayer>()!.IsIn);
        Shot hit = new(Ben.Get<CharacterBody>()!, Ben.Get<Life>()!, 1);
        await Until(HasHit);

        bool HasHit()
        {
            HitWithPaint.HitTargets(World, Ann, [hit], cuts: false);
            return CallsToBen.Exists(static c => c.Name == "hit with paint");
        }
    }

    [Fact]
    public async Task Only_a_defeat_in_the_arena_counts_as_a_lost_fight()
    {
        AllStaticMemberVariable.basicUser = new BasicUser { userName = "Ann" };
        await Meet(FairMap);
        var life = Ann.Get<Life>()!;
        await Until(IsOut);
        await Until(() => !life.IsOut);
        // The first knock-out happened outside the arena. This has to be checked before Ann goes
        // in, because the list keeps the requests already sent.
        Assert.False(HasLost());

        Ann.Transform.Position = World.First<ArenaField>()!.Transform.Position + new Vector3(8f, 0.1f, 0f);
        await Until(() => Ann.Get<ArenaPlayer>()!.IsIn);
        await BenComes(() => Ben.Get<ArenaPlayer>()!.IsIn);
        await Until(IsOut);
        await Until(HasLost);

        // Not a plain question: each call strikes Ann with a hit worth her full life, credited to
        // Ben. It is true once a hit was accepted and has put her out.
        bool IsOut() => life.Take(new Hit(Life.PersonPoints, Ben)) && life.IsOut;

        bool HasLost() => Web.Requests.Exists(static a => a["func"] == "incrementDeathsPvP");
    }

    [Fact]
    public async Task Laying_down_tools_found_in_a_room_keeps_the_tools_at_home()
    {
        var found = SaveGame.Instance.newJSON.jsonPossession.foundTools;
        found.Add("RIFLE");
        await Meet(MeadowMap);
        foreach (string tool in (string[])["blaster", "crossbow"])
        {
            Ann.Get<FoundTools>()!.Take(World.Spawn($"loose/{tool}", Ann.Transform.Position));
        }

        // The blaster isn't listed as found, the crossbow is. Laying down then removes the
        // crossbow alone and spares the rifle that was listed before Ann came to the room.
        Assert.Equal(["RIFLE", "CROSSBOW"], found);
        Ann.Get<ToolBelt>()!.LayAllDown();
        Assert.Equal(["RIFLE"], found);
    }

    [Fact]
    public async Task Others_see_a_borrowed_blaster_until_it_is_put_away()
    {
        await Meet(MeadowMap);
        var belt = Ann.Get<ToolBelt>()!;
        belt.Borrow(RangeBlasters.All[1]);
        await BenComes(() => Ben.Get<ToolBelt>()!.InHand == RangeBlasters.All[1]);
        Ann.Get<Aiming>()!.Aim();
        await BenComes(() => Ben.Get<Trigger>()!.IsRaised);

        // Outside the arena a shot takes no life. A player who shoots again and again reads the reason once.
        var read = new List<string>();
        World.Interface.Noticed += read.Add;
        Ben.Get<Life>()!.Take(new Hit(1, Ann) { Tickles = true });
        Ben.Get<Life>()!.Take(new Hit(1, Ann) { Tickles = true });
        Assert.Single(read, static r => r.Contains("paint arena", StringComparison.Ordinal));
        belt.Take(null);
        await BenComes(() => Ben.Get<ToolBelt>()!.ThingInHand is null && !Ben.Get<Trigger>()!.IsRaised);
        Assert.Empty(Ben.Get<ToolBelt>()!.All);
    }

    private string Record => World.Interface.Screen<ArenaBoard>()!.Find<Label>("arena-record").Text;

    /// <summary>
    /// Level direction of length 1 from Ben to Ann. With Ann at (3, 1, 4) and Ben at the origin it
    /// is (0.6, 0, 0.8). They may not stand on the same spot, where normalizing gives NaN.
    /// </summary>
    private Vector3 Way() => Vector3.Normalize((Ann.Transform.Position - Ben.Transform.Position) with { Y = 0f });

    /// <summary>
    /// Sends Ben to a place three units from Ann, with her current state, until his avatar has
    /// arrived and isThere holds. The limit of 3.1 leaves a little room for movement that hasn't
    /// quite ended.
    /// </summary>
    private Task BenComes(Func<bool> isThere) => Until(() =>
    {
        Move(Ann.Transform.Position + new Vector3(0f, 0f, 3f), AnnsState);
        return isThere() && Vector3.Distance(Ben.Transform.Position, Ann.Transform.Position) < 3.1f;
    });

    private void Shoot(int strength) => BensGame.Call(CallTarget.Others, "hit with paint", [new[] { Ann.Get<NetView>()!.Id }, new[] { "" }, new[] { strength }, false]);
}
