using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Economy;
using Kobura.Game.Foundation;
using Kobura.Game.Island;
using Kobura.Game.Places.Building;
using Kobura.Game.Player;
using Kobura.Game.SmallAvatars;
using Kobura.Protocol.Bag;
using Xunit;

namespace Kobura.GameTests.Combat;

public sealed class IslandTests : IDisposable
{
    private readonly GameFixture _game = new(new Catalogue(typeof(Model).Assembly));

    public IslandTests()
    {
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.YH;
        AllStaticMemberVariable.basicUser = new BasicUser { zombieLifes = [new() { name = "Mummy", life = 10, extra_life_per_level = 4 }] };
        _game.Web.Replies["getPresence"] = $"OK†††{GearKind.All.First(static k => k.Category == GearCategory.Swords).Key}††0††{{\"Least\":3,\"Most\":6}}";
        World.EnterScene("MushroomIsland");
        World.Run(1f);
    }

    private World World => _game.World;

    private static SceneObject Player => Avatar.Own(GameState.World)!.Object;

    private Invasion Invasion => World.First<Invasion>()!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Whoever_steps_into_the_ring_calls_a_wave_and_a_first_sword_beats_a_monster_in_some_blows()
    {
        Player.Transform.Position = World.Find("Ring_Waves")!.Transform.Position;
        World.Run(1f);
        Assert.Equal((1, 31), (Invasion.Sent, Invasion.Total));
        World.Run(7f);
        Assert.Equal(2, Invasion.Sent);

        var monster = World.All<Monster>().First();
        monster.Object.Get<NavAgent>()!.Warp(Player.Transform.Position + new Vector3(0f, 0f, -1.2f));
        int blows = 0;
        var hands = Player.Get<Hands>()!;
        hands.Use();
        for (; blows < 20 && !monster.IsBeaten; blows++)
        {
            hands.Use();
            World.Run(0.6f);
        }

        Assert.InRange(blows, 2, 8);
        Assert.NotEmpty(World.All<MonsterLoot>());
    }
}
