/*
 * Checks how stray animals appear, roam and greet in a small world with flat ground and no map.
 * Appear is a routine, so a helper object runs it while the world's time goes on. A second test
 * makes sure that the names in the wild-animals table can be spawned as animals.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Protocol.Texts;
using Kobura.Stage.Things;
using Xunit;

namespace Kobura.GameTests.Resources.Things;

public sealed class StrayAnimalTests
{
    [Fact]
    public void Stray_animals_stay_near_home_and_come_to_a_player_who_waits()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var world = game.World;
        // The box is 1 high around -0.5, so its top lies at height 0, with 40 to each side of the
        // middle.
        world.Create("Ground").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(80f, 1f, 80f)));
        world.Create("Caller").Add<Animator>().StartRoutine(StrayAnimal.Appear(world, Vector3.Zero, 3));
        Assert.True(world.RunUntil(() => world.All<StrayAnimal>().Count == 3, 20f));

        // Remembers where each animal started, as the home from which both later distances are
        // measured.
        var animals = world.All<StrayAnimal>().ToDictionary(static a => a, static a => a.Transform.Position);
        Assert.Equal(3, animals.Keys.DistinctBy(static a => a.Object.Name).Count());
        // One animal more than 1 away is enough. Without this, animals that never move would pass
        // the next check.
        Assert.True(world.RunUntil(() => animals.Any(static a => Vector3.Distance(a.Key.Transform.Position, a.Value) > 1f), 90f));
        world.Run(60f);
        Assert.All(animals, static a => Assert.InRange(Vector3.Distance(a.Key.Transform.Position, a.Value), 0f, 11f));

        var animal = animals.Keys.First();
        var player = world.Create("Player");
        // Starts 2 away, outside the range of 0.4 to 1.5 that counts below, so the animal has to
        // come closer.
        player.Transform.Position = animal.Transform.Position + new Vector3(2f, 0f, 0f);
        player.Add<Avatar>(static a => a.IsOwn = true);

        // Idle animals also greet by chance, so only a greeting close to the player counts.
        Assert.True(world.RunUntil(
            () => animal.Object.Get<Animator>()!.StateName() == "greet" && Vector3.Distance(animal.Transform.Position, player.Transform.Position) is > 0.4f and < 1.5f,
            240f));
    }

    [Fact]
    public void Every_animal_of_a_map_has_a_body()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        // The second column holds several names separated by spaces, and a name may occur in more
        // than one row.
        Assert.All(
            TextTable.Read("wild-animals").Rows.SelectMany(static r => r[1].Split(' ')).Distinct(),
            name => Assert.NotNull(game.World.Spawn("pets/" + name).Get<Animal>()));
    }
}
