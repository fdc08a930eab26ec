/*
 * Seats somebody on a swing and measures how far the seat moves from its place. The world runs
 * inside Furthest, so the measuring itself lets the time pass. The resting position is taken
 * before the seat is occupied and serves for both measurements.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Stage.Models;
using Xunit;

namespace Kobura.GameTests.Maps;

public sealed class SwingTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_swing_swings_while_somebody_sits_on_it_and_then_comes_to_rest()
    {
        var world = _game.World;
        var seats = world.Spawn("props/swing").AllBelow<Seat>().ToArray();
        var (still, who) = (seats[0].Transform.Position, world.Create("Sitter"));
        Assert.True(seats[0].Take(who));
        Assert.InRange(Furthest(6f), 0.3f, 1f);
        seats[0].Leave(who);
        world.Run(3f);
        // After three seconds to slow down, the seat has to be still and back where it began.
        Assert.Equal(0f, Furthest(1f), 0.001f);

        float Furthest(float seconds)
        {
            float most = 0f;
            for (float t = 0f; t < seconds; t += 0.1f)
            {
                world.Run(0.1f);
                most = MathF.Max(most, Vector3.Distance(still, seats[0].Transform.Position));
            }

            return most;
        }
    }
}
