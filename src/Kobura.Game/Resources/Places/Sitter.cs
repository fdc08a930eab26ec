using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.Motions;

namespace Kobura.Game.Resources.Places;

/// <summary>
/// Lets a person sit down on a <see cref="Seat"/> and get up again. Whoever moves the person pauses while
/// <see cref="IsSeated"/>; its body and its path finder rest meanwhile.
/// </summary>
public sealed class Sitter : Component
{
    private const float Before = 0.42f;
    private const float GettingDown = 0.45f;
    private const float GettingUp = 0.8f;
    private const string Sits = "SitPose1";

    private Routine? _motion;

    /// <summary>The seat, from the first moment of sitting down to the last of getting up.</summary>
    public Seat? Seat { get; private set; }

    public bool IsSeated => Seat is not null;

    /// <summary>Where the person stands on the ground before and after sitting; null while it doesn't sit.</summary>
    public Vector3? Standing { get; private set; }

    /// <summary>Takes the seat and sits down; false if somebody else has it.</summary>
    public bool SitDown(Seat seat)
    {
        if (IsSeated || !seat.Take(Object))
        {
            return false;
        }

        Seat = seat;
        Standing = OnGround(seat);
        Rest(true);
        Object.Get<Animator>()?.SetBool(Sits, true);
        var place = seat.Transform.Position - (Vector3.UnitY * Movements.SeatHeight * Transform.WorldScale.Y);
        _motion = StartRoutine(Glide(place, seat.Transform.Rotation, 0f, GettingDown));
        return true;
    }

    public void StandUp()
    {
        if (IsSeated && Object.Get<Animator>()?.GetBool(Sits) != false)
        {
            Object.Get<Animator>()?.SetBool(Sits, false);
            _motion?.Stop();
            _motion = StartRoutine(GetUp());
        }
    }

    protected override void OnDestroy() => Seat?.Leave(Object);

    private IEnumerable<Wait> GetUp()
    {
        yield return Wait.Run(Glide(Standing!.Value, Transform.Rotation, GettingUp / 2f, GettingUp / 2f));
        Seat?.Leave(Object);
        (Seat, Standing) = (null, null);
        Rest(false);
    }

    private IEnumerable<Wait> Glide(Vector3 to, Quaternion turn, float after, float seconds)
    {
        yield return Wait.Seconds(after);
        var (from, turned) = (Transform.Position, Transform.Rotation);
        for (float t = 0f; t < seconds; t += World.Time.Delta)
        {
            float part = t / seconds;
            part *= part * (3f - (2f * part));
            Transform.SetPositionAndRotation(Vector3.Lerp(from, to, part), Quaternion.Slerp(turned, turn, part));
            yield return Wait.Frame;
        }

        Transform.SetPositionAndRotation(to, turn);
    }

    private void Rest(bool rests)
    {
        if (Object.Get<CharacterBody>() is { } body)
        {
            body.Walk = body.Momentum = Vector3.Zero;
            body.Enabled = !rests;
        }

        if (Object.Get<NavAgent>() is { } agent)
        {
            agent.Enabled = !rests;
        }
    }

    private Vector3 OnGround(Seat seat)
    {
        var at = seat.Transform.Position + (seat.Transform.Forward * Before);
        return World.Get<Navigation>().NearestPoint(at, out var ground, 1f) ? ground : Transform.Position;
    }
}
