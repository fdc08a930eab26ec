using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>Moves a remote object smoothly between the few states a second that arrive for it. Times are the server's, in seconds.</summary>
public sealed class Glide
{
    private const double Margin = 0.1;

    private const float JumpDistance = 8f;

    private const float JumpSpeed = 60f;

    private const float Hurry = 3f;

    private const double LongestStuck = 5;

    private const float Resting = 0.5f;

    private const double CatchingUp = 0.4;

    // The states of an object that isn't shown would pile up otherwise.
    private const int MostTold = 40;

    private readonly List<(double Time, ObjectState State)> _told = [];
    private double _interval = 0.1;
    private double _delay = 0.1 + Margin;
    private double _lastAsked = double.NaN;

    private double _moment = double.NegativeInfinity;
    private Vector3 _behind;
    private double _untilThere;

    private double _speed;

    public Glide(double time, ObjectState state) => _told.Add((time, state));

    public void Restart(double time, ObjectState state)
    {
        _behind = default;
        _told.Clear();
        _told.Add((time, state));
    }

    public void Add(double time, ObjectState state)
    {
        var last = _told[^1];
        double gap = time - last.Time;
        if (gap <= 0)
        {
            _told[^1] = (last.Time, state);
            return;
        }

        float distance = Vector3.Distance(last.State.Position, state.Position);
        double speed = distance / gap;
        bool isPut = distance > JumpDistance && (gap > LongestStuck || speed > Math.Min(JumpSpeed, _speed * Hurry));
        var shown = Between(_moment).Position;
        if (isPut)
        {
            _told.Clear();
        }
        else if (gap > _interval * 3 && _speed < Resting)
        {
            // An object at rest sends no states, so it rested until shortly before this one.
            _told.Add((time - _interval, last.State));
        }

        if (_told.Count > MostTold)
        {
            _told.RemoveRange(0, _told.Count - MostTold);
        }

        _interval += (Math.Min(gap, 1) - _interval) * 0.2;
        _speed = speed > JumpSpeed ? 0 : speed;
        _told.Add((time, state));
        var late = shown - Between(_moment).Position;
        if (isPut)
        {
            _behind = default;
        }
        else if (late != default)
        {
            (_behind, _untilThere) = (_behind + late, CatchingUp);
        }
    }

    /// <summary>The time must not decrease from call to call.</summary>
    public ObjectState At(double now)
    {
        // The delay adapts to the sender's rate so slowly that players don't notice it.
        double passed = double.IsNaN(_lastAsked) ? 0 : Math.Max(0, now - _lastAsked);
        _lastAsked = now;
        _delay += Math.Clamp(_interval + Margin - _delay, -passed * 0.1, passed * 0.1);
        _moment = now - _delay;
        var next = Between(_moment);
        _behind *= passed < _untilThere ? (float)(1 - (passed / _untilThere)) : 0f;
        _untilThere -= passed;
        return next with { Position = next.Position + _behind };
    }

    private ObjectState Between(double shown)
    {
        while (_told.Count > 1 && _told[1].Time <= shown)
        {
            _told.RemoveAt(0);
        }

        var from = _told[0];
        if (_told.Count == 1 || shown <= from.Time)
        {
            return from.State;
        }

        var to = _told[1];
        float part = (float)((shown - from.Time) / (to.Time - from.Time));
        return new ObjectState(
            Vector3.Lerp(from.State.Position, to.State.Position, part),
            Quaternion.Slerp(from.State.Rotation, to.State.Rotation, part),
            from.State.Extra);
    }
}
