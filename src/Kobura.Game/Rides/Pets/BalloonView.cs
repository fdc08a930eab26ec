using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Rides;

/// <summary>
/// Has the player's camera look from below the balloon of a cat. Whatever is higher than the lens stays out of the picture, so
/// it sees everybody from above.
/// </summary>
internal sealed class BalloonView : Component
{
    /// <summary>Metres from the cat's paws up to the camera.</summary>
    public const float Height = 1.78f;

    /// <summary>Degrees for each point of the pointer's way, degrees a second of a gamepad's stick, and degrees down at most.</summary>
    private const float Sensitivity = 0.22f, StickSpeed = 120f, Steepest = 80f;

    // Degrees that the upper edge of the picture stays below the horizon.
    private const float Margin = 2f;

    private Camera _camera = null!;
    private float _yaw, _pitch;

    public Transform Cat { get; init; } = null!;

    /// <summary>Turns it where the cat looks.</summary>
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
        var by = (input.Dragged("TurnView") * Sensitivity) + (new Vector2(input.Axis("Look.X"), -input.Axis("Look.Y")) * (StickSpeed * seconds));
        _yaw += by.X;
        _pitch = Math.Clamp(_pitch + by.Y, (_camera.FieldOfView / 2f) + Margin, Steepest);
        var turn = Angles.ToRotation(_pitch, _yaw, 0f);

        // Just outside of its case.
        Transform.SetPositionAndRotation(Cat.Position + new Vector3(0f, Height - 0.06f, 0f) + (Vector3.Transform(Vector3.UnitZ, turn) * 0.12f), turn);
    }
}
