using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Minigames;

/// <summary>An animal that runs from its catcher, dodges at the last moment and stays on the field.</summary>
/// <param name="way">Direction in which the animal runs at first.</param>
internal sealed class Runaway(Transform catcher, Vector3 middle, Vector3 way) : Component
{
    private const float Range = 13f;

    private const float Sight = 6f;
    private const float CatchMetres = 3.4f;

    // A running catcher is faster than a fleeing animal, but slower than a darting one.
    private const float Strolling = 1.2f, Fleeing = 4f, Darting = 7f;

    private const float Breath = 1.6f;

    private const float Detour = 30f;

    private const int Tries = 6;

    // The animal looks over hedges and flowers, but not over fences.
    private static readonly Vector3 Eyes = new(0f, 1.3f, 0f);

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.NPCc, AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC);

    private readonly List<NavCorner> _way = [];
    private NavAgent _agent = null!;
    private float _rest;
    private float _breath;

    protected override void OnWake()
    {
        _agent = Object.Add<NavAgent>(static a => (a.Acceleration, a.Radius, a.TurnSpeed) = (40f, 0.15f, 720f));
        Dart(way, 1.1f);
    }

    protected override void OnFrame(float seconds)
    {
        _rest -= seconds;
        _breath -= seconds;
        var away = (Transform.Position - catcher.Position) with { Y = 0f };
        float far = away.Length();
        if (far < CatchMetres && _breath <= 0f)
        {
            // The animal dodges past the side of the catcher that has more room.
            var aside = new Vector3(away.Z, 0f, -away.X);
            Dart(away + (aside * (Vector3.Dot(aside, middle - Transform.Position) < 0f ? -2f : 2f)), 0.7f);
        }

        if (_rest > 0f && _agent.Destination is not null)
        {
            return;
        }

        // The places are random, so that one blow can't catch several animals.
        bool flees = far < Sight;
        _agent.Speed = flees ? Fleeing : Strolling;
        _rest = flees ? 0.7f : 1f + World.Random.NextSingle();
        var around = flees ? OnField(Transform.Position + (away * (4f / MathF.Max(far, 0.1f)))) : Transform.Position;
        Vector3? best = null;
        float most = float.MinValue;
        int found = 0;
        for (int i = 0; i < Tries && found < 2; i++)
        {
            if (World.Get<Navigation>().RandomPoint(around, 5f, out var place) && Vector3.Distance(place, middle) < Range && IsInReach(place))
            {
                found++;
                float worth = Vector3.Distance(place, catcher.Position);
                (best, most) = worth > most ? (place, worth) : (best, most);
            }
        }

        _agent.Destination = best ?? middle;
    }

    private void Dart(Vector3 direction, float seconds)
    {
        (_agent.Speed, _rest, _breath) = (Darting, seconds, seconds + Breath);
        var to = OnField(Transform.Position + (Vector3.Normalize(direction) * Darting * seconds));
        _agent.Destination = IsInReach(to) ? to : middle;
    }

    private bool IsInReach(Vector3 place)
    {
        if (!World.Get<PhysicsWorld>().CanSee(middle + Eyes, place + Eyes, Solid))
        {
            return false;
        }

        _way.Clear();
        var found = World.Get<Navigation>().FindPath(catcher.Position, place, _way);
        float metres = 0f;
        for (int i = 1; i < _way.Count; i++)
        {
            metres += Vector3.Distance(_way[i - 1].Position, _way[i].Position);
        }

        return found == NavPathState.Complete && metres < Detour;
    }

    private Vector3 OnField(Vector3 place) => middle + ((place - middle) * MathF.Min(1f, Range / Vector3.Distance(place, middle)));
}
