using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Minigames;

/// <summary>An animal that keeps away from its catcher and stays on the field.</summary>
internal sealed class Runaway(Transform catcher, Vector3 middle) : Component
{
    private const float Range = 13f;
    private const float Sight = 4.5f;

    private NavAgent _agent = null!;
    private float _rest;

    protected override void OnWake() => _agent = Object.Add<NavAgent>(static a => (a.Speed, a.Radius, a.TurnSpeed) = (1.2f, 0.15f, 540f));

    protected override void OnFrame(float seconds)
    {
        _rest -= seconds;
        bool flees = Vector3.Distance(catcher.Position, Transform.Position) < Sight;
        _agent.Speed = flees ? 2.1f : 1.2f;
        if (_rest > 0f && _agent.Destination is not null)
        {
            return;
        }

        // The best of a few places: far from the catcher, not far off the field.
        _rest = flees ? 0.7f : 2f + (World.Random.NextSingle() * 3f);
        Vector3? best = null;
        float most = float.MinValue;
        for (int i = 0; i < 4; i++)
        {
            if (World.Get<Navigation>().RandomPoint(Transform.Position, 6f, out var place) && Vector3.Distance(place, middle) < Range)
            {
                float worth = Vector3.Distance(place, catcher.Position);
                (best, most) = worth > most ? (place, worth) : (best, most);
            }
        }

        _agent.Destination = best ?? middle;
    }
}
