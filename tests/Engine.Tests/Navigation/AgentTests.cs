/*
 * Lets agents walk through small worlds built of boxes and checks where they are after a given
 * time. Agent creates a walker with its destination, with or without a CharacterBody, and nothing
 * moves until the world is run or stepped. Several tests run both ways, so that walking with and
 * without a body keeps the same promises. Times and distances are bounds and not exact values,
 * except where an agent has to stand still or two runs must be equal.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.EngineTests.Physics;
using Xunit;

namespace Kobura.EngineTests.Navigation;

public class AgentTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Walks_upstairs_and_stops_in_time(bool withBody)
    {
        using var room = new Room();
        for (int i = 1; i <= 10; i++)
        {
            // Each box stands on the ground and is 0.18 higher than the one before. The tenth ends
            // at a height of 1.8 and at z = 4.15, just where the upper floor begins.
            room.Box("stair", new(0f, i * 0.09f, 1f + (i * 0.3f)), new(1.5f, i * 0.18f, 0.3f));
        }

        room.Box("upper floor", new(0f, 1.7f, 8f), new(12f, 0.2f, 7.7f));
        var agent = Agent(room, new(4f, 0f, -2f), new(3f, 1.8f, 8f), withBody);
        agent.StoppingDistance = 0.5f;
        room.World.Run(15f);
        Assert.True(agent.HasArrived);
        Assert.Equal(NavPathState.Complete, agent.PathState);
        // The agent must stop 0.5 before its destination, as StoppingDistance says, and not on it.
        Assert.Equal(0.5f, Vector3.Distance(new(3f, 1.8f, 8f), agent.Transform.Position), 0.1f);
        Assert.Equal(0f, agent.Velocity.Length(), 0.01f);
    }

    [Theory]
    [InlineData(1.6f, false)]
    [InlineData(1.6f, true)]
    [InlineData(0.9f, false)]
    [InlineData(0.9f, true)]
    public void Ten_pass_each_other_in_a_corridor(float width, bool withBody)
    {
        using var room = new Room();
        foreach (float side in new[] { -1f, 1f })
        {
            // The inner faces lie at half the width on either side and reach from z = -4 to 4; the
            // check for walls below uses the same numbers.
            room.Box("block", new(side * ((width / 2f) + 15f), 1f, 0f), new(30f, 2f, 8f));
        }

        var agents = new List<NavAgent>();
        for (int i = 0; i < 10; i++)
        {
            // Even and odd agents start at opposite ends. The whole division i / 2 gives both of a
            // pair the same x, from -1.2 to 1.2, so the outer ones have to squeeze in and meet the
            // others head on.
            float side = i % 2 == 0 ? -1f : 1f;
            agents.Add(Agent(room, new((i / 2 * 0.6f) - 1.2f, 0f, side * 7f), new((i / 2 * 0.6f) - 1.2f, 0f, side * -7f), withBody));
        }

        float seconds = 0f;
        while (!agents.All(a => a.HasArrived) && seconds < 40f)
        {
            room.World.Run(0.5f);
            seconds += 0.5f;
            Assert.All(agents, a => Assert.True(
                MathF.Abs(a.Transform.Position.Z) > 4f || MathF.Abs(a.Transform.Position.X) < width / 2f, "through the wall"));
        }

        // If some never arrive, the loop ends at 40 seconds, which is beyond both upper bounds and
        // fails here.
        Assert.InRange(seconds, 9f, width > 1f ? 16f : 22f);
    }

    [Fact]
    public void Follows_a_moving_target_and_obeys_pause_and_warp()
    {
        using var room = new Room();
        var agent = Agent(room, Vector3.Zero, new(0f, 0f, 9f), withBody: false);
        room.World.Run(2f);
        agent.IsPaused = true;
        room.World.Run(1f);
        // Taken a second after the pause began, which leaves the agent time to come to rest.
        var stands = agent.Transform.Position;
        room.World.Run(1f);
        Assert.Equal(stands, agent.Transform.Position);
        agent.IsPaused = false;
        for (int i = 0; i < 300; i++)
        {
            // The target moves 0.02 in each step of 1/30 second, so 0.6 per second, and the way
            // has to be found anew all the time.
            agent.Destination = new(i * 0.02f, 0f, 5f);
            room.World.Step(1f / 30f);
        }

        Assert.True(Vector3.Distance(agent.Transform.Position, agent.Destination!.Value) < 0.6f);
        agent.Warp(new(-20f, 0f, 5f));
        room.World.Run(1f);
        // Warping keeps the destination near x = 6: the agent sets off from -20 towards it, but
        // walks no further than 2 in a second.
        Assert.InRange(agent.Transform.Position.X, -20f, -18f);
        Assert.True(agent.Transform.Forward.X > 0.99f);

        agent.Destination = new(0f, 0f, 9f);
        // Taking the destination away must also cancel the one given just before.
        agent.Destination = null;
        room.World.Run(0.5f);
        Assert.Equal(Vector3.Zero, agent.Velocity);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Stands_still_when_it_is_switched_off_and_goes_on_later(bool withBody)
    {
        using var room = new Room();
        var agent = Agent(room, Vector3.Zero, new(0f, 0f, 9f), withBody);
        room.World.Run(2f);
        agent.Enabled = false;
        room.World.Run(0.1f);
        var stands = agent.Transform.Position;
        room.World.Run(1f);
        Assert.Equal(stands, agent.Transform.Position);
        // Nobody sets the destination again; the agent must have kept it while it was off.
        agent.Enabled = true;
        room.World.Run(6f);
        Assert.True(agent.HasArrived);
    }

    [Fact]
    public void The_same_steps_give_the_same_ways()
    {
        // Each call builds its own world, so equal texts mean that nothing but the steps decides
        // the ways, with no chance or clock in between.
        Assert.Equal(Stroll(), Stroll());

        static string Stroll()
        {
            using var room = new Room();
            room.Box("wall", new(0f, 1f, 0f), new(6f, 2f, 0.2f));
            // Starts and goals are mirrored in x, so the ways cross, and every second walker has a
            // body.
            var agents = Enumerable.Range(0, 20).Select(i => Agent(room, new(i - 10f, 0f, -5f), new(10f - i, 0f, 5f), i % 2 == 0)).ToList();
            room.World.Run(4f);
            // Put in halfway, so that a change of the ground under way has to come out the same
            // too.
            room.Box("pillar", new(4f, 1f, 0f), new(1f, 2f, 1f));
            room.World.Run(4f);
            return string.Join(' ', agents.Select(a => a.Transform.Position));
        }
    }

    /// <summary>
    /// The place is set before the NavAgent is added, and the destination is given as it is added.
    /// With bodies, the world also gets a camera, made for the first walker and found again for the
    /// others.
    /// </summary>
    private static NavAgent Agent(Room room, Vector3 at, Vector3 to, bool withBody)
    {
        var o = room.World.Create("walker");
        o.Transform.Position = at;
        if (withBody)
        {
            o.Add<CharacterBody>();
            _ = room.World.First<Camera>() ?? room.World.Create("camera").Add<Camera>();
        }

        return o.Add<NavAgent>(a => a.Destination = to);
    }
}
