using Kobura.Engine;
using Kobura.Game.Customization.People;
using Kobura.Game.Interactions;
using Kobura.Game.Player;

namespace Kobura.Bench.Topics;

/// <summary>What the game does in a frame of the school yard before and after ten pairs there take each other by the hand.</summary>
internal sealed class Pairs : ITopic
{
    private const int Count = 10;

    public IEnumerable<Row> Measure()
    {
        using var yard = new Yard(Quality.Medium);
        double alone = yard.ShortestFrame(isDrawn: false);
        var how = Companionship.All.First(static c => c.Walks);
        SceneObject[] people = [.. yard.Game.World.All<Person>().Take(2 * Count).Select(static p => p.Object)];
        foreach (var person in people)
        {
            person.Add<Avatar>();
            person.GetOrAdd<Companion>();
        }

        foreach (var pair in people.Chunk(2))
        {
            pair[0].Get<Companion>()!.Lead(pair[1].Get<Avatar>()!, how);
            pair[1].Get<Companion>()!.Join(pair[0].Get<Avatar>()!, how);
        }

        double together = yard.ShortestFrame(isDrawn: false);
        yield return new Row("Yard where all walk alone, without drawing", alone, "ms");
        yield return new Row($"{Count} pairs more", together - alone, "ms", 5);
    }
}
