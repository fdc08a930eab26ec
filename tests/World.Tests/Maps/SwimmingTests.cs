/*
 * Tests the change between walking and swimming with the real maps and controls. The player is
 * placed and turned, the camera is brought behind her, and W is held down while the world runs.
 * Whether she swims is read from m_Swimming on her character. The river test also asks the
 * navigation for a path across, which must stay above the water.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Maps;

public sealed class SwimmingTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(AllStaticMemberVariable.SCENE_GIRL_QZ, "Place_SwimmingPlace", -1f, 0f)]
    [InlineData(AllStaticMemberVariable.SCENE_NAME_MAP_TWO, "Place_Beach", -0.2f, -1f)]
    public void A_walk_from_a_bathing_place_leads_into_deep_water(string map, string place, float x, float z)
    {
        var world = _game.World;
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        world.EnterScene(map);
        world.Run(1f);
        var body = Avatar.Own(world)!.Object;
        // The last two values of a case are the direction of the walk: (-1, 0) looks along
        // negative X.
        body.Transform.SetPositionAndRotation(world.All<Place>().First(p => p.Object.Name == place).Transform.Position, Angles.Look(new Vector3(x, 0f, z)));
        // The camera is turned before the key is pressed, so that forward is the way the body
        // looks.
        world.First<FollowCamera>()!.GoBehind(body.Transform);
        world.Run(0.5f);
        world.Input.Press(Key.W);
        // She has up to 20 seconds to get into the water. W stays pressed afterwards, so the 15
        // seconds below carry her on.
        for (int i = 0; i < 200 && !body.Get<ThirdPersonCharacter>()!.m_Swimming; i++)
        {
            world.Run(0.1f);
        }

        Assert.True(body.Get<ThirdPersonCharacter>()!.m_Swimming, $"still on foot at {body.Transform.Position}");

        // The player swims to the edge of the map and doesn't fall off.
        world.Run(15f);
        Assert.InRange(body.Transform.Position.Y, -2.5f, 3f);
    }

    [Fact]
    public void Stairs_lead_out_of_the_river_and_walkers_cross_it_by_the_bridge()
    {
        var world = _game.World;
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        world.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        world.Run(1f);
        var way = new List<NavCorner>();
        Assert.Equal(NavPathState.Complete, world.Get<Navigation>().FindPath(new(-46f, 0f, -1.6f), new(-64f, 0f, -1.6f), way));
        // A complete path could still lead through the river bed, so the corners have to lie
        // higher than -0.5.
        Assert.All(way, static corner => Assert.True(corner.Position.Y > -0.5f, $"through the water at {corner.Position}"));

        var body = Avatar.Own(world)!.Object;
        body.Transform.SetPositionAndRotation(new(-53f, -1.7f, -1.6f), Angles.Look(Vector3.UnitX));
        world.First<FollowCamera>()!.GoBehind(body.Transform);
        world.Run(1f);
        Assert.True(body.Get<ThirdPersonCharacter>()!.m_Swimming);
        world.Input.Press(Key.W);
        // She starts at X = -53 and Y = -1.7. Both limits together mean that she has passed the
        // bank and also climbed up, and isn't just pressed against it.
        Assert.True(world.RunUntil(() => body.Transform.Position is { X: > -48f, Y: > -0.1f }, 15f), $"still at {body.Transform.Position}");
        Assert.False(body.Get<ThirdPersonCharacter>()!.m_Swimming);
    }
}
