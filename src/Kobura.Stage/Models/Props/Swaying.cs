using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Swings its object while the seat on it is taken, and lets it come to rest afterwards.</summary>
internal sealed class Swaying : Component
{
    private const float Widest = 24f;

    private const float Period = 2.6f;

    private const float Gain = 0.22f, Loss = 0.5f;

    private Quaternion _rest;
    private float _strength;
    private float _phase;

    protected override void OnStart() => _rest = Transform.LocalRotation;

    protected override void OnFrame(float seconds)
    {
        bool isTaken = Object.GetBelow<Seat>() is { IsFree: false };
        if (!isTaken && _strength <= 0f)
        {
            return;
        }

        _strength = Math.Clamp(_strength + (seconds * (isTaken ? Gain : -Loss)), 0f, 1f);
        _phase = _strength > 0f ? _phase + (seconds * MathF.Tau / Period) : 0f;
        Transform.LocalRotation = _rest * Angles.ToRotation(MathF.Sin(_phase) * Widest * _strength, 0f, 0f);
    }
}
