/*
 * Buffers received states and shows the object slightly in the past, so that a later state to move
 * towards is usually there. Add stores a state and learns the usual gap and speed; StateAt picks
 * the shown time, lets Between interpolate and adds a fading offset. Between drops the states
 * already passed, so shown times must not go back. The list holds at least one state from
 * construction on, and its times strictly rise.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>Moves a remote object smoothly between the few states a second that arrive for it. Times are the server's, in seconds.</summary>
public sealed class Glide
{
    private const double MostStateLatenessSeconds = 0.1;

    private const float TeleportMetres = 8f;

    private const float TeleportMetresPerSecond = 60f;

    private const float TeleportSpeedFactor = 3f;

    private const double TeleportGapSeconds = 5;

    private const float RestMetresPerSecond = 0.5f;

    private const double CatchUpSeconds = 0.4;

    private const int MostStates = 40;

    private readonly List<(double Time, ObjectState State)> _states = [];
    private double _interval = 0.1;
    private double _delay = 0.1 + MostStateLatenessSeconds;
    private double _lastAsked = double.NaN;

    private double _shownTime = double.NegativeInfinity;
    private Vector3 _offset;
    private double _catchUpSecondsLeft;

    private double _speed;

    public Glide(double time, ObjectState state) => _states.Add((time, state));

    public void Restart(double time, ObjectState state)
    {
        _offset = default;
        _states.Clear();
        _states.Add((time, state));
    }

    public void Add(double time, ObjectState state)
    {
        var last = _states[^1];
        double gap = time - last.Time;
        if (gap <= 0)
        {
            // Keeps the old time, so that times still rise and Between never divides by zero.
            _states[^1] = (last.Time, state);
            return;
        }

        float distance = Vector3.Distance(last.State.Position, state.Position);
        double speed = distance / gap;
        // After 4 m/s the limit is 12 m/s, so 9 m in 0.5 s (18 m/s) is a teleport, while 7 m never
        // is. After rest the limit is 0, so any jump over 8 m counts.
        bool isPut = distance > TeleportMetres && (gap > TeleportGapSeconds || speed > Math.Min(TeleportMetresPerSecond, _speed * TeleportSpeedFactor));
        // Taken before the list changes, to tell below how far the new state would make the shown
        // position jump.
        var shown = Between(_shownTime).Position;
        if (isPut)
        {
            _states.Clear();
        }
        else if (gap > _interval * 3 && _speed < RestMetresPerSecond)
        {
            // An object at rest sends no states, so it rested until shortly before this one.
            _states.Add((time - _interval, last.State));
        }

        if (_states.Count > MostStates)
        {
            _states.RemoveRange(0, _states.Count - MostStates);
        }

        _interval += (Math.Min(gap, 1) - _interval) * 0.2;
        _speed = speed > TeleportMetresPerSecond ? 0 : speed;
        _states.Add((time, state));
        var late = shown - Between(_shownTime).Position;
        if (isPut)
        {
            _offset = default;
        }
        else if (late != default)
        {
            (_offset, _catchUpSecondsLeft) = (_offset + late, CatchUpSeconds);
        }
    }

    /// <summary>The time must not decrease from call to call.</summary>
    public ObjectState StateAt(double now)
    {
        double passed = double.IsNaN(_lastAsked) ? 0 : Math.Max(0, now - _lastAsked);
        _lastAsked = now;
        // The delay changes by at most a tenth of the time passed, so movement plays at 0.9 to 1.1
        // times its real pace.
        _delay += Math.Clamp(_interval + MostStateLatenessSeconds - _delay, -passed * 0.1, passed * 0.1);
        _shownTime = now - _delay;
        var next = Between(_shownTime);
        // Fades linearly: with 0.4 s left, a step of 0.1 s keeps 3/4, and the next keeps 2/3 of
        // that, which is half.
        _offset *= passed < _catchUpSecondsLeft ? (float)(1 - (passed / _catchUpSecondsLeft)) : 0f;
        _catchUpSecondsLeft -= passed;
        return next with { Position = next.Position + _offset };
    }

    private ObjectState Between(double shown)
    {
        while (_states.Count > 1 && _states[1].Time <= shown)
        {
            _states.RemoveAt(0);
        }

        var from = _states[0];
        if (_states.Count == 1 || shown <= from.Time)
        {
            return from.State;
        }

        var to = _states[1];
        float part = (float)((shown - from.Time) / (to.Time - from.Time));
        return new ObjectState(
            Vector3.Lerp(from.State.Position, to.State.Position, part),
            Quaternion.Slerp(from.State.Rotation, to.State.Rotation, part),
            from.State.Extra);
    }
}
