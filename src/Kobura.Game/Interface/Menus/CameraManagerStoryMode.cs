using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Interface;

/// <summary>
/// Flies the start scene's camera between the views that its markers name, such as "DEFAULT" or "FACE". What it looks at
/// shows in the middle of the room that the menus leave free.
/// </summary>
public sealed class CameraManagerStoryMode : Component
{
    private const float FlightTime = 0.9f, MostZoom = 3f;
    private const string Usual = "DEFAULT";

    private Camera? _camera;
    private SceneObject? _markers;
    private (Vector3 At, Quaternion Turn) _from, _to;
    private float _flown = FlightTime;
    private float _middle = 0.5f;

    // Degrees that it sees without zoom.
    private float _wide;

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

        (View, _middle, _camera.FieldOfView) = (marker.Name, middle, _wide);
        _from = (_camera.Transform.Position, _camera.Transform.Rotation);
        _to = (marker.Transform.Position, TurnTo(marker));
        _flown = 0f;
    }

    /// <summary>Brings what is in view nearer, or further away again. The lens stays where it is.</summary>
    public void Zoom(float steps)
    {
        if (_camera is not null && !IsLocked && _markers!.Find(View) is { } marker)
        {
            _camera.FieldOfView = Math.Clamp(_camera.FieldOfView * MathF.Pow(0.88f, steps), _wide / MostZoom, _wide);
            _from.Turn = _to.Turn = TurnTo(marker);
            if (_flown >= FlightTime)
            {
                _camera.Transform.Rotation = _to.Turn;
            }
        }
    }

    /// <summary>A view's own turn, and so far aside that what it looks at shows in the free middle.</summary>
    private Quaternion TurnTo(SceneObject marker)
    {
        float aspect = World.Interface.Size.X / World.Interface.Size.Y;
        float aside = MathF.Atan((0.5f - _middle) * 2f * aspect * MathF.Tan(_camera!.FieldOfView * MathF.PI / 360f));
        return Quaternion.CreateFromAxisAngle(Vector3.UnitY, aside) * marker.Transform.Rotation;
    }

    protected override void OnStart()
    {
        _camera = World.Find("StartSceneCamera")?.Get<Camera>();
        _markers = World.Find("CameraMarkers");
        _camera = _markers is null ? null : _camera;
        _wide = _camera?.FieldOfView ?? 0f;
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
