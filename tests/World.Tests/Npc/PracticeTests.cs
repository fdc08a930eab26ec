/*
 * Checks how practice dummies are moved: lifted by the crane, held by a hand, pulled by the
 * player, or dropped on people. The constructor enters the school without students and lets four
 * seconds pass before a test begins. The crane takes from the mat at HookReachMetres along its own
 * Z axis and lays down at the same distance on the opposite side, so tests find both places from
 * its Transform. They move things in small steps while time runs, wait for the crane's IsFree, and
 * compare a dummy's Middle.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Interactions;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Npc;

public sealed class PracticeTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public PracticeTests()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(4f);
    }

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_crane_lays_a_dummy_from_the_mat_onto_the_stretcher_and_takes_the_next_one_that_is_brought()
    {
        var crane = World.First<Crane>()!;
        var stretcher = crane.Transform.Point(new Vector3(0f, 0.5f, -Crane.HookReachMetres));
        // The dummy nearest to the point under the hook. It is worked out on each call, so after
        // the first has been laid down it gives another one.
        PracticeDummy OnMat() => World.All<PracticeDummy>().MinBy(d => Vector3.Distance(d.Middle, crane.Transform.Point(new Vector3(0f, 0f, Crane.HookReachMetres))))!;
        // No paint at the start, so any splash counted later comes from the moving of dummies.
        Assert.Equal((3, 0), (World.All<PracticeDummy>().Count, Splashes.Of(World).Count));

        var first = OnMat();
        crane.LiftDummy();
        Assert.True(World.RunUntil(() => crane.IsFree, 12f));
        Assert.InRange(Vector3.Distance(first.Middle, stretcher), 0f, 0.7f);

        // A dragged dummy leaves a trail of paint. The crane lifts the dummy as soon as it is under the hook.
        var next = OnMat();
        Assert.NotSame(first, next);
        var hand = World.Create("Hand").Transform;
        hand.Position = next.Middle + (Vector3.UnitY * 0.4f);
        next.Hold("RightForeArm", hand, 8888f);
        for (int i = 0; i < 200 && crane.IsFree; i++)
        {
            // Moves the hand 3 cm level towards the mat in each pass, so 200 passes reach 6 m. Y
            // is set to 0 to keep its height, and the tiny addition to X keeps Normalize from
            // dividing by zero right above the goal.
            hand.Position += Vector3.Normalize((crane.Transform.Point(new Vector3(0f, 0.5f, Crane.HookReachMetres)) - hand.Position) with { Y = 0f } + new Vector3(0.0001f, 0f, 0f)) * 0.03f;
            World.Run(0.03f);
        }

        // The crane has started by itself, without LiftDummy, and the hand has to let go so that
        // it can carry the dummy away.
        Assert.False(crane.IsFree);
        next.Release("RightForeArm");
        Assert.NotEqual(0, Splashes.Of(World).Count);
        Assert.True(World.RunUntil(() => crane.IsFree, 12f));
        Assert.InRange(Vector3.Distance(next.Middle, stretcher), 0f, 1.2f);
    }

    [Fact]
    public void Dummies_freeze_if_the_player_wants_it_until_somebody_takes_them()
    {
        SaveGame.Instance.newJSON.jsonConfig.freezesDummies = true;
        var dummy = World.First<PracticeDummy>()!;
        // The dummy must still be moving freely after 10 seconds and be frozen after 20, so
        // freezing waits for a while.
        World.Run(10f, 0.1f);
        Assert.True(dummy.Body.IsOn);
        World.Run(10f, 0.1f);
        Assert.False(dummy.Body.IsOn);

        var hand = World.Create("Hand").Transform;
        hand.Position = dummy.Transform.Position + (Vector3.UnitY * 1.2f);
        dummy.Hold("RightForeArm", hand, 8888f);
        World.Run(1f);
        // The forearm being within 0.5 of the hand shows that holding has woken the frozen body.
        Assert.InRange(Vector3.Distance(dummy.Body["RightForeArm"]!.Middle, hand.Position), 0f, 0.5f);
        dummy.Release("RightForeArm");
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void A_dummy_dropped_on_lying_people_lies_beside_them(int others)
    {
        var dummy = World.First<PracticeDummy>()!;
        var player = Avatar.Own(World)!.Object.Transform;
        // With 0 the player lies there; otherwise one or two girls are spawned 2 m ahead, 1.1
        // apart, so the second leaves less room beside the first.
        SceneObject[] lying = others == 0 ? [player.Object]
            : [.. Enumerable.Range(0, others).Select(i => World.Spawn("people/girl", player.Point(new Vector3(1.1f * i, 0f, 2f)), player.Rotation))];
        Array.ForEach(lying, static who => who.Get<Animator>()!.Play("lie"));
        World.Run(0.5f);
        dummy.MoveTo(lying[0].Transform.Position + (Vector3.UnitY * 0.6f));
        World.Run(3f);
        // Measured to the nearest hips: under 0.7 the dummy would lie on somebody, over 2 it would
        // have been flung away. The second check makes sure that it has come to rest.
        Assert.InRange(lying.Min(who => Vector3.Distance(dummy.Middle, who.Get<Skeleton>()!["Hips"]!.Position)), 0.7f, 2f);
        var rests = dummy.Middle;
        World.Run(1f);
        Assert.InRange(Vector3.Distance(rests, dummy.Middle), 0f, 0.1f);
    }

    [Fact]
    public void A_dummy_that_somebody_has_pulled_out_of_the_map_comes_back()
    {
        var dummy = World.First<PracticeDummy>()!;
        var home = dummy.Middle;
        // Far outside the map. Ten seconds later it has to be near the place where it lay before.
        dummy.MoveTo(new Vector3(600f, 3f, 0f));
        World.Run(10f, 0.1f);
        Assert.InRange(Vector3.Distance(home, dummy.Middle), 0f, 1.5f);
    }

    [Fact]
    public void A_player_pulls_a_dummy_along_until_the_crane_takes_it()
    {
        // The mat has to be free for the next dummy.
        var crane = World.First<Crane>()!;
        crane.LiftDummy();
        Assert.True(World.RunUntil(() => crane.IsFree, 12f));
        var dummy = World.All<PracticeDummy>().MinBy(d => Vector3.Distance(d.Middle, crane.Transform.Point(new Vector3(0f, 0f, Crane.HookReachMetres))))!;
        var player = Avatar.Own(World)!.Object;
        player.Transform.Position = dummy.Middle + new Vector3(0f, 0f, 0.5f);
        World.Run(0.2f);
        // Single throws unless exactly one prompt has this key. Act gets null for the reader
        // below, so this prompt has to work without one.
        var prompt = Doors.All<Prompt>().Single(static p => p.Key == PracticeDummy.Tag);
        prompt.Act(null!, dummy.Object);
        World.Run(0.5f);
        Assert.True(player.Get<Dragging>()!.IsPulling);

        // The dummy trails behind, so the player goes past the hook.
        var hook = crane.Transform.Point(new Vector3(0f, 0f, Crane.HookReachMetres));
        // Lengthens the way by 1.2 m beyond the hook, in the direction the player walks.
        hook += Vector3.Normalize((hook - player.Transform.Position) with { Y = 0f }) * 1.2f;
        for (int i = 0; i < 400 && crane.IsFree; i++)
        {
            var way = (hook - player.Transform.Position) with { Y = 0f };
            // Within 3 cm of the goal the player stands still, which avoids both overshooting and
            // normalizing a zero vector. The 400 passes allow 12 m.
            player.Transform.Position += way.Length() > 0.03f ? Vector3.Normalize(way) * 0.03f : Vector3.Zero;
            World.Run(0.02f);
        }

        Assert.False(crane.IsFree);
        World.Run(0.1f);
        // The crane's taking the dummy must end the pulling and leave the player's hands free for
        // something else.
        Assert.False(player.Get<Dragging>()!.IsPulling);
        Assert.True(Engagements.Of(player).Can(Bars.Hands));

        var other = World.All<PracticeDummy>().First(d => d != dummy);
        var place = other.Middle;
        player.Transform.Position = place + new Vector3(0f, 0f, 0.5f);
        World.Run(0.2f);
        prompt.Act(null!, other.Object);
        World.Run(0.2f);
        // A jump far beyond the map must break the hold instead of dragging the dummy along, so it
        // has to stay within 5 m of its place.
        player.Transform.Position += new Vector3(0f, 0f, 1_000_000f);
        World.Run(0.5f);
        Assert.False(player.Get<Dragging>()!.IsPulling);
        Assert.InRange(Vector3.Distance(other.Middle, place), 0f, 5f);
    }
}
