/*
 * Fills a yard with two pets for each student found and ten rides, then measures the work on a
 * frame with these animals switched off and on in turn. The models are finished and the yard
 * settles first, so that loading stays out of the numbers. The first row is the least work without
 * animals, the second the median of the extra percentage.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Rides;
using Kobura.Stage.Things;

namespace Kobura.Bench.Topics;

internal sealed class PetsAndRides : ITopic
{
    private const int People = 36;

    private const int Measurements = 15;

    public IEnumerable<Row> Measure()
    {
        using var yard = new Yard(Quality.Medium, People);
        var world = yard.Game.World;
        var owners = world.FindAll("student(Clone)").Take(People).ToArray();
        var animals = Enumerable.Range(0, owners.Length * 2).Select(i => Pet(world, owners[i / 2], i)).ToList();
        var rides = RideCoat.All.Where(static c => c.Ride != "SHOPPING_CART").ToArray();
        // Spreads ten picks evenly over the rides: with 25 of them, i = 3 takes number 7. They
        // stand in a row from x = -18 to x = 18.
        for (int i = 0; i < 10; i++)
        {
            animals.Add(world.Spawn(rides[i * rides.Length / 10].Template, new Vector3((i * 4f) - 18f, 0f, 26f)));
        }

        for (int i = 0; i < 60; i++)
        {
            yard.Game.FinishModels();
            yard.Window.Step(1f / 30f);
        }

        yard.Settle();
        var (without, with) = (new double[Measurements], new double[Measurements]);
        for (int i = 0; i < Measurements; i++)
        {
            // Both states are measured within the same turn, so that each percentage compares
            // neighbouring moments.
            animals.ForEach(static a => a.ActiveSelf = false);
            without[i] = yard.MeasureWork(turns: 1);
            animals.ForEach(static a => a.ActiveSelf = true);
            with[i] = yard.MeasureWork(turns: 1);
        }

        yield return new Row("All processors' work on a frame without pets", without.Min(), "ms");
        yield return new Row("With 72 pets and 10 rides", without.Zip(with, static (a, b) => (b / a * 100d) - 100d).Order().ElementAt(Measurements / 2), "% more", 10d);
    }

    private static SceneObject Pet(World world, SceneObject owner, int number)
    {
        var kind = PetKind.All[number * 7 % PetKind.All.Count];
        // The remainder keeps the sideways shift below 1: pet number 5 gets 1.5 % 1 = 0.5.
        var it = world.Spawn(kind.Template, owner.Transform.Position + new Vector3(0.8f, 0f, 0.3f * number % 1f));
        it.Add(new PetFollower { Owner = owner, Name = "Pet", Number = number % 2 });
        return it;
    }
}
