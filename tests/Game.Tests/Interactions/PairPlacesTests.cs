using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Player;
using Xunit;

namespace Kobura.GameTests.Interactions;

public sealed class PairPlacesTests : IDisposable
{
    private readonly GameFixture _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Nobody_ends_up_in_a_wall()
    {
        var leader = _game.World.Create("Leader");
        var other = _game.World.Create("Other");
        other.Transform.Position = new Vector3(0f, 0f, 3f);
        foreach (var wall in (Vector3[])[new(-0.45f, 1f, 0f), new(0f, 1f, 0.6f)])
        {
            var size = wall.X < 0f ? new Vector3(0.1f, 2f, 8f) : new Vector3(8f, 2f, 0.1f);
            _game.World.Create("Wall").Add<BoxCollider>(b => b.Size = size).Transform.Position = wall;
        }

        _game.World.Run(0.1f);

        // Hand in hand the other one falls behind where there is no room at the side.
        var (at, _) = Companionship.All.Single(static c => c is { Walks: true, Hands: not null }).Place(leader, other);
        Assert.InRange(at.X, -0.3f, -0.1f);
        Assert.InRange(at.Length(), 0.45f, 0.55f);
        Assert.True(at.Z < 0f);

        // Who is hugged stands with the back to the open side.
        leader.GetOrAdd<Companion>().Lead(other.Add<Avatar>(), Companionship.All.First(static c => c.Embraces));
        _game.World.Run(2f);
        Assert.True(leader.Transform.Forward is { X: > -0.2f, Z: < 0.2f });
    }
}
