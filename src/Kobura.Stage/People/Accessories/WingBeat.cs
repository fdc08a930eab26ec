/*
 * Beats a pair of wings faster and wider the more their wearer moves. OnStart needs children named
 * "Right" and "Left", which WornPiece adds for a pair. Each late frame turns the distance moved
 * into a smoothed effort from 0 to 1, which drives the beat.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal sealed class WingBeat : Component
{
    private const float RestRadiansPerSecond = 1.6f;

    private const float FlightRadiansPerSecond = 15f;

    private Transform _right = null!, _left = null!;
    private Vector3 _lastPlace;
    private float _effort;
    private float _beat;

    protected override void OnStart()
    {
        (_right, _left) = (Object.Find("Right")!.Transform, Object.Find("Left")!.Transform);
        _lastPlace = Transform.Position;
    }

    protected override void OnLateFrame(float seconds)
    {
        if (seconds <= 0f)
        {
            return;
        }

        var way = (Transform.Position - _lastPlace) / seconds;
        _lastPlace = Transform.Position;
        // Full effort takes 1.25 m/s up or down, or 10 m/s level; a sudden leap is capped at 1.
        float asked = Math.Clamp((MathF.Abs(way.Y) * 0.8f) + ((way with { Y = 0f }).Length() * 0.10f), 0f, 1f);
        _effort += (asked - _effort) * (1f - MathF.Exp(-seconds * 4f));
        // Adds up the angle instead of multiplying time by speed, so a change of speed never makes
        // the wings jump.
        _beat = (_beat + (seconds * (RestRadiansPerSecond + ((FlightRadiansPerSecond - RestRadiansPerSecond) * _effort)))) % MathF.Tau;
        float turn = MathF.Sin(_beat) * (0.07f + (0.40f * _effort));
        _right.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn);
        _left.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, -turn);
    }
}
