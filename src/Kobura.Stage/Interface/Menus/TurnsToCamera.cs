using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>Turns a standing person towards the camera. Players turn it by hand too.</summary>
public sealed class TurnsToCamera : Component
{
    private const float DegreesPerSecond = 200f;

    /// <summary>Degrees by which people stand turned away from the camera. They look better when they don't stand quite straight.</summary>
    private const float Usual = -16f;

    private float _aside = Usual;
    private Camera? _camera;

    /// <summary>Turns it by that many degrees against the camera.</summary>
    public void Turn(float degrees) => _aside += degrees;

    /// <summary>Lets it face the camera again, or turn away by that many degrees.</summary>
    public void Face(float away = 0f) => _aside = Usual + away;

    protected override void OnStart() => _camera = World.Find("StartSceneCamera")?.Get<Camera>();

    protected override void OnFrame(float seconds)
    {
        if (_camera is null)
        {
            return;
        }

        var way = _camera.Transform.Position - Transform.Position;
        float wanted = (MathF.Atan2(way.X, way.Z) * 180f / MathF.PI) + _aside;
        float now = Transform.LocalAngles.Y;
        float by = Angles.Difference(now, wanted);
        if (MathF.Abs(by) > 0.1f)
        {
            float most = DegreesPerSecond * seconds;
            Transform.LocalAngles = new(0f, now + Math.Clamp(by * MathF.Min(1f, seconds * 8f), -most, most), 0f);
        }
    }
}
