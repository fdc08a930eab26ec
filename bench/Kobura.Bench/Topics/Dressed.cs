using Kobura.Engine;
using Kobura.Game.Customization.People;

namespace Kobura.Bench.Topics;

/// <summary>Frames of the school yard before and after everybody there puts on 15 things, and while one of them changes clothes.</summary>
internal sealed class Dressed : ITopic
{
    private static readonly string[] Things =
    [
        "glasses", "cat-ears", "scarf-front", "wing-angel-small", "tail-fox", "belt-pouch", "backpack-cat", "necklace-heart", "boot-right", "boot-left",
        "bangle-right", "bangle-watch-left", "armband-star-right", "lollipop", "shoulder-chick-left",
    ];

    /// <summary>Frames until all have the programs that draw them: one at a time takes the place of a simpler one.</summary>
    private const int Settling = 200;

    public IEnumerable<Row> Measure()
    {
        using var yard = new Yard(Quality.Medium);
        for (int i = 0; i < Settling; i++)
        {
            yard.Window.Step(1f / 30f);
            yard.Window.Draw();
        }

        double plain = yard.ShortestFrame();
        foreach (var person in yard.Game.World.All<Person>())
        {
            person.Look = person.Look with { Accessories = [.. Things.Select(static t => new WornThing(t))] };
        }

        for (int i = 0; i < 6; i++)
        {
            yard.Game.FinishModels();
            yard.Window.Step(1f / 30f);
        }

        double dressed = yard.ShortestFrame();
        yield return new Row($"Yard with {Yard.Students} students", plain, "ms");
        yield return new Row($"The same wearing {Things.Length} things each", dressed, "ms");
        yield return new Row("Dressed to plain", dressed / plain, "times", 1.4);

        var frames = new FrameWatch(yard.Window);
        frames.Until(static () => true);
        var model = yard.Game.World.All<Person>().First();
        foreach (var (what, look) in new (string, Look)[]
        {
            ("One thing put on", model.Look with { Accessories = [.. model.Look.Accessories, new("hat")] }),
            ("Another uniform and hair", model.Look with { Outfit = "YUKATA_AOI", Hair = "HAIR_STYLE_2" }),
        })
        {
            // What is worn comes some frames after the body.
            bool isAsked = false;
            int rest = 30;
            double held = frames.Until(() =>
            {
                if (!isAsked)
                {
                    (isAsked, model.Look) = (true, look);
                }

                return model.IsReady && rest-- < 0;
            });
            yield return new Row($"{what} holds up a frame by", held, "ms", 20);
        }
    }
}
