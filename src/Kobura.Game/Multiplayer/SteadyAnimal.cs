using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Rides;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Things;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Has no animal, ride or monster, nobody who looks like an animal, and no toy sword or the like rock to and fro close to somebody, whatever another game
/// tells of their place: after a swing or two they stay until it is calm or go elsewhere. For people and puppets <see cref="SteadyHips"/> does so.
/// </summary>
/// <param name="it">What is moved, or stands for it.</param>
internal sealed class SteadyAnimal(SceneObject it)
{
    // Before its middle, where nodding shows too.
    private static readonly Vector3 Ahead = new(0f, 0f, 0.4f);

    // Metres from the feet up to where a loose thing would bother somebody.
    private const float Waist = 1f;

    private readonly Ration _swings = SteadyHips.Swings;
    private Sway _sway = new(it.Transform.Point(Ahead));
    private double _steadyUntil;
    private ObjectState _shown;

    /// <summary>Where it is to be seen that is told to be there.</summary>
    public ObjectState Settle(ObjectState told)
    {
        double now = it.World.Time.Now;
        if (_sway.Ends(At(told), SteadyHips.Narrowest) < SteadyHips.Widest && IsInTheWay && !_swings.Take(now))
        {
            _steadyUntil = now + SteadyHips.Calm;
        }

        bool isSteady = now < _steadyUntil && Vector3.Distance(At(told), At(_shown)) < SteadyHips.Widest;
        _steadyUntil = isSteady ? _steadyUntil : 0d;
        return _shown = isSteady ? _shown with { Extra = told.Extra } : told;
    }

    private bool IsInTheWay
    {
        get
        {
            var moved = it.Get<SharedThing>()?.Thing ?? it;
            return moved.Get<Animal>() is not null || Disguise.HidesAsAnimal(moved) ? SteadyHips.IsCloseToSomebody(moved, moved.Get<Carrier>()?.HalfLength ?? 0f)
                : IsLoose(moved) && SteadyHips.IsCloseToSomebody(moved, Waist);
        }
    }

    /// <summary>Balls go to and fro because somebody plays with them.</summary>
    private static bool IsLoose(SceneObject thing) => thing.Get<RigidBody>() is { IsKinematic: false } && thing.Get<SphereCollider>() is null;

    private static Vector3 At(ObjectState state) => state.Position + Vector3.Transform(Ahead, state.Rotation);
}
