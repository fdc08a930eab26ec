/*
 * Throws an energy ball at a loose brick wall four units away and compares the bricks' local
 * positions before, just after and long after the hit.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Interactions;
using Kobura.Stage.Things;
using Xunit;

namespace Kobura.GameTests.Maps;

public sealed class LooseWallTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void An_energy_ball_knocks_one_brick_out_and_it_comes_back()
    {
        var wall = _game.World.Spawn("loose/brick-wall", new Vector3(0f, 0f, 4f));
        var before = Places();
        var maker = _game.World.Create("Maker");
        var ball = _game.World.Create("Ball");
        ball.Transform.Position = new Vector3(0.1f, 1.7f, 0f);
        ball.Add<EnergyBall>(b => b.Maker = maker).Throw(Vector3.UnitZ);
        _game.World.Run(2f);
        // Pairs each brick with its earlier place by index and allows small shifts up to 0.5, so
        // that jostled neighbours don't count as knocked out.
        Assert.Equal(1, Places().Zip(before).Count(static p => Vector3.Distance(p.First, p.Second) > 0.5f));
        _game.World.Run(45f, 0.1f);
        // Compared without tolerance: the brick has to return exactly.
        Assert.Equal(before, Places());

        Vector3[] Places() => [.. wall.AllBelow<LooseBrick>().Select(static b => b.Transform.LocalPosition)];
    }
}
