using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Rides;

/// <summary>
/// Shows the view of a camera below the balloon of a cat. The upper edge of the picture stays below the horizon, so
/// people are only seen from above.
/// </summary>
internal sealed class BalloonView : Component
{
    public const float CameraHeightMetres = 1.78f;

    private const float DegreesPerPointerUnit = 0.22f, StickDegreesPerSecond = 120f, SteepestDegrees = 80f;

    private const float HorizonMarginDegrees = 2f;

    private Camera _camera = null!;
    private float _yaw, _pitch;

    public Transform Cat { get; init; } = null!;

    public void LookAhead() => (_yaw, _pitch) = (Cat.WorldAngles.Y, 0f);

    protected override void OnWake()
    {
        _camera = Object.Get<Camera>()!;
        Object.Get<FollowCamera>()?.View = CameraView.Shoulder;
        LookAhead();
    }

    protected override void OnLateFrame(float seconds)
    {
        if (Cat.Object.IsDestroyed)
        {
            return;
        }

        var input = World.Input;
        var by = (input.Dragged("TurnView") * DegreesPerPointerUnit) + (new Vector2(input.Axis("Look.X"), -input.Axis("Look.Y")) * (StickDegreesPerSecond * seconds));
        _yaw += by.X;
        _pitch = Math.Clamp(_pitch + by.Y, (_camera.FieldOfView / 2f) + HorizonMarginDegrees, SteepestDegrees);
        var turn = Angles.ToRotation(_pitch, _yaw, 0f);

        Transform.SetPositionAndRotation(Cat.Position + new Vector3(0f, CameraHeightMetres - 0.06f, 0f) + (Vector3.Transform(Vector3.UnitZ, turn) * 0.12f), turn);
    }
}
