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
/// <param name="it">The object that another game moves.</param>
internal sealed class Leash(SceneObject it)
{
    // Greatest lag: metres along the ground, metres in height, and degrees of turn.
    private const float MostMetres = 0.25f, MostRiseMetres = 0.45f, MostDegrees = 30f;

    // Seconds of rest after which the body catches up, usually and on a seat.
    private const float RestSeconds = 3f, SeatSeconds = 0.3f;

    // Seconds in which most of the lag disappears.
    private const float ComingSeconds = 0.3f;

    // Seconds of rest after which the body may show higher than before.
    private const float JumpSeconds = 1.5f;

    // Metres that a resting body may still move, and metres of a step that counts as a teleport.
    private const float RestMetres = 0.01f, LeapMetres = 2f;

    // Metres a second over the ground above which a body counts as walking. Then its feet match the stairs, and its face looks ahead.
    private const float GoingPace = 0.5f;

    // Metres added for loose things, which can be near a person's waist instead of the feet, and greatest distance from a sitter's feet to the seat.
    private const float WaistMetres = 1f, SeatMetres = 0.8f;

    private ObjectState? _told, _shown;
    private ObjectState _rest;
    private float _rested, _pace;

    // The last seat on which the body sat down, and whether the body hasn't moved since.
    private Seat? _seat;
    private bool _sitsDown;

    // Whether the body may show a rise. It ends when the body comes down again.
    private bool _mayRise;

    /// <summary>Converts the received state into the state to show.</summary>
    public ObjectState Follow(ObjectState told, float seconds)
    {
        var (last, shown) = (_told ?? told, _shown ?? told);
        _told = told;
        (_rest, _rested, _sitsDown) = AreAlike(told, _rest) ? (_rest, _rested + seconds, _sitsDown) : (told, 0f, false);
        var up = Vector3.Transform(Vector3.UnitY, told.Rotation);
        _mayRise = _rested > JumpSeconds || (_mayRise && Vector3.Dot(told.Position - last.Position, up) > -RestMetres / 10f);
        if (told.Position == shown.Position && told.Rotation == shown.Rotation)
        {
            _pace = 0f;
            return Show(told);
        }

        var next = Vector3.Distance(shown.Position, told.Position) > LeapMetres ? told
            : IsFree() ? Come(told, last, shown, MathF.Exp(-seconds / ComingSeconds))
            : StayBehind(told, shown);
        var way = next.Position - shown.Position;
        float pace = seconds > 0f ? (way - (up * Vector3.Dot(way, up))).Length() / seconds : 0f;
        _pace += (pace - _pace) * (1f - MathF.Exp(-seconds / ComingSeconds));
        return Show(next);

        ObjectState Show(ObjectState state) => (_shown = state with { Extra = told.Extra }).Value;
    }

    /// <summary>Reduces the lag, also while the body moves.</summary>
    private static ObjectState Come(ObjectState told, ObjectState last, ObjectState shown, float left)
    {
        var (behind, turned) = (shown.Position - last.Position, shown.Rotation * Quaternion.Inverse(last.Rotation));
        return behind.Length() < RestMetres / 10f && MathF.Abs(turned.W) > 0.9999f ? told
            : new(told.Position + (behind * left), Quaternion.Slerp(Quaternion.Identity, turned, left) * told.Rotation);
    }

    private ObjectState StayBehind(ObjectState told, ObjectState shown)
    {
        float still = Math.Clamp(1f - (_pace / GoingPace), 0f, 1f);
        var turn = Angles.Toward(told.Rotation, shown.Rotation, MostDegrees * still);
        var (up, behind) = (Vector3.Transform(Vector3.UnitY, turn), shown.Position - told.Position);
        float rise = Vector3.Dot(behind, up);
        var aside = behind - (up * rise);
        aside *= MathF.Min(1f, MostMetres / MathF.Max(aside.Length(), MostMetres));

        // Only a lasting rise shows, so that nobody hangs in the air after a jump.
        return new(told.Position + aside + (up * (_mayRise ? 0f : Math.Clamp(rise, -MostRiseMetres * still, 0f))), turn);
    }

    private bool IsFree()
    {
        var moved = it.Get<SharedThing>()?.Thing ?? it.Get<SharedStudent>()?.Student ?? it;
        if (!IsInTheWay(moved) || StandsBeside.IsCarried(moved))
        {
            return true;
        }

        // Each seat counts only once. Otherwise its sitter could rock on it.
        if (_rested > SeatSeconds && !_sitsDown && it.World.Live<Seat>().FirstOrDefault(s => ((Seat)s).Sitter == moved) is Seat seat && seat != _seat)
        {
            (_seat, _sitsDown) = (seat, Vector3.Distance(seat.Transform.Position, _rest.Position) < SeatMetres);
        }

        return _sitsDown || _rested > RestSeconds;
    }

    private static bool IsInTheWay(SceneObject moved) =>
        moved.Get<Animator>() is not null ? CalmBody.IsNearSomebody(moved) : IsLoose(moved) && CalmBody.IsNearSomebody(moved, WaistMetres);

    private static bool AreAlike(ObjectState one, ObjectState other) =>
        Vector3.Distance(one.Position, other.Position) < RestMetres && MathF.Abs(Quaternion.Dot(one.Rotation, other.Rotation)) > 0.9999f;

    /// <summary>Whether a thing can move freely. Balls don't count, since players play with them.</summary>
    private static bool IsLoose(SceneObject thing) => thing.Get<RigidBody>() is { IsKinematic: false } && thing.Get<SphereCollider>() is null;
}
