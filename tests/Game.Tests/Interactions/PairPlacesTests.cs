/*
 * Checks where two people stand and how their bodies fit together when they walk hand in hand, hug
 * or carry one another. The leader calls Lead and the other person calls Join with the same
 * Companionship; after the world has run for a while, the tests measure positions, bones and
 * ducking. Distances are checked as ranges, because the poses come out of simulated movement.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Player;
using Kobura.Stage.People;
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
            // The wall at the left is thin in X, so its near face is at -0.45 + 0.05 = -0.4; the
            // one ahead is thin in Z, with its face at 0.6 - 0.05 = 0.55.
            var size = wall.X < 0f ? new Vector3(0.1f, 2f, 8f) : new Vector3(8f, 2f, 0.1f);
            _game.World.Create("Wall").Add<BoxCollider>(b => b.Size = size).Transform.Position = wall;
        }

        _game.World.Run(0.1f);

        // Hand in hand, the second person falls behind where there is no room at the side.
        var (at, _) = Companionship.All.Single(static c => c is { CanWalk: true, Hands: not null }).Place(leader, other);
        Assert.InRange(at.X, -0.3f, -0.1f);
        Assert.InRange(at.Length(), 0.45f, 0.55f);
        // A negative Z is behind the leader, away from the wall ahead, while X stays clear of the
        // face at -0.4.
        Assert.True(at.Z < 0f);

        leader.GetOrAdd<Companion>().Lead(other.Add<Avatar>(), Companionship.All.First(static c => c.Embraces));
        _game.World.Run(2f);
        // The leader may turn for the embrace, but neither towards the wall at the left nor
        // towards the one ahead.
        Assert.True(leader.Transform.Forward is { X: > -0.2f, Z: < 0.2f });
    }

    /// <summary>
    /// The size scales the second person only, so the hand has to reach a differently placed bone
    /// for 0.8 than for 1.
    /// </summary>
    [Theory]
    [InlineData("embracing", "RightHand", "Spine3", 1f)]
    [InlineData("carried on the back", "RightHand", "Spine3", 1f)]
    [InlineData("carried on the back", "LeftHand", "Spine3", 0.8f)]
    [InlineData("carried in arms", "RightHand", "Spine3", 0.8f)]
    public void Hands_lie_on_the_other_avatar_whatever_its_size(string how, string hand, string bone, float size)
    {
        var (leader, other) = (Person(1f), Person(size));
        other.Transform.Position = new Vector3(0f, 0f, 1f);
        var together = Companionship.All.Single(c => c.Key == how);
        leader.Get<Companion>()!.Lead(other.Get<Avatar>()!, together);
        other.Get<Companion>()!.Join(leader.Get<Avatar>()!, together);
        _game.World.Run(2.2f);
        float far = Vector3.Distance(other.Get<Skeleton>()![hand]!.Position, leader.Get<Skeleton>()![bone]!.Position);
        // The hand bone should lie 7 to 14 centimetres from the spine bone: nearer would sink into
        // the body, farther would float.
        Assert.InRange(far, 0.07f, 0.14f);
    }

    [Fact]
    public void The_taller_of_two_stands_upright_again_after_a_hug()
    {
        var (tall, small) = (Person(1f), Person(0.9f));
        small.Transform.Position = new Vector3(0f, 0f, 1f);
        var feet = tall.GetOrAdd<PlantedFeet>();
        var hug = Companionship.All.First(static c => c.Embraces);
        tall.Get<Companion>()!.Lead(small.Get<Avatar>()!, hug);
        small.Get<Companion>()!.Join(tall.Get<Avatar>()!, hug);
        _game.World.Run(1f);
        Assert.True(feet.DuckMetres > 0f);
        small.Get<Companion>()!.Leave();
        tall.Get<Companion>()!.Leave();
        // A tenth of a second after both have left, the duck must be exactly zero, not merely
        // smaller.
        _game.World.Run(0.1f);
        Assert.Equal(0f, feet.DuckMetres);
    }

    private SceneObject Person(float size)
    {
        var person = _game.World.Create("Person");
        HumanSkeleton.Build(person);
        PersonController.AddTo(person);
        person.Transform.LocalScale = new Vector3(size);
        person.Add<Avatar>();
        person.Add<Companion>();
        return person;
    }
}
