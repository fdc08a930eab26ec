/*
 * Turns an object about an axis in its parent's space at a steady speed, backwards if the speed is
 * negative.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Places.Maps;

public sealed class Spins : Component
{
    private float _degrees;

    /// <summary>
    /// Must have length 1 for the rotation to be valid.
    /// </summary>
    public Vector3 Axis { get; set; } = Vector3.UnitY;

    public float DegreesPerSecond { get; set; } = 20f;

    protected override void OnFrame(float seconds)
    {
        _degrees = (_degrees + (DegreesPerSecond * seconds)) % 360f;
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Axis, _degrees * MathF.PI / 180f);
    }
}
