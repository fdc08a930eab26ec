/*
 * Steers one animal that runs from the catcher on a field of 13 m around the middle. OnWake adds
 * the navigation agent and starts a first dart; from then on OnFrame counts down two timers, one
 * until the next dart is allowed and one until the next destination is due. Darts and ordinary
 * moves both set the agent's speed and destination, and both fall back to the middle if IsInReach
 * refuses the places they try.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Minigames;

/// <param name="way">Direction in which the animal runs at first.</param>
internal sealed class Runaway(Transform catcher, Vector3 middle, Vector3 way) : Component
{
    private const float RangeMetres = 13f;

    private const float FleeMetres = 6f;
    private const float DodgeMetres = 3.4f;

    // A running catcher is faster than a fleeing animal, but slower than a darting one.
    private const float StrollMetresPerSecond = 1.2f, FleeMetresPerSecond = 4f, DartMetresPerSecond = 7f;

    private const float DartPauseSeconds = 1.6f;

    private const float MostCatcherWalkMetres = 30f;

    private const int MostDestinationTries = 6;

    // Above hedges and flowers, but below the top of fences.
    private static readonly Vector3 EyeHeight = new(0f, 1.3f, 0f);

    private static readonly int SolidLayers = Layers.AllBut(AllStaticMemberVariable.Layer.NPCc, AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC);

    /// <summary>
    /// Filled anew by each call of IsInReach, which has to clear it first.
    /// </summary>
    private readonly List<NavCorner> _path = [];
    private NavAgent _agent = null!;
    private float _secondsToNextPlace;
    private float _secondsToDart;

    protected override void OnWake()
    {
        _agent = Object.Add<NavAgent>(static a => (a.Acceleration, a.Radius, a.TurnDegreesPerSecond) = (40f, 0.15f, 720f));
        Dart(way, 1.1f);
    }

    protected override void OnFrame(float seconds)
    {
        _secondsToNextPlace -= seconds;
        _secondsToDart -= seconds;
        var away = (Transform.Position - catcher.Position) with { Y = 0f };
        float far = away.Length();
        if (far < DodgeMetres && _secondsToDart <= 0f)
        {
            var aside = new Vector3(away.Z, 0f, -away.X);
            // Adding twice the perpendicular turns the dart about 63 degrees off the straight way
            // from the catcher, to the side on which the middle lies.
            Dart(away + (aside * (Vector3.Dot(aside, middle - Transform.Position) < 0f ? -2f : 2f)), 0.7f);
        }

        // Without a destination the animal chooses a new one at once, even if time is left.
        if (_secondsToNextPlace > 0f && _agent.Destination is not null)
        {
            return;
        }

        // The destinations are random, so that the animals spread out and one blow of the net can't catch several.
        bool flees = far < FleeMetres;
        _agent.Speed = flees ? FleeMetresPerSecond : StrollMetresPerSecond;
        _secondsToNextPlace = flees ? 0.7f : 1f + World.Random.NextSingle();
        // A fleeing animal looks around a point 4 m further from the catcher. The bound of 0.1 m
        // prevents a division by zero when both are at the same spot.
        var around = flees ? OnField(Transform.Position + (away * (4f / MathF.Max(far, 0.1f)))) : Transform.Position;
        Vector3? best = null;
        float most = float.MinValue;
        int found = 0;
        for (int i = 0; i < MostDestinationTries && found < 2; i++)
        {
            if (World.Get<Navigation>().RandomPoint(around, 5f, out var place) && Vector3.Distance(place, middle) < RangeMetres && IsInReach(place))
            {
                found++;
                float worth = Vector3.Distance(place, catcher.Position);
                (best, most) = worth > most ? (place, worth) : (best, most);
            }
        }

        _agent.Destination = best ?? middle;
    }

    /// <summary>
    /// At 7 m/s, 0.7 s give a goal 4.9 m away, and the next dart can start after 0.7 + 1.6 = 2.3 s.
    /// The direction may have any length but zero, since it is normalized.
    /// </summary>
    private void Dart(Vector3 direction, float seconds)
    {
        (_agent.Speed, _secondsToNextPlace, _secondsToDart) = (DartMetresPerSecond, seconds, seconds + DartPauseSeconds);
        var to = OnField(Transform.Position + (Vector3.Normalize(direction) * DartMetresPerSecond * seconds));
        _agent.Destination = IsInReach(to) ? to : middle;
    }

    private bool IsInReach(Vector3 place)
    {
        if (!World.Get<PhysicsWorld>().CanSee(middle + EyeHeight, place + EyeHeight, SolidLayers))
        {
            return false;
        }

        // The way is measured from the catcher, not from the animal: a place that only the animal
        // can get to would make it impossible to catch.
        _path.Clear();
        var found = World.Get<Navigation>().FindPath(catcher.Position, place, _path);
        float metres = 0f;
        for (int i = 1; i < _path.Count; i++)
        {
            metres += Vector3.Distance(_path[i - 1].Position, _path[i].Position);
        }

        return found == NavPathState.Complete && metres < MostCatcherWalkMetres;
    }

    /// <summary>
    /// Pulls places outside the range back along the line to the middle: at 26 m the factor is 0.5.
    /// The middle itself stays, as the division then gives infinity and the minimum is 1.
    /// </summary>
    private Vector3 OnField(Vector3 place) => middle + ((place - middle) * MathF.Min(1f, RangeMetres / Vector3.Distance(place, middle)));
}
