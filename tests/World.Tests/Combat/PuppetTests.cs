/*
 * Drives puppets through a running zombie scene and checks how they lose points and parts, chase
 * the player, get ended by a joke or magic, and leave paint behind. The constructor enters the
 * scene and sets the player down at x 2, z -24; the distances in the tests are counted from there.
 * Call spawns a puppet and Hit strikes a named part of it, after which a test runs the world for a
 * while and compares state. World time passes when a test runs or steps it, so each wait is part
 * of what is being checked.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Combat;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Combat;

public sealed class PuppetTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public PuppetTests()
    {
        // This is set before the scene is entered, so that the scene already starts with no extra
        // people who could get in the way.
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ_ZOMBIE);
        World.Run(1f);
        // The player is set down slightly above the ground, and the short run lets them settle
        // before a test measures distances.
        Player.Transform.Position = new Vector3(2f, 0.1f, -24f);
        World.Run(0.2f);
    }

    private World World => _game.World;

    /// <summary>
    /// Looked up at each use through the static GameState.World; it fails on null until a scene
    /// with the player's own avatar has been entered.
    /// </summary>
    private static SceneObject Player => Avatar.Own(GameState.World)!.Object;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Puppets_differ_in_strength_and_protection()
    {
        // ToArray matters: the puppets are looked at several times, and a lazy query would spawn
        // four new ones at each pass.
        var puppets = Enumerable.Range(0, 4).Select(i => Call(new Vector3(i * 2f, 0f, -20f))).ToArray();
        Assert.Equal([51, 62, 65], puppets.Take(3).Select(static p => p.Most));
        // Joins the protective parts each puppet wears: the first two have none, the third carries
        // a shield and the fourth a helmet.
        Assert.Equal(
            ["", "", "PoliceShield", "HelmetWarrior"],
            puppets.Select(static p => string.Concat(PuppetPart.All.Where(q => q.IsProtection && p.Has(q.Key)).Select(static q => q.Key))));

        // Sixty hits destroy the shield, yet the puppet keeps all its 65 points, so what strikes a
        // shield must not reach its bearer.
        Hit(puppets[2], "PoliceShield", 60);
        Assert.Equal((65, false), (puppets[2].Left, puppets[2].Has("PoliceShield")));
    }

    [Fact]
    public void A_limb_comes_off_with_what_hangs_on_it_and_a_puppet_without_a_leg_crawls()
    {
        var puppet = Call(new Vector3(2f, 0f, -18f));
        Hit(puppet, "RightArmUp", 4);
        // Four hits on the upper arm take the forearm and hand along, while the other arm stays
        // whole.
        Assert.Equal([false, false, false, true], new[] { "RightArmUp", "RightArmDown", "RightHand", "LeftHand" }.Select(puppet.Has));
        Hit(puppet, "RightLegUp", 7);
        Assert.Equal((false, true, true), (puppet.Has("RightLegDown"), puppet.IsCrawling, puppet.Left > 0));
        // A crawling puppet must still come closer, but slowly: between 0.3 and 1.5 units in four
        // seconds.
        float before = Vector3.Distance(puppet.Transform.Position, Player.Transform.Position);
        World.Run(4f);
        Assert.InRange(before - Vector3.Distance(puppet.Transform.Position, Player.Transform.Position), 0.3f, 1.5f);
    }

    [Fact]
    public void Hips_count_as_lost_only_when_a_piece_of_them_comes_off()
    {
        var puppet = Call(new Vector3(2f, 0f, -18f));
        Hit(puppet, "Hips", 1, cuts: true);
        // A cutting hit of 1 costs 2 points here, and both pieces of the hips are still on.
        Assert.Equal((true, true, puppet.Most - 2), (puppet.Has("Hips1"), puppet.Has("Hips2"), puppet.Left));
        Hit(puppet, "LeftLegUp", 1, cuts: true);
        Hit(puppet, "RightLegUp", 1, cuts: true);
        int before = puppet.Left;
        // With both legs struck off first, two plain hits break a piece of the hips away. More
        // than 4 points go, although the hits themselves are worth 1 each, so losing the piece has
        // a price of its own.
        Hit(puppet, "Hips", 2);
        Assert.Equal((false, true), (puppet.Has("Hips1") && puppet.Has("Hips2"), puppet.Left < before - 4));
    }

    [Fact]
    public void A_puppet_that_waits_keeps_both_feet_on_the_ground()
    {
        var pelvis = Call(new Vector3(2f, 0f, -22f)).Object.GetBelow<Skeleton>()!["PelvisRoot"]!;
        List<float> heights = [];
        // 150 steps of 0.02 make three seconds, sampled at each step so that a brief bob of the
        // pelvis can't slip between two readings.
        for (int i = 0; i < 150; i++)
        {
            World.Step(0.02f);
            heights.Add(pelvis.Position.Y);
        }

        Assert.InRange(heights.Max() - heights.Min(), 0f, 0.05f);
    }

    [Fact]
    public void One_joke_ends_a_puppet_that_is_near_enough_and_the_blaster_is_back_in_the_hand()
    {
        var puppet = Call(new Vector3(2f, 0f, -14f));
        // The puppet stands 10 units away, too far for the move to be accepted. The warp then
        // brings it to 1.5 units.
        Assert.False(World.Do(new EndPuppet(0, 5)));
        puppet.Object.Get<NavAgent>()!.Warp(new Vector3(2f, 0f, -22.5f));
        World.Run(0.2f);
        // Borrowed before the move, so that the test can see the blaster leave the hand during the
        // finale and the same one return afterwards.
        Player.Get<ToolBelt>()!.Borrow(RangeBlasters.All[1]);
        Assert.True(World.Do(new EndPuppet(0, 5)));

        // The player's finishing move begins at once, and the walking animation doesn't replace it.
        World.Run(0.1f);
        Assert.Equal("finale-5", Player.Get<Animator>()!.StateName(PersonController.Body));
        World.Run(0.9f);
        Assert.Equal("finale-5", Player.Get<Animator>()!.StateName(PersonController.Body));
        Assert.Equal((true, null), (puppet.IsEnding, Player.Get<ToolBelt>()!.InHand));
        Assert.False(Engagements.Of(Player).Can(Bars.Walking));
        World.Run(6f);
        Assert.True(puppet.IsDestroyed);
        Assert.Equal((RangeBlasters.All[1], true), (Player.Get<ToolBelt>()!.InHand, Engagements.Of(Player).Can(Bars.Walking)));
    }

    [Fact]
    public void Magic_meets_a_puppet_and_the_player_can_send_it_home()
    {
        // The puppet is 6 units ahead in the direction the player is about to face, so the aimed
        // ball flies towards it.
        var puppet = Call(new Vector3(2f, 0f, -30f));
        Player.Transform.Rotation = Angles.Look(-Vector3.UnitZ);
        var ball = World.Create("Ball");
        ball.Transform.Position = Player.Transform.Position + new Vector3(0f, 2f, 0f);
        var energy = ball.Add<EnergyBall>(static b => b.Maker = Player);
        energy.Throw(energy.Aim());
        World.Run(3f);
        int left = puppet.Left;
        // The lower bound of 1 matters as much as the upper: the puppet has to survive the ball to
        // be there for the blast wave.
        Assert.InRange(left, 1, puppet.Most - 1);

        float before = Vector3.Distance(puppet.Transform.Position, Player.Transform.Position);
        // The direction is flattened to the ground before it is normalized, so a difference in
        // height can't tilt the wave or shorten its push.
        BlastWave.Roll(Player, Player.Transform.Position, Vector3.Normalize((puppet.Transform.Position - Player.Transform.Position) with { Y = 0f }), 200);
        World.Run(1f);
        Assert.InRange(puppet.Left, 1, left - 1);
        Assert.True(Vector3.Distance(puppet.Transform.Position, Player.Transform.Position) > before + 1f);

        Player.Get<PuppetPlay>()!.SendHome();
        World.Run(0.1f);
        Assert.Empty(World.All<Puppet>());
    }

    [Fact]
    public void Heroes_meet_stronger_puppets_and_find_new_paint_in_what_those_leave()
    {
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.QEV;
        // The edition is switched before the puppets are called. Each then has 17 points more than
        // in the first test, for example 51 + 17 = 68.
        Assert.Equal([68, 79, 82], Enumerable.Range(0, 3).Select(i => Call(new Vector3(i * 2f, 0f, -10f)).Most));
        var magazine = Player.Get<Magazine>()!;
        // Of 250 tries 200 succeed, which shows that Spend returns false once the magazine is
        // empty.
        Assert.Equal(200, Enumerable.Range(0, 250).Count(_ => magazine.Spend()));
        PaintBox.Leave(World, Player.Transform);
        World.Run(1f);
        Assert.InRange(magazine.Total, 20, 69);
        // Uses up what the box gave, so the full count below can come from picking the blaster
        // alone.
        while (magazine.Spend())
        {
        }

        World.Interface.Open<BlasterPicker>();
        World.Interface.Click("BLASTER1");
        Assert.Equal((40, 200), (magazine.Loaded, magazine.Total));
    }

    /// <summary>
    /// Strikes the named part the given number of times, 1 point a hit. The collider is looked up
    /// once, so later hits still go to it if the part comes off midway; First throws if the puppet
    /// has no such part.
    /// </summary>
    private static void Hit(Puppet puppet, string part, int times, bool cuts = false)
    {
        var box = puppet.Object.AllBelow<BoxCollider>().First(c => c.Object.Name == part);
        for (int i = 0; i < times; i++)
        {
            Life.Of(box)!.Take(new Hit(1, Player) { Part = box, Tickles = true, Cuts = cuts });
        }
    }

    private Puppet Call(Vector3 at)
    {
        var puppet = World.Spawn(PuppetTemplate.Name, at).Get<Puppet>()!;
        World.Run(0.1f);
        return puppet;
    }
}
