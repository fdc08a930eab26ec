using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Interface;

/// <summary>
/// Flies the start scene's camera between the views that its markers name, such as "DEFAULT" or "FACE". What it looks at
/// shows in the middle of the room that the menus leave free.
/// </summary>
public sealed class CameraManagerStoryMode : Component
{
    private const float FlightTime = 0.9f;
    private const string Usual = "DEFAULT";

    private Camera? _camera;
    private SceneObject? _markers;
    private (Vector3 At, Quaternion Turn) _from, _to;
    private float _flown = FlightTime;

    /// <summary>Stays where it is, whatever view is asked for.</summary>
    public bool IsLocked { get; set; }

    /// <summary>Name of the present view.</summary>
    public string View { get; private set; } = Usual;

    /// <summary>Brings the start scene's camera to a view; <paramref name="middle"/> is the place for what it looks at, as a part of the window's width.</summary>
    public static void Show(World world, string view, float middle = 0.5f) =>
        world.Find("CameraManagerStoryMode")?.Get<CameraManagerStoryMode>()?.switchTransformEndpostion(view, middle);

    /// <summary>Flies to a view; an unknown one is the usual one. "LOCK_CAM" locks the camera until it is given again.</summary>
    public void switchTransformEndpostion(string view, float middle = 0.5f)
    {
        if (view == "LOCK_CAM")
        {
            IsLocked = !IsLocked;
            return;
        }

        if (IsLocked || _camera is null || (_markers!.Find(view) ?? _markers.Find(Usual)) is not { } marker)
        {
            return;
        }

        View = marker.Name;
        float aspect = World.Interface.Size.X / World.Interface.Size.Y;
        float aside = MathF.Atan((0.5f - middle) * 2f * aspect * MathF.Tan(_camera.FieldOfView * MathF.PI / 360f));
        _from = (_camera.Transform.Position, _camera.Transform.Rotation);
        _to = (marker.Transform.Position, Quaternion.CreateFromAxisAngle(Vector3.UnitY, aside) * marker.Transform.Rotation);
        _flown = 0f;
    }

    protected override void OnStart()
    {
        _camera = World.Find("StartSceneCamera")?.Get<Camera>();
        _markers = World.Find("CameraMarkers");
        _camera = _markers is null ? null : _camera;
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_camera is null || _flown >= FlightTime)
        {
            return;
        }

        _flown = MathF.Min(FlightTime, _flown + seconds);
        float t = _flown / FlightTime;
        t = t * t * (3f - (2f * t));
        _camera.Transform.SetPositionAndRotation(Vector3.Lerp(_from.At, _to.At, t), Quaternion.Slerp(_from.Turn, _to.Turn, t));
    }
}
