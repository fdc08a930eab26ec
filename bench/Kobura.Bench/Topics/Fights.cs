/*
 * Fills the zombie map with creeps and puppets near the player and lets Longest step the game,
 * first during the chase and then after one group of targets is hit. Both measurements share one
 * game, so the chasers are still about while the shelf bursts.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Bench.Topics;

/// <summary>Measures the longest frame while twenty creeps and six straw puppets follow the player, and while a shelf of targets bursts.</summary>
internal sealed class Fights : ITopic
{
    private const int Creeps = 20, Puppets = 6;

    public IEnumerable<Row> Measure()
    {
        using var game = new PlayedGame(Directory.CreateTempSubdirectory("kobura-bench").FullName);
        var world = game.World;
        world.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ_ZOMBIE);
        // Everything below is placed around the player's avatar, so the game steps until that
        // exists and the navigation is ready.
        Patience.Until(() => Avatar.Own(world) is not null && world.Get<Navigation>().IsReady, () =>
        {
            game.Window.Step(1f / 30f);
            Thread.Sleep(5);
        });

        game.Play(2f);
        var player = Avatar.Own(world)!.Object;
        for (int i = 0; i < Creeps; i++)
        {
            // Four rows of five: number 7 stands at x = 0 and z = 6 from the player, as i / 5 is a
            // whole division.
            Creep.Release(world, player.Transform.Position + new Vector3((i % 5 * 1.5f) - 3f, 0f, 5f + (i / 5)), []);
        }

        for (int i = 0; i < Puppets; i++)
        {
            world.Spawn(PuppetTemplate.Name, player.Transform.Position + new Vector3((i * 2f) - 5f, 0f, 11f)).Get<Puppet>()!.GoAfter(player);
        }

        game.Play(1f);
        double longest = Longest(game, 120);
        yield return new Row("The longest with 20 creeps and 6 puppets after the player", longest, "ms", 33d);
        // GroupBy reads all targets before it hands out a group, so hits cannot disturb the walk
        // through them. First throws if no target has a group.
        foreach (var target in world.All<RangeTarget>().Where(static t => t.Group is not null).GroupBy(static t => t.Group).First())
        {
            target.Object.Get<Life>()!.Take(new Hit(99, player));
        }

        yield return new Row("The longest while a whole shelf bursts at once", Longest(game, 90), "ms", 33d);
    }

    private static double Longest(PlayedGame game, int frames)
    {
        double longest = 0d;
        for (int i = 0; i < frames; i++)
        {
            // Only the step is timed, without drawing, and the maximum keeps a single slow frame
            // that an average would hide.
            double began = FrameWatch.ProcessorMilliseconds();
            game.Window.Step(1f / 60f);
            longest = Math.Max(longest, FrameWatch.ProcessorMilliseconds() - began);
        }

        return longest;
    }
}
