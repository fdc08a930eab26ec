/*
 * Moves all agents once per frame, after OnFrame has dealt with the survey. FindWays first hands
 * out a few path searches, then Gather notes where everybody is, and only then does each agent
 * choose a velocity, turn aside for others and move. The number of an agent in the crowd is its
 * index in the list, so both must keep the same order.
 */
using System.Numerics;

namespace Kobura.Engine;

public sealed partial class Navigation
{
    /// <summary>
    /// Spreads the cost after a new survey, when all agents with a destination need a way at once.
    /// </summary>
    private const int MostPathSearchesPerFrame = 8;

    private readonly NavCrowd _crowd = new();
    private int _knownVersion;
    private int _nextToAsk;

    /// <summary>Metres from the camera within which agents use their <see cref="CharacterBody"/>.</summary>
    public float BodyDistance { get; set; } = 12f;

    private void MoveAgents(float seconds)
    {
        var agents = World.Live<NavAgent>();
        if (agents.Count == 0 || _mesh is not { } mesh || seconds <= 0f)
        {
            return;
        }

        FindWays(agents);
        Gather(agents);
        var eye = World.Live<Camera>() is { Count: > 0 } cameras ? cameras[0].Transform.Position : (Vector3?)null;
        for (int i = 0; i < agents.Count; i++)
        {
            var agent = (NavAgent)agents[i];
            var wish = agent.WantedVelocity(seconds);
            var turned = agent.IsStubborn ? wish : _crowd.Avoid(i, wish);

            // Turning aside mustn't push an agent off the ground. If the next 0.3 seconds of the
            // turned way aren't walkable, it keeps its own wish.
            if (turned != wish && !mesh.CanWalkStraight(agent.Transform.Position, agent.Transform.Position + (turned * 0.3f), agent.Areas))
            {
                turned = wish;
            }

            // Without a camera no agent counts as near.
            bool isNear = eye is { } e && Vector3.DistanceSquared(e, agent.Transform.Position) < BodyDistance * BodyDistance;
            agent.Move(mesh, turned, isNear, seconds);
        }
    }

    private void FindWays(IReadOnlyList<Component> agents)
    {
        // A new mesh makes the old ways out of date.
        if (_knownVersion != Version)
        {
            _knownVersion = Version;
            foreach (var component in agents)
            {
                var agent = (NavAgent)component;
                agent.NeedsWay = agent.Destination is not null;
            }
        }

        int left = MostPathSearchesPerFrame;
        int first = _nextToAsk;
        for (int i = 0; i < agents.Count && left > 0; i++)
        {
            // The search goes on after the agent that was asked last, so those at the end of the
            // list get their turn. With 20 waiting agents, the first frame asks 0 to 7 and the
            // next starts at 8. The remainder also copes with a list that has shrunk.
            int number = (first + i) % agents.Count;
            var agent = (NavAgent)agents[number];
            if (agent.NeedsWay && !agent.IsJumping)
            {
                agent.FindWay(this);
                _nextToAsk = number + 1;
                left--;
            }
        }
    }

    /// <summary>
    /// Agents go in first, without gaps, because Avoid is called with their list index.
    /// </summary>
    private void Gather(IReadOnlyList<Component> agents)
    {
        _crowd.Clear();
        for (int i = 0; i < agents.Count; i++)
        {
            var agent = (NavAgent)agents[i];
            _crowd.Add(agent.Transform.Position, agent.Velocity, agent.Radius);
        }

        foreach (var body in World.Get<PhysicsWorld>().Characters)
        {
            // Bodies that pass people belong to agents, and those were added above.
            if (!body.PassesPeople)
            {
                _crowd.Add(body.Transform.Position, body.Velocity, body.Radius);
            }
        }
    }
}
