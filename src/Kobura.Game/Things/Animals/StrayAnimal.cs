/*
 * Makes an animal wander around the spot where it started and walk up to the player when near.
 * Appear waits for the navigation ground and then places random pets. Each of them runs Live, an
 * endless routine that rests, picks a goal, walks there and perhaps greets.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Resources.Registry;

namespace Kobura.Game.Things.Animals;

/// <summary>Lets an animal roam about where it appeared. It comes to players who have time for it, and greets them.</summary>
public sealed class StrayAnimal : Component
{
    private const float Range = 10f;
    private const float Sight = 6f;
    private const float Beside = 0.9f;
    private const float LongestWay = 25f;

    private NavAgent _agent = null!;
    private Vector3 _home;

    /// <summary>Lets some appear around a place, each of another kind.</summary>
    public static IEnumerable<Wait> Appear(World world, Vector3 around, int count)
    {
        var ground = world.Get<Navigation>();
        yield return Wait.Until(() => ground.IsReady);
        for (int i = 0; i < count; i++)
        {
            // A failed search is skipped without another try, so fewer than count may appear.
            if (ground.RandomPoint(around, Range * 1.5f, out var spot))
            {
                ResourceContainer.Instance.Make("Pets", "getRandomPet", spot)?.Add<StrayAnimal>();
            }
        }
    }

    protected override void OnStart()
    {
        _home = Transform.Position;
        StartRoutine(Live());
    }

    private IEnumerable<Wait> Live()
    {
        var kind = Object.Get<Animal>()!.Kind;
        // The walk clip is read right after this, so the kind must be prepared first. Its ground
        // speed becomes the agent's, which keeps the steps from sliding.
        yield return Wait.Until(() => kind.Prepare().IsCompleted);
        float pace = kind.Clip("walk").GroundVelocity.Z;
        _agent = Object.Add<NavAgent>(a => (a.Speed, a.Radius, a.TurnSpeed) = (pace, 0.15f, 240f));
        while (true)
        {
            // Rests for 4 to just under 13 seconds.
            yield return Wait.Seconds(4f + (World.Random.NextSingle() * 9f));
            var friend = Near(Sight);
            // Measured from home, not from where it stands, so its strolls don't drift away.
            World.Get<Navigation>().RandomPoint(_home, Range, out var spot);
            (_agent.Destination, _agent.StoppingDistance) = (friend?.Position ?? spot, friend is null ? 0.2f : Beside);
            // Gives up after this time, so an unreachable goal can't hold the routine forever.
            double end = World.Time.Now + LongestWay;
            yield return Wait.Until(() => _agent.HasArrived || World.Time.Now > end);
            _agent.Destination = null;
            // The player may have left during the walk, so nearness is checked again, with 0.5 to
            // spare beyond the stopping distance.
            if (friend is not null && Near(Beside + 0.5f) == friend)
            {
                Transform.Rotation = Angles.Look((friend.Position - Transform.Position) with { Y = 0f });
                Object.Get<Animal>()!.Do("greet");
                yield return Wait.Seconds(1f);
                Object.Get<DragonFlame>()?.Sneeze();
            }
        }
    }

    private Transform? Near(float reach) =>
        Avatar.Own(World) is { } player && Vector3.Distance(player.Transform.Position, Transform.Position) < reach
            ? player.Transform
            : null;
}
