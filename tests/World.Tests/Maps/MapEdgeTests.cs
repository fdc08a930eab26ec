/*
 * Walks the player against the border of a map from both sides. Inside, invisible walls must bring
 * up one notice; outside, the player must be able to walk back in. Both tests enter an empty
 * scene, hold W and let time pass.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Player;
using Kobura.Stage;
using Xunit;

namespace Kobura.GameTests.Maps;

public sealed class MapEdgeTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_player_at_the_invisible_border_reads_that_the_map_ends_there()
    {
        var world = _game.World;
        world.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY);
        world.Run(1f);
        var told = new List<string>();
        world.Interface.Noticed += told.Add;
        var avatar = Avatar.Own(world)!.Object;
        // Walls on all four sides, 1.5 units away and wide enough to overlap at the corners, so
        // the player meets one whichever way W leads.
        foreach (var way in (ReadOnlySpan<Vector3>)[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ])
        {
            var border = world.Create("Border");
            border.Transform.SetPositionAndRotation(avatar.Transform.Position + (way * 1.5f) + Vector3.UnitY, Angles.Look(way));
            border.Add<BoxCollider>(static c => c.Size = new(6f, 4f, 0.3f));
        }

        world.Input.Press(Key.W);
        world.Run(4f);
        // The player pushes on for seconds, yet the notice may come just once.
        Assert.Single(told, static t => t == "You can't get any further here");
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(40f)]
    public void A_player_left_outside_the_border_can_walk_back_in(float aslant)
    {
        var world = _game.World;
        world.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY);
        world.Run(1f);
        var avatar = Avatar.Own(world)!.Object.Transform;
        avatar.SetPositionAndRotation(new Vector3(0f, 5.6f, -82f), Angles.ToRotation(0f, aslant, 0f));
        // The camera goes behind after the avatar has been turned, so that it takes up the new
        // direction, straight or 40 degrees aslant.
        world.First<FollowCamera>()!.GoBehind(avatar);
        world.Input.Press(Key.W);
        world.Run(10f);
        // From z -82 the player has to gain at least 6 units, which staying stuck at the border
        // wouldn't give.
        Assert.InRange(avatar.Position.Z, -76f, -50f);
    }
}
