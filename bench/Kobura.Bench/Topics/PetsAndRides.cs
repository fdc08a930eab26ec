using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Rides;
using Kobura.Stage.Things;

namespace Kobura.Bench.Topics;

/// <summary>What it costs that 36 people in the yard have two pets each along, and that ten rides stand about.</summary>
internal sealed class PetsAndRides : ITopic
{
    private const int People = 36;

    public IEnumerable<Row> Measure()
    {
        using var yard = new Yard(Quality.Medium, People);
        var world = yard.Game.World;

        // What the school makes beside the game at first would count, too.
        for (int i = 0; i < 400; i++)
        {
            yard.Window.Step(1f / 30f);
            Thread.Sleep(10);
        }

        double step = yard.ShortestFrame(isDrawn: false), whole = yard.Work();
        yield return new Row("A frame without pets, only the game", step, "ms");
        yield return new Row("All work on it with its picture", whole, "ms");

        var owners = world.FindAll("student(Clone)").Take(People).ToArray();
        for (int i = 0; i < owners.Length * 2; i++)
        {
            Pet(world, owners[i / 2], i);
        }

        var rides = RideCoat.All.Where(static c => c.Ride != "SHOPPING_CART").ToArray();
        for (int i = 0; i < 10; i++)
        {
            world.Spawn(rides[i * rides.Length / 10].Template, new Vector3((i * 4f) - 18f, 0f, 26f));
        }

        for (int i = 0; i < 60; i++)
        {
            yard.Game.FinishModels();
            yard.Window.Step(1f / 30f);
        }

        yield return new Row("With 72 pets and 10 rides the game takes", (yard.ShortestFrame(isDrawn: false) / step * 100d) - 100d, "% more");
        yield return new Row("With the picture", (yard.Work() / whole * 100d) - 100d, "% more", 10d);
    }

    private static SceneObject Pet(World world, SceneObject owner, int number)
    {
        var kind = PetKind.All[number * 7 % PetKind.All.Count];
        var it = world.Spawn(kind.Template, owner.Transform.Position + new Vector3(0.8f, 0f, 0.3f * number % 1f));
        it.Add(new PetFollower { Owner = owner, Name = "Pet", Number = number % 2 });
        return it;
    }
}
