using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer.Students;
using Kobura.Protocol.Rooms;
using Kobura.Stage.Models;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Smooths a body that another game moves. Near other people it lags a little behind the received position, and catches up when that position
/// is calm. So small steps to and fro don't show. Elsewhere it shows the received position.
/// </summary>
internal sealed class Leash(SceneObject it)
{
    private const float MostLagMetres = 0.25f, MostHeightLagMetres = 0.45f, MostLagDegrees = 30f;

    private const float RestSeconds = 3f, SeatRestSeconds = 0.3f;

    private const float CatchUpSeconds = 0.3f;

    private const float RiseRestSeconds = 1.5f;

    private const float MostRestMetres = 0.01f, TeleportMetres = 2f;

    // From this pace on, height and turn don't lag: the feet match the stairs, and the face looks ahead.
    private const float WalkMetresPerSecond = 0.5f;

    // Distances count from a person's feet, but a loose thing can be at the waist.
    private const float WaistMetres = 1f, MostMetresFromSeat = 0.8f;

    private ObjectState? _received, _shown;
    private float _pace;

    private Rest _rest;
    private Seat? _lastSeat;

    // Stays true until the body comes down again.
    private bool _mayRise;

    public ObjectState Smooth(ObjectState told, float seconds)
    {
        var (last, shown) = (_received ?? told, _shown ?? told);
        _received = told;
        _rest = AreAlike(told, _rest.State) ? _rest with { Seconds = _rest.Seconds + seconds } : new(told);
        var up = Vector3.Transform(Vector3.UnitY, told.Rotation);
        _mayRise = _rest.Seconds > RiseRestSeconds || (_mayRise && Vector3.Dot(told.Position - last.Position, up) > -MostRestMetres / 10f);

        bool isThere = told.Position == shown.Position && told.Rotation == shown.Rotation;
        float left = MathF.Exp(-seconds / CatchUpSeconds);
        var next = isThere || Vector3.Distance(shown.Position, told.Position) > TeleportMetres ? told
            : CanCatchUp() ? CatchUp(told, last, shown, left)
            : StayBehind(told, shown);
        var way = next.Position - shown.Position;
        float pace = seconds > 0f ? (way - (up * Vector3.Dot(way, up))).Length() / seconds : 0f;
        _pace = isThere ? 0f : float.Lerp(pace, _pace, left);
        _shown = next with { Extra = told.Extra };
        return _shown.Value;
    }

    private static ObjectState CatchUp(ObjectState told, ObjectState last, ObjectState shown, float left)
    {
        var (behind, turned) = (shown.Position - last.Position, shown.Rotation * Quaternion.Inverse(last.Rotation));
        return behind.Length() < MostRestMetres / 10f && MathF.Abs(turned.W) > 0.9999f ? told
            : new(told.Position + (behind * left), Quaternion.Slerp(Quaternion.Identity, turned, left) * told.Rotation);
    }

    private ObjectState StayBehind(ObjectState told, ObjectState shown)
    {
        float still = Math.Clamp(1f - (_pace / WalkMetresPerSecond), 0f, 1f);
        var turn = Angles.Toward(told.Rotation, shown.Rotation, MostLagDegrees * still);
        var (up, behind) = (Vector3.Transform(Vector3.UnitY, turn), shown.Position - told.Position);
        float rise = Vector3.Dot(behind, up);
        var aside = behind - (up * rise);
        aside *= MathF.Min(1f, MostLagMetres / MathF.Max(aside.Length(), MostLagMetres));

        // Only a lasting rise shows, so that nobody hangs in the air after a jump.
        return new(told.Position + aside + (up * (_mayRise ? 0f : Math.Clamp(rise, -MostHeightLagMetres * still, 0f))), turn);
    }

    private bool CanCatchUp()
    {
        var moved = it.Get<SharedThing>()?.Thing ?? it.Get<SharedStudent>()?.Student ?? it;
        if (!IsInTheWay(moved) || StandsBeside.IsCarriedInArms(moved))
        {
            return true;
        }

        // Sitting down shows early, but not twice in a row on the same seat, so that nobody can rock on it.
        if (_rest.Seconds > SeatRestSeconds && !_rest.HasSatDown && it.World.Live<Seat>().FirstOrDefault(s => ((Seat)s).Sitter == moved) is Seat seat && seat != _lastSeat)
        {
            _lastSeat = seat;
            _rest = _rest with { HasSatDown = Vector3.Distance(seat.Transform.Position, _rest.State.Position) < MostMetresFromSeat };
        }

        return _rest.HasSatDown || _rest.Seconds > RestSeconds;
    }

    private static bool IsInTheWay(SceneObject moved) =>
        moved.Get<Animator>() is not null ? CalmBody.IsNearSomebody(moved) : IsLoose(moved) && CalmBody.IsNearSomebody(moved, WaistMetres);

    private static bool AreAlike(ObjectState one, ObjectState other) =>
        Vector3.Distance(one.Position, other.Position) < MostRestMetres && MathF.Abs(Quaternion.Dot(one.Rotation, other.Rotation)) > 0.9999f;

    /// <summary>Whether a thing can move freely. Balls don't count, since players play with them.</summary>
    private static bool IsLoose(SceneObject thing) => thing.Get<RigidBody>() is { IsKinematic: false } && thing.Get<SphereCollider>() is null;

    /// <summary>How long the received state has hardly changed.</summary>
    private readonly record struct Rest(ObjectState State, float Seconds = 0f, bool HasSatDown = false);
}
