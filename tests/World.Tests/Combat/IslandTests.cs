/*
 * Tests the fights on the mushroom island: waves, sword, gamepad, potions, loot and chests. The
 * constructor sets up edition, user and a first server reply, then enters the scene, so each test
 * begins with the player standing on the island. Server calls are answered from the fixture's
 * Web.Replies by function name and recorded in Web.Requests, so a test sets a reply before the
 * action that asks for it. Game time moves only when a test runs the world.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Combat;
using Kobura.Game.Economy.Bag;
using Kobura.Game.Island;
using Kobura.Game.Player;
using Kobura.Protocol;
using Kobura.Protocol.Bag;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Xunit;

namespace Kobura.GameTests.Combat;

public sealed class IslandTests : IDisposable
{
    /// <summary>
    /// The test framework makes a new object of this class for each test, so worlds, replies and
    /// requests aren't shared between them.
    /// </summary>
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public IslandTests()
    {
        // The edition and the user are static and outlive a test, so they are set anew each time,
        // and before the scene is entered.
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.YH;
        AllStaticMemberVariable.basicUser = new BasicUser { userName = "Ann", zombieLifes = [new() { name = "Mummy", life = 10, extra_life_per_level = 4 }] };
        // The reply is a list of fields parted by daggers. It carries the key of the first kind of
        // sword and a range from 3 to 6.
        _game.Web.Replies["getPresence"] = $"OK†††{GearKind.All.First(static k => k.Category == GearCategory.Swords).Key}††0††{{\"Least\":3,\"Most\":6}}";
        World.EnterScene("MushroomIsland");
        World.Run(1f);
    }

    private World World => _game.World;

    private static SceneObject Player => Avatar.Own(GameState.World)!.Object;

    private Invasion Invasion => World.First<Invasion>()!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_ring_calls_a_wave_and_a_first_sword_beats_a_monster_in_a_few_blows()
    {
        Player.Transform.Position = World.Find("Ring_Waves")!.Transform.Position;
        World.Run(1f);
        // Stepping into the ring sends the first of 31 monsters; seven seconds later the second
        // has followed.
        Assert.Equal((1, 31), (Invasion.MonstersSent, Invasion.MonstersPerWave));
        World.Run(7f);
        Assert.Equal(2, Invasion.MonstersSent);
        // A monster called singly adds to those alive but not to the count of the wave: three are
        // there, two were sent.
        Invasion.CallOne();
        Assert.Equal((2, 3), (Invasion.MonstersSent, World.All<Monster>().Count));

        var monster = World.All<Monster>().First();
        monster.Object.Get<NavAgent>()!.Warp(Player.Transform.Position + new Vector3(0f, 0f, -1.2f));
        int blows = 0;
        var hands = Player.Get<Hands>()!;
        // The first use only draws the sword, so it isn't counted as a blow.
        hands.Use();
        for (; blows < 20 && !monster.IsBeaten; blows++)
        {
            hands.Use();
            World.Run(0.6f);
        }

        // One blow must not be enough, and more than eight would be too many. The loop's limit of
        // 20 only keeps a failing test from running on.
        Assert.InRange(blows, 2, 8);
        Assert.NotEmpty(World.All<MonsterLoot>());

        // The loot stays when the monsters are removed.
        Invasion.Renew();
        World.Run(0.1f);
        Assert.NotEmpty(World.All<MonsterLoot>());
    }

    [Fact]
    public void The_island_has_ground_up_to_its_border()
    {
        // Tests 64 points on a circle of 38.8 metres. For i = 16 the angle is a quarter turn, so
        // the ray starts at (38.8, 30, 0). It reaches 31 metres down, to a height of -1, and the
        // ground found must lie above -0.1.
        Assert.All(Enumerable.Range(0, 64), i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 64f);
            Assert.True(World.Get<PhysicsWorld>().Raycast(new Vector3(sin * 38.8f, 30f, cos * 38.8f), -Vector3.UnitY, out var ground, 31f));
            Assert.True(ground.Point.Y > -0.1f);
        });
    }

    [Fact]
    public void A_gamepad_does_all_that_fighters_can_while_the_fight_goes_on()
    {
        Tap(Key.PadRightShoulder);
        var fighter = Player.Get<Swordplay>()!;
        Assert.True(fighter.IsFighting);
        Choose(Key.PadNorth);
        Tap(Key.PadSouth);
        // The skill waits in the queue after the button press and isn't played at once.
        Assert.Equal(['A'], fighter.Skills.Waiting);
        Choose(Key.PadNorth);
        Choose(Key.PadEast);
        Tap(Key.PadDown);
        Tap(Key.PadSouth);
        // No ring was entered, so the monster must have been called with the pad alone.
        Assert.NotEmpty(World.All<Monster>());
        Choose(Key.PadEast);
        // The stick stays pressed, because blocking is checked while it is held.
        World.Input.Press(Key.PadRightStick);
        World.Run(0.1f);
        Assert.True(fighter.IsBlocking);

        World.Input.Press(Key.PadLeftTrigger);
        Tap(Key.PadRight);
        Assert.False(fighter.IsFighting);

        // Holds the left trigger around the tap, which gives the button its second meaning. The
        // trigger needs a moment of game time before and after, so that the game sees it held
        // during the whole tap.
        void Choose(Key button)
        {
            World.Input.Press(Key.PadLeftTrigger);
            World.Run(0.1f);
            Tap(button);
            World.Input.Release(Key.PadLeftTrigger);
            World.Run(0.1f);
        }

        // The time between press and release lets the world take at least one step with the button
        // down.
        void Tap(Key button)
        {
            World.Input.Press(button);
            World.Run(0.1f);
            World.Input.Release(button);
            World.Run(0.1f);
        }
    }

    [Fact]
    public void A_special_blow_plays_all_its_skills_while_the_strike_key_is_held()
    {
        Player.Get<Hands>()!.Use();
        var fighter = Player.Get<Swordplay>()!;
        fighter.Skills.Add('A', 0, 1);
        fighter.Skills.Add('E', 0, 1);
        // Fills the limit in portions until it reports ready, so the test needn't know how much it
        // takes.
        while (!fighter.Limit.IsReady)
        {
            fighter.Limit.Add(1000);
        }

        // Neither key is released during the eight seconds. Both skills must be used up in that
        // time, not just the first.
        World.Input.Press(Key.T);
        World.Run(0.3f);
        World.Input.Press(Key.Digit0);
        World.Run(8f);
        Assert.Empty(fighter.Skills.Waiting);
    }

    [Fact]
    public void Monsters_and_potions_wait_while_a_player_alone_has_a_menu_open()
    {
        var life = Player.Get<Life>()!;
        // This monster hunts and stands a metre away, so it would strike soon if the open menu
        // didn't hold it back.
        Monster.Send(World, Player.Transform.Position + new Vector3(1f, 0f, 0f), 1, new MonsterStrength(4, 100), hunts: true);
        World.Get<Boosts>().Begin(Boost.Strength);
        var menu = World.Interface.Open<PauseMenu>();
        World.Run(15f);
        Assert.Equal(life.Most, life.Left);
        // Fifteen seconds have passed with the menu open, yet the boost may have lost one of its
        // 60 at most.
        Assert.InRange(World.Get<Boosts>().SecondsLeft(Boost.Strength), 59f, 60f);
        menu.Close();
        // The same monster does harm once the menu is closed, which shows that only the menu kept
        // it from doing so before.
        Assert.True(World.RunUntil(() => life.Left < life.Most, 15f));
    }

    [Fact]
    public void Drums_join_the_song_while_a_monster_is_near()
    {
        Player.Transform.Position = World.Find("Ring_Waves")!.Transform.Position;
        World.Run(1f);
        var drums = World.First<FightDrums>()!;
        // SpinUntil counts real time, up to 30 seconds, while each try moves the game by only
        // 0.02. This gives the music real time to load, which a fixed stretch of game time might
        // not.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            World.Step(0.02f);
            return AudioManagerArchive.Instance is { IsMusicPlaying: true, Song: "music/fight" };
        }, 30_000));

        var monster = World.All<Monster>().First();
        monster.Object.Get<NavAgent>()!.Warp(Player.Transform.Position + new Vector3(0f, 0f, -3f));
        World.Run(1f);
        Assert.Equal(1f, drums.Loudness);

        // Finds the monster spot farthest from the player. All monsters are sent there, since a
        // single one left near would keep the drums playing.
        var far = Enumerable.Range(0, 8).Select(i => World.Find("MONSTER_SPOT_" + i)!.Transform.Position).MaxBy(at => Vector3.Distance(at, Player.Transform.Position));
        foreach (var each in World.All<Monster>())
        {
            each.Object.Get<NavAgent>()!.Warp(far);
        }

        World.Run(2f);
        // The drums may still be fading after two seconds, so the test asks only that they are
        // clearly quieter.
        Assert.InRange(drums.Loudness, 0f, 0.6f);
    }

    /// <summary>
    /// The rows fit 100 + 2 × difficulty × a factor: 1 up to difficulty 10, 5 at 11, 900 at 180 and
    /// 1000 at 181. So 11 gives 100 + 2 × 11 × 5 = 210. Three players raise the 120 of difficulty
    /// 10 by half, to 180.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 102)]
    [InlineData(10, 1, 120)]
    [InlineData(11, 1, 210)]
    [InlineData(180, 1, 324_100)]
    [InlineData(181, 1, 362_100)]
    [InlineData(10, 3, 180)]
    public void Monsters_are_stronger_the_harder_it_is_and_the_more_fight(int difficulty, int players, long least) =>
        Assert.Equal(least, MonsterStrength.LeastLife(new BasicUser.ZombieLife { life = 100, extra_life_per_level = 2 }, difficulty, players));

    [Fact]
    public void A_beaten_player_gets_up_with_full_life_and_only_a_booked_potion_works()
    {
        var life = Player.Get<Life>()!;
        // This monster doesn't hunt. It only serves as the source of the hits, so the loss of life
        // is exactly what the test deals out.
        var monster = Monster.Send(World, Player.Transform.Position + new Vector3(5f, 0f, 0f), 1, new MonsterStrength(4, 100), hunts: false);
        life.Take(new Hit(5, monster.Object));
        Assert.Equal((95, 100), (life.Left, life.Most));
        var sword = Player.Get<Swordplay>()!;
        Player.Get<Hands>()!.Use();
        var strength = Swordplay.Potions[1];
        AllStaticMemberVariable.basicUser!.vw_spell = "2";
        // The user's own record still shows potions, but the server's refusal decides: no boost
        // may begin.
        _game.Web.Replies["healthRecover"] = "NOT_ENOUGH†You have none left";
        sword.Drink(strength);
        World.Run(0.3f);
        Assert.False(World.Get<Boosts>().IsOn(Boost.Strength));
        _game.Web.Replies["healthRecover"] = "OK†That helps";
        sword.Drink(strength);
        World.Run(0.3f);
        Assert.Equal((3, "Hunger"), (World.Get<Boosts>().BlowFactor, _game.Web.Requests.Last(static a => a["func"] == "healthRecover")["recovery"]));
        int asked = _game.Web.Requests.Count(static a => a["func"] == "healthRecover");
        World.Run(3f);
        Assert.Equal((true, false), (sword.IsFighting, sword.IsDrinking));
        // The first potion is still working, so another drink must not ask the server again; the
        // number of requests stays the same.
        sword.Drink(strength);
        Assert.Equal(asked, _game.Web.Requests.Count(static a => a["func"] == "healthRecover"));

        monster.Remove();
        life.Take(new Hit(200, monster.Object));
        // A beaten player is still down after six seconds and up again with full life after eight.
        World.Run(6f);
        Assert.True(life.IsOut);
        World.Run(2f);
        Assert.Equal((false, 100L), (life.IsOut, life.Left));
        // More than 66 seconds have passed since the booking, longer than the 60 that the boost
        // lasts.
        World.Run(55f);
        Assert.Equal(1, World.Get<Boosts>().BlowFactor);
    }

    [Fact]
    public void A_player_tipped_over_while_the_server_books_a_potion_stands_up_at_once()
    {
        // The reply is held back until the task is completed, so the test can act between the
        // request and its answer.
        var booked = new TaskCompletionSource();
        (_game.Web.Delays["healthRecover"], _game.Web.Replies["healthRecover"]) = (booked.Task, "OK†That helps");
        AllStaticMemberVariable.basicUser!.vw_drink = "1";
        var (life, monster) = (Player.Get<Life>()!, Monster.Send(World, Player.Transform.Position + new Vector3(5f, 0f, 0f), 1, new MonsterStrength(4, 100), hunts: false));
        life.Take(new Hit(90, monster.Object));
        Player.Get<Swordplay>()!.Drink(Swordplay.Potions[0]);
        // The first hit left 10 of 100 points. The second tips the player over while the drink is
        // still being booked.
        life.Take(new Hit(90, monster.Object));
        World.Run(1f);
        Assert.True(life.IsOut);
        booked.SetResult();
        // Getting up unaided takes more than six seconds, so standing within one second must be
        // the potion's work.
        Assert.True(World.RunUntil(() => !life.IsOut, 1f));
        Assert.Equal(life.Most, life.Left);
    }

    [Fact]
    public void A_player_who_walks_over_a_find_reads_what_it_gave()
    {
        var told = new List<string>();
        MotionTextManager.Instance.Shown += told.Add;
        var (life, at) = (Player.Get<Life>()!, Player.Transform.Position);
        // A hit for the whole life puts the player out. The find at the same spot must stay
        // untouched until the player is up again.
        life.Take(new Hit(life.Most));
        MonsterLoot.Leave(World, at, 1, LootKind.Life);
        World.Run(1f);
        Assert.DoesNotContain(told, static t => t.StartsWith('+'));
        Assert.True(World.RunUntil(() => !life.IsOut, 10f));
        // Puts the player back on the find, as getting up may have happened elsewhere.
        Player.Transform.Position = at;
        World.Run(0.2f);
        Assert.Contains(told, static t => t.StartsWith('+'));
    }

    [Fact]
    public void Chests_left_behind_are_opened_later_if_the_server_is_busy()
    {
        // This failure means that the server is busy, so the chest has to be kept for a later try.
        _game.Web.Replies["generateItemV2"] = $"FAIL†{TryAgain.TooMuchLoot}";
        MonsterLoot.Leave(World, Player.Transform.Position + new Vector3(9f, 0f, 0f), 1, LootKind.Chest);
        // Does what leaving would do: every loss that knows how to save its things does so. The
        // chest lies nine metres off, so the player hasn't opened it.
        foreach (var loss in Doors.All<LeavingLoss>())
        {
            loss.SaveThings?.Invoke(World);
        }

        World.Run(1f);
        // After the refusal there must be no second request right away.
        Assert.Single(_game.Web.Requests, static a => a["func"] == "generateItemV2");
        _game.Web.Replies["generateItemV2"] = "OK†You found \"Moon flower\"";
        World.Run(100f);
        // Within 100 seconds exactly one more try is made. After its success the chest is settled,
        // so no third may follow.
        Assert.Equal(2, _game.Web.Requests.Count(static a => a["func"] == "generateItemV2"));
    }

    [Fact]
    public void A_chest_gives_its_thing_at_once_but_opens_the_bag_only_after_the_fight()
    {
        var hands = Player.Get<Hands>()!;
        hands.Use();
        var monster = Monster.Send(World, Player.Transform.Position + new Vector3(4f, 0f, 0f), 1, new MonsterStrength(4, 100), hunts: false);
        _game.Web.Replies["generateItemV2"] = "FAIL†Later";
        var chest = MonsterLoot.Leave(World, Player.Transform.Position, 1, LootKind.Chest);
        World.Run(1f);
        Assert.False(chest.IsOpen);
        // While the chest is closed its thing could be lost, so at least one loss has to give
        // warning.
        Assert.Contains(Doors.All<LeavingLoss>(), l => l.Threatens(World));
        _game.Web.Replies["generateItemV2"] = "OK†You found \"Moon flower\"";
        ComeAgain();
        Assert.DoesNotContain(Doors.All<LeavingLoss>(), l => l.Threatens(World));
        // The thing is booked and the chest open, but the fight goes on, so the bag must not cover
        // the screen.
        Assert.Equal((true, true, null), (chest.IsOpen, Player.Get<Swordplay>()!.IsFighting, World.Interface.Screen<BagMenu>()));

        monster.Remove();
        World.Run(0.3f);
        // With the monster gone the fight ends, and a chest opened now does bring up the bag.
        MonsterLoot.Leave(World, Player.Transform.Position, 1, LootKind.Chest);
        World.Run(1.5f);
        Assert.False(Player.Get<Swordplay>()!.IsFighting);
        Assert.NotNull(World.Interface.Screen<BagMenu>());

        // Steps three metres away and back, because the chest tries again when the player arrives,
        // not while they stand there.
        void ComeAgain()
        {
            var at = Player.Transform.Position;
            Player.Transform.Position = at + new Vector3(0f, 0f, 3f);
            World.Run(0.2f);
            Player.Transform.Position = at;
            World.Run(0.6f);
        }
    }
}
