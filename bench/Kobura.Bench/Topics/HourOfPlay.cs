/*
 * Sends the player round the same maps again and again and compares the average memory of the
 * rounds. Measure changes the map and the clothes, and Walk plays a minute there while it adds
 * samples to _megabytes. That list is the state they share: it is averaged and emptied after each
 * round, so a row covers just its own ten maps. As each round visits the same places, growth
 * between rounds is not owed to the choice of maps.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Bench.Topics;

/// <summary>Measures how the memory grows in an hour. The player walks for a minute in each of ten maps, six times, and changes clothes.</summary>
[TakesLong]
internal sealed class HourOfPlay : ITopic
{
    /// <summary>
    /// Six rounds through ten maps of 60 seconds make the hour. It is game time, counted in steps,
    /// not time on the clock.
    /// </summary>
    private const int Rounds = 6;
    private const float MapSeconds = 60f, FrameSeconds = 1f / 10f;

    private const int FramesPerDrawing = 3;

    private readonly List<double> _megabytes = [];

    private static readonly string[] Maps =
    [
        AllStaticMemberVariable.SCENE_GIRL_QZ, AllStaticMemberVariable.SCENE_NAME_MAP_TWO, AllStaticMemberVariable.SCENE_GIRL_QZ_PARTY,
        AllStaticMemberVariable.SCENE_NAME_MAP_THREE, AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY, AllStaticMemberVariable.SCENE_GIRL_QZ_VOXEL,
        AllStaticMemberVariable.SCENE_GIRL_QZ_ZOMBIE, AllStaticMemberVariable.SCENE_NAME_MAP_POSE_ROOM, AllStaticMemberVariable.SCENE_NAME_STORY_MODE,
        AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN(),
    ];

    public IEnumerable<Row> Measure()
    {
        using var game = new PlayedGame(Directory.CreateTempSubdirectory("kobura-bench-").FullName);
        var world = game.World;
        string[] outfits = [.. world.Catalogue.TemplateNames.Where(static n => n.StartsWith("uniforms/SAILOR_WINTER", StringComparison.Ordinal))];
        double first = 0d;
        for (int round = 1; round <= Rounds; round++)
        {
            foreach (string map in Maps)
            {
                LoadingScene.Go(map);
                // Walking starts only when the new map is active and its picture no longer frozen.
                Patience.Until(() => world.ActiveScene.Name == map && !world.Get<Graphics>().IsPictureFrozen, game.Show);
                if (Avatar.Own(world)?.Object.Get<Person>() is { } person)
                {
                    // The template names start with "uniforms/", nine characters that an outfit's
                    // name goes without. Where the player has no avatar, as may be on a start
                    // screen, the change is skipped.
                    person.Look = person.Look with { Outfit = outfits[world.Random.Next(outfits.Length)][9..] };
                }

                Walk(game);
            }

            double now = _megabytes.Average();
            _megabytes.Clear();
            first = round == 1 ? now : first;
            yield return new Row($"On average in {Maps.Length} minutes, up to minute {round * Maps.Length}", now, "MB");
            if (round == Rounds)
            {
                yield return new Row("More than in the first ten", now - first, "MB", 40);
            }
        }
    }

    private void Walk(PlayedGame game)
    {
        var input = game.World.Input;
        // 600 steps a map, which give 60 memory samples and at most 200 drawings.
        int frames = (int)(MapSeconds / FrameSeconds);
        for (int i = 0; i < frames; i++)
        {
            float time = i * FrameSeconds;
            // The player walks for eight of every ten seconds and turns for 1.5 of every seven, so
            // the turns fall at changing points of the walk.
            input.SetAxis("Pad.Y", time % 10f < 8f ? 1f : 0f);
            input.SetAxis("PadLook.X", time % 7f < 1.5f ? 0.7f : 0f);
            game.Window.Step(FrameSeconds);
            if (i % 10 == 0)
            {
                _megabytes.Add(PlayedGame.MemoryMegabytes());
            }

            if (i % FramesPerDrawing == 0 && !game.World.Get<Graphics>().IsPictureFrozen)
            {
                game.Window.Draw();
            }
        }

        // The axes keep their last value, so they are let go before the next map loads.
        input.SetAxis("Pad.Y", 0f);
        input.SetAxis("PadLook.X", 0f);
    }
}
