/*
 * Follows one flower through bites and meals: hungry it takes a point, fed it sleeps, and after
 * two meals its bite knocks the player out. The test moves player and food to the same spot in
 * front of the flower and back, and the waits between decide whether it is asleep or awake.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Combat;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Maps;

public sealed class FlowerTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_fed_flower_sleeps_and_grows_until_its_bite_knocks_people_out()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        World.EnterScene(AllStaticMemberVariable.SCENE_NAME_MAP_TWO);
        World.Run(0.5f);
        var (flower, player) = (World.First<SnappingFlower>()!, Avatar.Own(World)!.Object);
        var life = player.Get<Life>()!;
        var before = flower.Transform.Position + new Vector3(0f, 0.1f, -2.6f);
        player.Transform.Position = before;
        World.Run(1f);
        Assert.Equal(Life.PersonPoints - 1, life.Left);
        // Steps four units further back, out of reach, so that no second bite falls while the food
        // is being placed.
        player.Transform.Position = before - new Vector3(0f, 0f, 4f);

        var food = World.First<PlantFood>()!;
        var home = food.Transform.Position;
        for (int meal = 0; meal < 2; meal++)
        {
            food.Transform.Position = before;
            World.Run(0.6f);
            // Eaten food returns to where it lay, which lets the next round use the same object.
            Assert.InRange(Vector3.Distance(home, food.Transform.Position), 0f, 0.5f);
            player.Transform.Position = before;
            World.Run(1f);
            // Unchanged points after a second within reach show that the flower sleeps. The nine
            // seconds that follow let it wake.
            Assert.Equal(Life.PersonPoints - 1, life.Left);
            player.Transform.Position = before - new Vector3(0f, 0f, 4f);
            World.Run(9f);
        }

        player.Transform.Position = before;
        World.Run(1f);
        Assert.True(life.IsOut);
    }
}
