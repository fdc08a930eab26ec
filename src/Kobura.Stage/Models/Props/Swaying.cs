using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Swings its object below its origin while a person sits on it, and lets it come to rest afterwards.</summary>
internal sealed class Swaying : Component
{
    /// <summary>Largest angle of the swing in degrees.</summary>
    private const float Widest = 24f;

    /// <summary>Seconds of one swing to and fro.</summary>
    private const float Period = 2.6f;

    // Share of the full swing that is gained or lost in a second.
    private const float Gain = 0.22f, Loss = 0.5f;

    private Quaternion _rest;
    // Present part of the full swing, from 0 to 1.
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
