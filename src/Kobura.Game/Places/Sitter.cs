using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.Motions;

namespace Kobura.Game.Places;

/// <summary>
/// Lets a person sit down on a <see cref="Seat"/> and get up again. Whoever moves the person pauses while
/// <see cref="IsSeated"/>; its body and its path finder rest meanwhile. A seat that moves takes the person along; who wants
/// to get up then does so as soon as the seat is back.
/// </summary>
public sealed class Sitter : Component
{
    private const float Before = 0.42f;
    private const float GettingDown = 0.45f;
    private const float GettingUp = 0.8f;
    private const float Beside = 0.45f;
    private const float Pace = 1.5f;
    private const float TurningRound = 0.15f;
    private const string Sits = "SitPose1";

    /// <summary>How far a seat may be from where the person got on, for them to get off.</summary>
    private const float StepOff = 2.2f;

    private Routine? _motion;
    private bool _rests;
    private bool _wantsUp;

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
        _rests = _wantsUp = false;
        Standing = OnGround(seat);
        Rest(true);
        _motion = StartRoutine(GetDown(seat));
        return true;
    }

    public void StandUp()
    {
        if (IsSeated && Object.Get<Animator>()?.GetBool(Sits) != false)
        {
            _wantsUp = true;
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        if (Seat is not { } seat)
        {
            return;
        }

        if (_rests)
        {
            Transform.SetPositionAndRotation(Place(seat), seat.Transform.Rotation);
        }

        if (_wantsUp && Vector3.Distance(seat.Transform.Position, Standing!.Value) < StepOff)
        {
            _wantsUp = _rests = false;
            Object.Get<Animator>()?.SetBool(Sits, false);
            _motion?.Stop();
            _motion = StartRoutine(GetUp());
        }
    }

    protected override void OnFrame(float seconds)
    {
        // Nobody sits on a seat that is gone.
        if (Seat is { IsDestroyed: true })
        {
            StandUp();
        }
    }

    protected override void OnDestroy() => Seat?.Leave(Object);

    private Vector3 Place(Seat seat) => seat.Transform.Position - (seat.Transform.Up * Movements.SeatHeight * Transform.WorldScale.Y);

    /// <summary>Who is further away first walks before the seat.</summary>
    private IEnumerable<Wait> GetDown(Seat seat)
    {
        var before = Standing!.Value;
        var way = before - Transform.Position;
        way -= Transform.Up * Vector3.Dot(way, Transform.Up);
        if (way.Length() is > Beside and < StepOff and var length)
        {
            var (from, turn) = (Transform.Position, Angles.Look(way, Transform.Up));
            yield return Wait.Run(Glide(() => (from, turn), 0f, TurningRound));
            yield return Wait.Run(Glide(() => (before, turn), 0f, length / Pace));
        }

        Object.Get<Animator>()?.SetBool(Sits, true);
        yield return Wait.Run(Glide(() => (Place(seat), seat.Transform.Rotation), 0f, GettingDown));
        _rests = true;
    }

    private IEnumerable<Wait> GetUp()
    {
        var goal = (Standing!.Value, Transform.Rotation);
        yield return Wait.Run(Glide(() => goal, GettingUp / 2f, GettingUp / 2f));
        Seat?.Leave(Object);
        (Seat, Standing) = (null, null);
        Rest(false);
    }

    /// <summary>Moves to a goal that may itself move.</summary>
    private IEnumerable<Wait> Glide(Func<(Vector3 At, Quaternion Turn)> goal, float after, float seconds)
    {
        yield return Wait.Seconds(after);
        var (from, turned) = (Transform.Position, Transform.Rotation);
        for (float t = 0f; t < seconds; t += World.Time.Delta)
        {
            float part = t / seconds;
            part *= part * (3f - (2f * part));
            Transform.SetPositionAndRotation(Vector3.Lerp(from, goal().At, part), Quaternion.Slerp(turned, goal().Turn, part));
            yield return Wait.Frame;
        }

        Transform.SetPositionAndRotation(goal().At, goal().Turn);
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
