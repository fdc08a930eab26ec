/*
 * Opens the fashion contest from the start menu and reports how far the longest frame rises above
 * the median until seven more people have a visible look.
 */
using Kobura.Engine;
using Kobura.Game.Social.Contests;
using Kobura.Game.Start;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Bench.Topics;

internal sealed class ContestLooks : ITopic
{
    private const int Looks = 7;

    public IEnumerable<Row> Measure()
    {
        string folder = Directory.CreateTempSubdirectory("kobura-bench").FullName;
        using (var game = new PlayedGame(folder))
        {
            var world = game.World;
            SaveGame.Instance.userAgreedToTermsAndPrivacy();
            world.Interface.Click("play-qz");
            var frames = new FrameWatch(game.Window);
            frames.Until(() => world.Interface.Screen<StartMenu>() is not null);
            frames.For(4d);
            // Counted only after four more seconds in the menu, so that people who still appear
            // there aren't taken for the contest's.
            int before = ReadyPeople(world);
            world.Interface.Open<FashionContestManager>();
            double held = frames.Until(() => ReadyPeople(world) >= before + Looks);
            // Counts again, as more than seven may be ready by now.
            yield return new Row($"{ReadyPeople(world) - before} looks hold up a frame by", held, "ms", 50d);
            yield return new Row("A usual frame meanwhile", frames.MedianMilliseconds, "ms");
        }

        Directory.Delete(folder, recursive: true);
    }

    private static int ReadyPeople(World world) => world.All<Person>().Count(static p => p.IsLookVisible);
}
