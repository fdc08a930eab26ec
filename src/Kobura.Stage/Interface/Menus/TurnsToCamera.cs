/*
 * Turns its object about the vertical axis until it stands at a set angle to the start scene's
 * camera. Turn adds to this angle and Face sets it anew, while OnFrame closes the gap bit by bit,
 * also when the camera moves.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed class TurnsToCamera : Component
{
    private const float TurnDegreesPerSecond = 200f;

    private const float UsualTurnDegrees = -16f;

    private float _degreesFromCamera = UsualTurnDegrees;
    private Camera? _camera;

    public void Turn(float degrees) => _degreesFromCamera += degrees;

    /// <param name="away">Degrees to add to the usual turn, such as 150 to show the person's back.</param>
    public void Face(float away = 0f) => _degreesFromCamera = UsualTurnDegrees + away;

    protected override void OnStart() => _camera = World.Find("StartSceneCamera")?.Get<Camera>();

    protected override void OnFrame(float seconds)
    {
        if (_camera is null)
        {
            return;
        }

        var way = _camera.Transform.Position - Transform.Position;
        float wanted = (MathF.Atan2(way.X, way.Z) * 180f / MathF.PI) + _degreesFromCamera;
        float now = Transform.LocalAngles.Y;
        float by = Angles.Difference(now, wanted);
        if (MathF.Abs(by) > 0.1f)
        {
            float most = TurnDegreesPerSecond * seconds;
            // Slows down near the goal and never exceeds the top speed: a gap of 90 degrees in a
            // frame of 0.02 s asks for 14.4 degrees but gets 4.
            Transform.LocalAngles = new(0f, now + Math.Clamp(by * MathF.Min(1f, seconds * 8f), -most, most), 0f);
        }
    }
}
