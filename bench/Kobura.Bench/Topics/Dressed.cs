using System.Diagnostics;
using Kobura.Engine;
using Kobura.Game.Customization.People;

namespace Kobura.Bench.Topics;

/// <summary>Frames of the school yard before and after everybody there puts on 15 things.</summary>
internal sealed class Dressed : ITopic
{
    private const int Frames = 30;

    private static readonly string[] Things =
    [
        "glasses", "cat-ears", "scarf-front", "wing-angel-small", "tail-fox", "belt-pouch", "backpack-cat", "necklace-heart", "boot-right", "boot-left",
        "bangle-right", "bangle-watch-left", "armband-star-right", "lollipop", "shoulder-chick-left",
    ];

    public IEnumerable<Row> Measure()
    {
        using var yard = new Yard(Quality.Medium);
        double plain = Frame(yard);
        foreach (var person in yard.Game.World.All<Person>())
        {
            person.Look = person.Look with { Accessories = [.. Things.Select(static t => new WornThing(t))] };
        }

        for (int i = 0; i < 6; i++)
        {
            yard.Game.FinishModels();
            yard.Window.Step(1f / 30f);
        }

        double dressed = Frame(yard);
        yield return new Row($"Yard with {Yard.Students} students", plain, "ms");
        yield return new Row($"The same wearing {Things.Length} things each", dressed, "ms");
        yield return new Row("Dressed to plain", dressed / plain, "times", 1.4);
    }

    /// <summary>The shortest of some frames: other work on the machine only makes them longer.</summary>
    private static double Frame(Yard yard)
    {
        double best = double.MaxValue;
        for (int i = -10; i < Frames; i++)
        {
            long began = Stopwatch.GetTimestamp();
            yard.Window.Step(1f / 30f);
            yard.Window.Draw();
            best = i < 0 ? best : Math.Min(best, Stopwatch.GetElapsedTime(began).TotalMilliseconds);
        }

        return best;
    }
}
