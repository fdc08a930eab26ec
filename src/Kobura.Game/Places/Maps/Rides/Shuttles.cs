/*
 * Moves a ride along a line of points and back, and times its departures by what the local player
 * does. Each frame first measures the player's distance to the start, which can hold the countdown
 * back, then moves the ride if it is due, then places the object. One number, the line position,
 * drives movement, placement and the forecast of the return. A ride with seats on a building
 * ground stays put until somebody first sits down.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Player;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

/// <summary>Moves its object along a line and back, with a rest at the start.</summary>
public sealed class Shuttles : Component
{
    private const float NoticeMetres = 20f, BoardingMetres = 6f, MostExtraWaitSeconds = 20f;

    private const float LeastApproachMetresPerSecond = 0.5f, BoardingSeconds = 2f;

    /// <summary>
    /// The whole part is the index of a stretch and the fraction is how much of it is done, so 1.25
    /// is a quarter of the way from Line[1] to Line[2].
    /// </summary>
    private float _linePosition;
    private float _secondsUntilStart;
    private float _playerToStartMetres = float.MaxValue;
    private bool _isReturning;
    private bool _hasToldReturn;

    private bool _isAwaitingFirstPassenger;

    /// <summary>Points of the way, in the space of the object's parent.</summary>
    public IReadOnlyList<Vector3> Line { get; set; } = [];

    public float OutMetresPerSecond { get; set; } = 2f;

    public float ReturnMetresPerSecond { get; set; } = 2f;

    public float RestSeconds { get; set; } = 12f;

    public bool TurnsAlongLine { get; set; }

    /// <summary>Text for a player who misses the ride, shown once; empty for none.</summary>
    public string MissedText { get; set; } = "";

    /// <summary>Text for a player at the start while the ride is away, by the seconds until its return; null for none.</summary>
    public Func<int, string>? ReturnText { get; set; }

    /// <summary>
    /// The countdown runs on below zero while the ride waits for a player within 6 m, so -20 ends
    /// the extra wait. Rides that rest 2 seconds or less do not wait.
    /// </summary>
    public bool IsWaiting => RestSeconds > BoardingSeconds && _linePosition == 0f && _secondsUntilStart > -MostExtraWaitSeconds && _playerToStartMetres < BoardingMetres;

    /// <summary>
    /// Line is in the parent's space and the player's position is in the world's, so the point is
    /// converted before they are compared.
    /// </summary>
    private Vector3 Start => Transform.Parent?.Point(Line[0]) ?? Line[0];

    private float SecondsUntilBack
    {
        get
        {
            float back = 0f, there = 0f;
            for (int i = 0; i < Line.Count - 1; i++)
            {
                // On the way out, the rest of the stretch and all of the way back still count; on
                // the return, just the part not yet undone. With one stretch of 10 m, 2 m/s both
                // ways and position 0.5, that is 2.5 + 5 = 7.5 seconds outbound and 2.5 returning.
                float length = Vector3.Distance(Line[i], Line[i + 1]), done = Math.Clamp(_linePosition - i, 0f, 1f);
                back += length * (_isReturning ? done : 1f);
                there += _isReturning ? 0f : length * (1f - done);
            }

            return (there / OutMetresPerSecond) + (back / ReturnMetresPerSecond);
        }
    }

    protected override void OnWake()
    {
        _secondsUntilStart = RestSeconds;
        Place();
    }

    protected override void OnStart() => _isAwaitingFirstPassenger = Object.GetAbove<BuildingGround>() is not null && Object.GetBelow<Seat>() is not null;

    protected override void OnFrame(float seconds)
    {
        if (Line.Count < 2)
        {
            return;
        }

        WatchPlayer(seconds);
        // While all seats are free the countdown is set to 2 seconds again each frame, so the ride
        // leaves 2 seconds after the first seat is taken.
        if (_isAwaitingFirstPassenger)
        {
            (_isAwaitingFirstPassenger, _secondsUntilStart) = (Object.AllBelow<Seat>().All(static s => s.IsFree), BoardingSeconds);
            return;
        }

        if ((_secondsUntilStart -= seconds) > 0f || IsWaiting)
        {
            return;
        }

        if (_linePosition == 0f)
        {
            _hasToldReturn = false;
            if (MissedText.Length > 0 && _playerToStartMetres < NoticeMetres)
            {
                World.Interface.Notice(MissedText);
                MissedText = "";
            }
        }

        int step = Math.Clamp((int)_linePosition, 0, Line.Count - 2);
        float length = MathF.Max(0.01f, Vector3.Distance(Line[step], Line[step + 1]));
        // Dividing by the stretch's length turns metres into a share of the stretch. The least
        // length of 0.01 avoids a division by zero where two points coincide.
        _linePosition += (_isReturning ? -ReturnMetresPerSecond : OutMetresPerSecond) * seconds / length;
        if (_linePosition >= Line.Count - 1)
        {
            (_linePosition, _isReturning) = (Line.Count - 1, true);
        }
        else if (_linePosition <= 0f)
        {
            (_linePosition, _isReturning, _secondsUntilStart) = (0f, false, RestSeconds);
        }

        Place();
    }

    private void WatchPlayer(float seconds)
    {
        // A player aboard counts as infinitely far, so they neither hold the ride back nor get its
        // notices.
        float far = Avatar.Own(World) is { } player && !Carries(player) ? Vector3.Distance(player.Transform.Position, Start) : float.MaxValue;
        // The distance must shrink by more than 0.5 m a second; standing still within 20 m does
        // not delay the ride.
        bool comes = RestSeconds > BoardingSeconds && far < NoticeMetres && far < _playerToStartMetres - (LeastApproachMetresPerSecond * seconds);
        _playerToStartMetres = far;
        if (_linePosition == 0f)
        {
            _secondsUntilStart = comes ? MathF.Max(_secondsUntilStart, BoardingSeconds) : _secondsUntilStart;
        }
        else if (ReturnText is not null && !_hasToldReturn && far < BoardingMetres)
        {
            _hasToldReturn = true;
            World.Interface.Notice(ReturnText((int)MathF.Ceiling(SecondsUntilBack)));
        }
    }

    private bool Carries(Avatar player) => player.Object.Get<Sitter>()?.Seat?.Object.GetAbove<Shuttles>() == this;

    private void Place()
    {
        if (Line.Count < 2)
        {
            return;
        }

        int step = Math.Clamp((int)_linePosition, 0, Line.Count - 2);
        Transform.LocalPosition = Vector3.Lerp(Line[step], Line[step + 1], _linePosition - step);
        if (TurnsAlongLine)
        {
            // The direction ignores _isReturning, so the ride goes back facing the way it went
            // out.
            var way = Line[step + 1] - Line[step];
            Transform.LocalRotation = Quaternion.Slerp(Transform.LocalRotation, Angles.Look(way), 0.15f);
        }
    }
}
