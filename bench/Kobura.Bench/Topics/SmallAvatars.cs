/*
 * Compares the shortest frame of a yard full of dressed people with that of the same people after
 * their look is changed to the doll one. The people, their things and the yard stay the same, so
 * the ratio shows what the change of look costs.
 */
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Bench.Topics;

internal sealed class SmallAvatars : ITopic
{
    private const int Players = 48;

    private static readonly string[] Things =
    [
        "glasses", "cat-ears", "scarf-front", "wing-angel-small", "tail-fox", "belt-pouch", "backpack-cat", "necklace-heart", "boot-right", "boot-left",
        "bangle-right", "bangle-watch-left", "armband-star-right", "lollipop", "shoulder-chick-left",
    ];

    public IEnumerable<Row> Measure()
    {
        using var yard = new Yard(Quality.Medium, Players);
        var people = yard.Game.World.All<Person>().ToList();
        people.ForEach(static p => p.Look = p.Look with { Accessories = [.. Things.Select(static t => new WornThing(t))] });
        double ordinary = Settled(), small;
        people.ForEach(static p => p.Look = p.Look.With("doll"));
        small = Settled();
        yield return new Row($"{Players} ordinary avatars with {Things.Length} things each", ordinary, "ms");
        yield return new Row("The same as small ones", small, "ms");
        // A ratio hardly depends on the machine's speed: 8.4 ms against 8 ms gives 1.05, just at
        // the goal.
        yield return new Row("Small to ordinary", small / ordinary, "times", 1.05);

        double Settled()
        {
            // Changed looks need new models, so they are finished over a few steps before timing.
            for (int i = 0; i < 6; i++)
            {
                yard.Game.FinishModels();
                yard.Window.Step(1f / 30f);
            }

            return yard.ShortestFrame();
        }
    }
}
