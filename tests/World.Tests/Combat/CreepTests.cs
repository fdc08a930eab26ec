/*
 * Tests creeps in the running school scene: how they come, bump, are hit and leave paint, and how
 * a girl helps against them. Each test calls Enter first, which fixes the number of students and
 * waits for navigation. The tests then place figures by hand and let game time pass with Run, or
 * with RunUntil where the moment isn't known exactly.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Combat;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Combat;

public sealed class CreepTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private World World => _game.World;

    /// <summary>
    /// Goes through the global GameState, while the tests use the fixture's world; both must be the
    /// same one. The avatar exists only after Enter.
    /// </summary>
    private static SceneObject Player => Avatar.Own(GameState.World)!.Object;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_trap_by_the_river_sends_creeps_that_bump_the_player_and_leave_paint()
    {
        Enter(students: 0);
        var trap = World.First<CreepTrap>()!.Transform.Position;
        Player.Transform.Position = trap + new Vector3(0f, 0.1f, 0f);
        World.Run(1f);
        Assert.Equal(5, World.All<Creep>().Count);
        var life = Player.Get<Life>()!;
        var creep = World.All<Creep>()[0];
        // Five metres is near enough for the creep to reach the player within the 15 seconds
        // allowed below.
        creep.Object.Get<NavAgent>()!.Warp(Player.Transform.Position + new Vector3(0f, 0f, 5f));
        Assert.True(World.RunUntil(() => life.Left < Life.PersonPoints, 15f));

        // One hit of 99 has to beat the creep, so four of the five are left.
        creep.Object.Get<Life>()!.Take(new Hit(99, Player));
        World.Run(0.1f);
        Assert.Equal(4, World.All<Creep>().Count);
        // The beaten creep has left a box of paint. Standing in it is enough to collect it.
        Player.Transform.Position = World.First<PaintBox>()!.Transform.Position;
        World.Run(1f);
        var paints = Player.Get<Paints>()!;
        Assert.InRange(paints.Left(PaintKind.Power), 1, 4);

        paints.Strengthen();
        // The strength must still double at 44 seconds and be gone at 46, so it lasts about 45.
        World.Run(44f);
        Assert.Equal(2, paints.StrengthFactor);
        World.Run(2f);
        Assert.Equal(1, paints.StrengthFactor);
    }

    [Fact]
    public void A_player_fends_off_a_creep_with_bare_hands_and_is_left_alone_after_a_fall()
    {
        Enter(students: 0);
        var life = Player.Get<Life>()!;
        var creep = Creep.Release(World, Player.Transform.Position + new Vector3(0f, 0f, 3f), []);
        // The hint has to appear once the creep is near, before the player strikes.
        Assert.True(World.RunUntil(() => KeyHints.Of(Player).Contains(("Strike", "Fend off the creep")), 5f));
        Assert.True(World.RunUntil(() => life.Left < Life.PersonPoints, 15f));
        Player.Get<Hands>()!.Use();
        World.Run(0.5f);
        Assert.True(creep.IsCross);

        life.Take(new Hit(99, creep.Object));
        Assert.True(World.RunUntil(() => !life.IsOut, 10f));
        // Fifteen seconds were enough for a bump above. Now the same time has to pass without the
        // loss of a single point.
        World.Run(15f);
        Assert.Equal(Life.PersonPoints, life.Left);
    }

    [Fact]
    public void A_creep_right_before_the_feet_can_be_hit()
    {
        Enter(students: 0);
        var belt = Player.Get<ToolBelt>()!;
        belt.PickUp(World.Spawn("loose/blaster", Player.Transform.Position));
        belt.TakeNext();
        Player.Get<Aiming>()!.Aim();
        World.Run(1f);
        // Tilts the view down for 0.7 seconds and lets go, since the creeps below stand right at
        // the feet.
        World.Input.SetAxis("PadLook.Y", -0.5f);
        World.Run(0.7f);
        World.Input.SetAxis("PadLook.Y", 0f);
        // After looking down, the flattened direction is shorter than one. A view of (0, -0.6,
        // 0.8) would put the creep meant for 0.3 metres at only 0.24, so the length is restored.
        var ahead = Vector3.Normalize(UIOptions.Instance.mainCamera1!.Transform.Forward with { Y = 0f });
        foreach (float away in (float[])[0.3f, 0.6f, 0.9f])
        {
            var creep = Creep.Release(World, Player.Transform.Position + (ahead * away), []);
            creep.Transform.LocalScale = new Vector3(0.8f);
            World.Run(0.05f);
            Player.Get<Aiming>()!.Shoot();
            // The shot must cost at least one point but not beat the creep.
            Assert.InRange(creep.Object.Get<Life>()!.Left, 1, creep.Object.Get<Life>()!.Most - 1);
            // Removed so that it can't catch the shot meant for the next, more distant creep.
            creep.Object.Destroy();
            World.Run(0.5f);
        }
    }

    [Fact]
    public void A_girl_who_comes_along_takes_a_blaster_and_splashes_what_comes_near()
    {
        Enter(students: 3);
        var girl = World.All<Mind>().First(static m => m.Object.Tag == AllStaticMemberVariable.Tag.RESPAWN);
        girl.Object.Get<NavAgent>()!.Warp(Player.Transform.Position + new Vector3(1f, 0f, 0f));
        World.Spawn("loose/blaster", Player.Transform.Position + new Vector3(0.5f, 0.3f, 1f));
        girl.ComeAlong(Player);
        // She has to find the blaster on the ground and arm herself without further orders.
        Assert.True(World.RunUntil(() => girl.Object.Get<Recruit>() is { IsArmed: true }, 5f));
        var creep = Creep.Release(World, Player.Transform.Position + new Vector3(0f, 0f, 4f), []);
        var life = creep.Object.Get<Life>()!;
        Assert.True(World.RunUntil(() => life.Left < life.Most, 15f));

        girl.StayHere();
        World.Run(1f);
        Assert.Null(girl.Object.Get<Recruit>());
        // On staying behind she must put the blaster down: it lies within two metres of her and
        // nobody holds it.
        Assert.Contains(
            World.FindAllTagged(AllStaticMemberVariable.Tag.WEAPON_RIFLE),
            t => Claims.HolderOf(t) is null && Vector3.Distance(t.Transform.Position, girl.Transform.Position) < 2f);
    }

    private void Enter(int students)
    {
        // Set before the scene is entered, so that it counts for this visit. With 0, no students
        // get mixed up in the fight.
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = students;
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        // Warping agents and finding paths need the navigation, which may take a while to be
        // ready.
        Assert.True(World.RunUntil(() => World.Get<Navigation>().IsReady, 30f));
        World.Run(2f);
    }
}
