using System.Numerics;
using Kobura.Game.Multiplayer;
using Kobura.Game.Rides;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

/// <summary>Animals that stray about the map of a room.</summary>
public sealed class AnimalsInRoomTests(RoomsFixture rooms) : GameWithBen(rooms)
{
    [Fact]
    public async Task All_see_the_animals_of_the_masters_game_and_the_next_master_lets_them_roam_on()
    {
        var home = new Vector3(6f, 0f, -36f);
        int cat = 0;
        await Meet(Meadow, () => cat = BensGame.CreateObject("pets/CAT", home, Quaternion.Identity, ofRoom: true)!.Id);
        World.Run(20f);
        var animal = Assert.Single(World.All<StrayAnimal>());
        Assert.Equal(home, animal.Transform.Position);
        BensGame.SetState(BensGame.Objects[cat], home + Vector3.UnitX, Quaternion.Identity);
        await Until(() => Vector3.Distance(animal.Transform.Position, home + Vector3.UnitX) < 0.05f);

        BensGame.Leave();
        await Until(() => World.IsOurs);
        Assert.True(World.RunUntil(() => Vector3.Distance(animal.Transform.Position, home + Vector3.UnitX) > 0.5f, 120f));
    }

    [Fact]
    public async Task The_animals_of_the_master_are_everybodys()
    {
        await Meet(Meadow);
        BensGame.Leave();
        await Until(() => World.IsOurs);
        StrayAnimal.Bring(World, "pets/DOG", Ann.Transform.Position + Vector3.UnitX);
        Assert.Single(World.All<StrayAnimal>());
        Assert.Contains(World.Room!.Objects.Values, static o => o is { Template: "pets/DOG", Owner: 0 });
    }

    [Fact]
    public async Task No_master_fills_the_map_with_animals_that_stay()
    {
        await Meet(Meadow);
        for (int i = 0; i < 40; i++)
        {
            BensGame.CreateObject("pets/DRAKE", Ann.Transform.Position + new Vector3(2f + i, 0f, 0f), Quaternion.Identity, ofRoom: true);
        }

        await Until(() => World.Room!.Objects.Values.Count(static o => o.Template == "pets/DRAKE") == 40);
        BensGame.Leave();
        await Until(() => World.IsOurs);
        World.Run(0.5f);
        int there = World.Live<StrayAnimal>().Count;
        Assert.InRange(there, 17, 30);
        StrayAnimal.Bring(World, "pets/DOG", Ann.Transform.Position);
        World.Run(0.1f);
        Assert.Equal(there, World.Live<StrayAnimal>().Count);
    }
}
