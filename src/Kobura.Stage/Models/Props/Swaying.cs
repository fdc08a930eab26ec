/*
 * Swings an object while someone sits on a seat below it and lets it come to rest afterwards.
 * OnStart keeps the resting rotation, and OnFrame sets each new one from it, so errors don't add
 * up.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

internal sealed class Swaying : Component
{
    private const float AmplitudeDegrees = 24f;

    private const float PeriodSeconds = 2.6f;

    private const float MostSitterDistanceMetres = 1.2f;

    private const float GainPerSecond = 0.22f, LossPerSecond = 0.5f;

    private Quaternion _rest;
    private float _swingShare;
    private float _phase;

    protected override void OnStart() => _rest = Transform.LocalRotation;

    protected override void OnFrame(float seconds)
    {
        // A sitter who is still 1.2 metres or more from the seat doesn't count.
        bool isTaken = Object.GetBelow<Seat>() is { Sitter: { } sitter } seat && Vector3.Distance(sitter.Transform.Position, seat.Transform.Position) < MostSitterDistanceMetres;
        if (!isTaken && _swingShare <= 0f)
        {
            return;
        }

        // The share rises to 1 in about 4.5 seconds and falls to 0 in 2. At 0.5 the widest angle
        // is 12 degrees.
        _swingShare = Math.Clamp(_swingShare + (seconds * (isTaken ? GainPerSecond : -LossPerSecond)), 0f, 1f);
        // At share 0 the phase is cleared, so this frame sets the resting rotation and the next
        // swing starts from the middle.
        _phase = _swingShare > 0f ? _phase + (seconds * MathF.Tau / PeriodSeconds) : 0f;
        Transform.LocalRotation = _rest * Angles.ToRotation(MathF.Sin(_phase) * AmplitudeDegrees * _swingShare, 0f, 0f);
    }
}
