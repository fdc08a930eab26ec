/*
 * Enters the party scene, starts the field's games one after the other and times how long a frame
 * is held up until the own round runs. Then it fills the field with people and compares usual
 * frames at ground height with frames at bridge height during game number 5. Every started round
 * is ended through Leave before the next step, so that rounds don't overlap. The local functions
 * share the watch, the field and the spawned people.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Minigames;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Bench.Topics;

/// <summary>Measures how much the start of each party game delays a frame, and how much longer frames take when everybody stands on a bridge.</summary>
internal sealed class PartyRounds : ITopic
{
    private const int Players = 36;

    /// <summary>
    /// Odd, so that index 7 / 2 = 3 of the sorted values is the true median.
    /// </summary>
    private const int Measurements = 7;

    public IEnumerable<Row> Measure()
    {
        string folder = Path.Combine(Path.GetTempPath(), "kobura-bench-" + Guid.NewGuid());
        using var game = new PlayedGame(folder);
        var world = game.World;

        // Without a sound device the game would prepare no sounds.
        world.Get<Speaker>().IsHeard = true;
        LoadingScene.Go(AllStaticMemberVariable.SCENE_GIRL_QZ_PARTY);
        Patience.Until(() => Avatar.Own(world) is not null && world.First<GameField>() is not null && !world.Get<Graphics>().IsPictureFrozen, () => game.Play(0.1f));

        game.Play(3f);

        // Administrators needn't wait between two games.
        AllStaticMemberVariable.IS_ADMIN = true;
        var field = world.First<GameField>()!;
        var watch = new FrameWatch(game.Window);
        foreach (var rules in field.Games)
        {
            field.Start(rules);
            // While there is no own round, the comparison with null is false, so the watch goes on
            // until a round exists and its time has begun to run.
            yield return new Row($"\"{rules.Title}\" holds up a frame by", watch.Until(() => field.OwnRound?.Time > 0f), "ms", 20);
            Leave(game, field);
        }

        var looks = world.Catalogue.TemplateNames.Where(static n => n.StartsWith("uniforms/", StringComparison.Ordinal)).ToArray();
        // One fewer than Players, because the own avatar is the last of the 36. The looks repeat
        // when there are fewer of them than people.
        var people = Enumerable.Range(0, Players - 1).Select(i => world.Spawn(looks[i % looks.Length])).ToArray();
        Stand(0.05f);
        // Waits for all looks first, so that their making doesn't count towards the measured
        // frames.
        watch.Until(() => people.All(static p => p.Get<Person>()!.IsLookVisible));
        var (fair, bridge) = (new double[Measurements], new double[Measurements]);
        for (int i = 0; i < Measurements; i++)
        {
            Stand(0.05f);
            fair[i] = UsualFrame();
            field.Start(field.Games.First(static g => g.Number == 5));
            game.Play(3f);
            Stand(2.35f);
            bridge[i] = UsualFrame();
            Leave(game, field);
        }

        yield return new Row($"A frame with {Players} people at the fair", fair.Order().ElementAt(Measurements / 2), "ms");
        // Compares the two values of the same turn before taking the median, so slow drift of the
        // machine matters less. For example, 10 ms and 11 ms give 10 % more.
        yield return new Row("... and on a bridge", fair.Zip(bridge, static (a, b) => (b / a * 100d) - 100d).Order().ElementAt(Measurements / 2), "% more", 10d);

        double UsualFrame()
        {
            watch.For(2d);
            return watch.MedianMilliseconds;
        }

        // Puts the people in two columns of ten rows, relative to the field; from the 21st person
        // on, the rows start again 0.6 further on. For i = 23, x is 1.95 - 1 = 0.95 and z is -7.6
        // + 1.9 + 0.6 = -5.1. The own avatar stands behind them at z = -10, with the view turned
        // the same way.
        void Stand(float high)
        {
            for (int i = 0; i < people.Length; i++)
            {
                people[i].Transform.SetPositionAndRotation(
                    field.Transform.Point(new Vector3((i % 2 * 1.95f) - 1f, high, -7.6f + (i / 2 % 10 * 1.9f) + (i / 20 * 0.6f))), field.Transform.Rotation);
            }

            var (own, view) = (Avatar.Own(world)!.Transform, world.First<FollowCamera>()!);
            own.SetPositionAndRotation(field.Transform.Point(new Vector3(0f, high, -10f)), field.Transform.Rotation);
            view.Turn(Angles.Difference(view.Transform.WorldAngles.Y, own.WorldAngles.Y));
            view.LookAhead();
        }
    }

    private static void Leave(PlayedGame game, GameField field)
    {
        Engagements.Own!.PressEndButton("CANCEL");
        // Play must go on while waiting, until the field has no rounds left.
        Patience.Until(() => field.Rounds.Count == 0, () => game.Play(0.2f));
    }
}
