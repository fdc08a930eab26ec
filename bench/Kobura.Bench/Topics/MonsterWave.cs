/*
 * Sets up ten fighters and 31 hunting monsters around a point near the player, lets them play for
 * four seconds and then takes the longest of 180 steps. Every half second all fighters strike at
 * once, so the slash effects, movements and hits of ten people fall on the same frame.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Island;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Bench.Topics;

/// <summary>Measures the longest frame while ten players fight a whole wave of monsters on the mushroom island.</summary>
internal sealed class MonsterWave : ITopic
{
    private const int Fighters = 10, Monsters = 31;

    public IEnumerable<Row> Measure()
    {
        using var game = new PlayedGame(Directory.CreateTempSubdirectory("kobura-bench").FullName);
        var world = game.World;
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.YH;
        world.EnterScene("MushroomIsland");
        Patience.Until(() => Avatar.Own(world) is not null && world.Get<Navigation>().IsReady, () =>
        {
            game.Window.Step(1f / 30f);
            Thread.Sleep(5);
        });

        // Avatar.Own is sure to give an avatar here because of the wait above.
        var middle = Avatar.Own(world)!.Transform.Position - new Vector3(0f, 0f, 8f);
        SceneObject[] fighters =
        [
            Avatar.Own(world)!.Object,
            .. Enumerable.Range(1, Fighters - 1).Select(i => world.Spawn(AvatarTemplate.Name, middle + new Vector3((i % 5 * 2f) - 4f, 0f, i / 5 * 2.5f))),
        ];
        for (int i = 0; i < Monsters; i++)
        {
            // Rows of eight on the other side of the middle, the last with seven: index 10 stands
            // at x = -2.8 and z = -3.6.
            Monster.Send(world, middle + new Vector3((i % 8 * 1.6f) - 6f, 0f, -2f - (i / 8 * 1.6f)), i + 1, new MonsterStrength(1, 100_000), hunts: true);
        }

        game.Play(4f);
        double longest = 0d;
        for (int i = 0; i < 180; i++)
        {
            if (i % 30 == 0)
            {
                foreach (var fighter in fighters)
                {
                    // i / 30 runs from 0 to 5, so SwordBlow.All must hold at least six blows.
                    SwordSlash.Show(fighter, i / 30);
                    fighter.Get<Animator>()!.Play(SwordBlow.All[i / 30].Movement);
                    // Each fighter hits the monster nearest to it, so several may strike the same
                    // one.
                    world.All<Monster>().MinBy(m => Vector3.DistanceSquared(m.Transform.Position, fighter.Transform.Position))!.Life.Take(new Hit(5, fighter) { Tickles = true });
                }
            }

            // The blows are given before the clock is read; what counts is the step that has to
            // deal with them.
            double began = FrameWatch.ProcessorMilliseconds();
            game.Window.Step(1f / 60f);
            longest = Math.Max(longest, FrameWatch.ProcessorMilliseconds() - began);
        }

        yield return new Row($"The longest with {Fighters} fighters among {Monsters} monsters", longest, "ms", 33d);
    }
}
