using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Player;
using Kobura.Stage.People;

namespace Kobura.Bench.Topics;

/// <summary>
/// Measures the frames of the school yard while all people walk alone, and while twenty of them go in pairs and five energy blasts roll past.
/// </summary>
internal sealed class Pairs : ITopic
{
    private const int PairCount = 10, Blasts = 5;

    private const int Turns = 4;

    public IEnumerable<Row> Measure()
    {
        using var yard = new Yard(Quality.Medium);
        Settle();
        var how = Companionship.All.First(static c => c.Key == "hand in hand");
        SceneObject[] people = [.. yard.Game.World.All<Person>().Take(2 * PairCount).Select(static p => p.Object)];
        foreach (var person in people)
        {
            person.Add<Avatar>();
            person.GetOrAdd<Companion>();
        }

        var (alone, together, aloneDrawn, togetherDrawn) = (double.MaxValue, double.MaxValue, double.MaxValue, double.MaxValue);
        for (int turn = 0; turn < Turns; turn++)
        {
            (alone, aloneDrawn) = (Math.Min(alone, yard.ShortestFrame(isDrawn: false)), Math.Min(aloneDrawn, yard.ShortestFrame()));
            foreach (var pair in people.Chunk(2))
            {
                pair[0].Get<Companion>()!.Lead(pair[1].Get<Avatar>()!, how);
                pair[1].Get<Companion>()!.Join(pair[0].Get<Avatar>()!, how);
            }

            Blast();
            (together, togetherDrawn) = (Math.Min(together, yard.ShortestFrame(isDrawn: false)), Math.Min(togetherDrawn, yard.ShortestFrame()));
            Array.ForEach(people, static p => p.Get<Companion>()!.Leave());
            Settle();
        }

        yield return new Row("Yard where all walk alone, without drawing", alone, "ms");
        yield return new Row($"{PairCount} pairs and {Blasts} blasts more", together - alone, "ms", 5);
        yield return new Row("Yard where all walk alone, drawn", aloneDrawn, "ms");
        yield return new Row($"{PairCount} pairs and {Blasts} blasts more, drawn", togetherDrawn - aloneDrawn, "ms", 5);

        // Long enough for all blasts to end.
        void Settle()
        {
            for (int i = 0; i < 110; i++)
            {
                yard.Window.Step(1f / 30f);
                yard.Window.Draw();
            }
        }

        // The blasts miss the people, because a person who is swept away takes less work than one who walks.
        void Blast()
        {
            for (int i = 0; i < Blasts; i++)
            {
                BlastWave.Roll(people[i], new Vector3(-9f - (i * 2.5f), 0f, 4.5f), Vector3.UnitX, 200);
            }
        }
    }
}
