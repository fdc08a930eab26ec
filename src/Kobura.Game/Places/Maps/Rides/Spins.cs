using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Places.Maps;

public sealed class Spins : Component
{
    private float _angle;

    public Vector3 Axis { get; set; } = Vector3.UnitY;

    public float Speed { get; set; } = 20f;

    protected override void OnFrame(float seconds)
    {
        _angle = (_angle + (Speed * seconds)) % 360f;
        Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Axis, _angle * MathF.PI / 180f);
    }
}
