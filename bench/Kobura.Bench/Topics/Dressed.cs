/*
 * Compares the shortest frame of one yard before and after its people are dressed, then times
 * single changes of clothes. Nobody undresses in between, so the later rows start from people who
 * already wear everything. Held runs one kind of change on a few people through Change, which sets
 * the new look inside a FrameWatch wait and watches until it shows.
 */
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Bench.Topics;

/// <summary>Measures the frames of the school yard before and after all people put on many things, and while a person changes clothes.</summary>
internal sealed class Dressed : ITopic
{
    private static readonly string[] Things =
    [
        "glasses", "cat-ears", "scarf-front", "wing-angel-small", "tail-fox", "belt-pouch", "backpack-cat", "necklace-heart", "boot-right", "boot-left",
        "bangle-right", "bangle-watch-left", "armband-star-right", "lollipop", "shoulder-chick-left",
    ];

    /// <summary>
    /// Entry i goes to model i, so the length of this list also sets how many people change
    /// clothes.
    /// </summary>
    private static readonly (string Thing, string Outfit, string Hair)[] UnseenClothes =
        [("hat", "YUKATA_AOI", "HAIR_STYLE_2"), ("party-hat", "YUKATA_HONOKA", "HAIR_STYLE_4"), ("headphones", "YUKATA_SATOMI", "HAIR_STYLE_5")];

    public IEnumerable<Row> Measure()
    {
        using var yard = new Yard(Quality.Medium);
        yard.SettleView();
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

        yard.SettleView();
        double dressed = yard.ShortestFrame();
        yield return new Row($"Yard with {Yard.Students} students", plain, "ms");
        yield return new Row($"The same wearing {Things.Length} things each", dressed, "ms");
        yield return new Row("Dressed to plain", dressed / plain, "times", 1.4);

        var frames = new FrameWatch(yard.Window);
        var models = yard.Game.World.All<Person>().Take(UnseenClothes.Length).ToArray();
        yield return new Row("Where nobody changes, a frame is held up by", Held(static (look, _) => look), "ms");
        yield return new Row("One thing put on holds up a frame by", Held(static (look, i) => look with { Accessories = [.. look.Accessories, new(UnseenClothes[i].Thing)] }), "ms", 20);
        yield return new Row("Another uniform and hair holds up a frame by", Held(static (look, i) => look with { Outfit = UnseenClothes[i].Outfit, Hair = UnseenClothes[i].Hair }), "ms", 20);

        // The smallest hold-up counts, so a chance delay in one or two of three changes does not
        // reach the row. Looks are read at the moment of the change: the people of the third row
        // still wear the thing from the second.
        double Held(Func<Look, int, Look> change) => models.Select((model, i) => Change(frames, model, change(model.Look, i))).Min();
    }

    private static double Change(FrameWatch frames, Person model, Look look)
    {
        // Worn things show some frames after the body.
        bool isAsked = false;
        int rest = 30;
        return frames.Until(() =>
        {
            // The look is set inside the wait, so that the work it sets off falls into the watched
            // time.
            if (!isAsked)
            {
                (isAsked, model.Look) = (true, look);
            }

            // The countdown runs only while the look is visible, because && skips it otherwise.
            // From 30 it answers false 31 times and ends the wait at the 32nd visible check.
            return model.IsLookVisible && rest-- < 0;
        });
    }
}
