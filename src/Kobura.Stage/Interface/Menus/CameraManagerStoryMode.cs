/*
 * Glides the start scene's camera from one marker object to another, and lets the player zoom and
 * shift it around the marker in use. Show finds the component by its name and starts a flight by
 * storing the start and end pose; OnLateFrame then blends the two until the flight time is used
 * up. Zoom and Move work from the marker that View names, and Move waits until a flight has ended.
 * OnStart leaves the camera null if the camera or the markers are missing, which flights, zoom and
 * moves check first.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Stage.Interface;

/// <summary>Flies the start scene's camera between named markers, such as "DEFAULT" or "FACE".</summary>
public sealed class CameraManagerStoryMode : Component
{
    private const float FlightSeconds = 0.9f, MostZoom = 3f;

    private const string DefaultView = "DEFAULT";

    private const float MostMetresAsideOrUp = 0.6f, MostMetresDown = 0.2f;

    private const string HandsView = "HANDS", ShowHandsState = "show-hands";

    private static readonly string[] HeadViews = ["FACE", "HEAD", "EYES", HandsView];

    private const float AverageHeadHeightMetres = 1f;

    private Camera? _camera;
    private SceneObject? _markers;
    private (Vector3 At, Quaternion Turn) _from, _to;
    /// <summary>
    /// Starts at its end value, so that no flight runs before the first view is chosen.
    /// </summary>
    private float _flownSeconds = FlightSeconds;
    private float _targetShare = 0.5f;

    /// <summary>
    /// Shift from the marker's place, not from the last position, so that the limits hold over many
    /// small moves. Each new flight resets it.
    /// </summary>
    private Vector3 _movedMetres;

    /// <summary>
    /// The camera's field of view at the start. Zooming narrows it to a third of this at most, and
    /// a new view restores it.
    /// </summary>
    private float _widestDegrees;

    public bool IsLocked { get; set; }

    public string View { get; private set; } = DefaultView;

    /// <param name="middle">The target's place as a share of the window's width.</param>
    public static void Show(World world, string view, float middle = 0.5f) =>
        world.Find("CameraManagerStoryMode")?.Get<CameraManagerStoryMode>()?.switchTransformEndpostion(view, middle);

    /// <summary>
    /// Height of the head above the avatar's origin, less the average: a head at 1.25 m gives 0.25.
    /// Without an avatar or a head bone it is 0, so that the markers stay where they are.
    /// </summary>
    public static float HeadMetresAboveAverage(World world) => world.First<TurnsToCamera>()?.Object is { } avatar && avatar.Get<Skeleton>()?["Head"] is { } head
        ? head.Position.Y - avatar.Transform.Position.Y - AverageHeadHeightMetres : 0f;

    public void switchTransformEndpostion(string view, float middle = 0.5f)
    {
        // A command instead of a marker's name. It comes before the test of the lock, since the
        // same call must also unlock.
        if (view == "LOCK_CAM")
        {
            IsLocked = !IsLocked;
            return;
        }

        // An unknown view falls back to the default marker, and View then takes that marker's
        // name.
        if (IsLocked || _camera is null || (_markers!.Find(view) ?? _markers.Find(DefaultView)) is not { } marker)
        {
            return;
        }

        (View, _targetShare, _camera.FieldOfView) = (marker.Name, middle, _widestDegrees);
        _from = (_camera.Transform.Position, _camera.Transform.Rotation);
        _movedMetres = default;
        // TurnTo reads the field of view, so the zoom must be reset before this step.
        _to = (PlaceOf(marker), TurnTo(marker));
        _flownSeconds = 0f;
        // Plays an animation only if the body's state doesn't fit the view. Going from one view
        // without hands to another thus doesn't restart the movement.
        if (World.First<TurnsToCamera>()?.Object.Get<Animator>() is { } body && View == HandsView != (body.StateName() == ShowHandsState))
        {
            body.Play(View == HandsView ? ShowHandsState : PersonController.MovingState, blend: 0.4f);
        }
    }

    public void Zoom(float steps)
    {
        if (_camera is not null && !IsLocked && _markers!.Find(View) is { } marker)
        {
            // Each step multiplies the angle by 0.88: two steps from 50 degrees give 38.7, and the
            // limit is 16.7. Negative steps widen it again.
            _camera.FieldOfView = Math.Clamp(_camera.FieldOfView * MathF.Pow(0.88f, steps), _widestDegrees / MostZoom, _widestDegrees);
            // The turn depends on the field of view. Setting both ends makes a running flight take
            // the new turn at once, while its position goes on gliding.
            _from.Turn = _to.Turn = TurnTo(marker);
            if (_flownSeconds >= FlightSeconds)
            {
                _camera.Transform.Rotation = _to.Turn;
            }
        }
    }

    /// <summary>
    /// Moves the camera up, down and sideways, so that the view follows the pointer. A camera above the avatar's hips can't be moved below them.
    /// </summary>
    public void Move(Vector2 by)
    {
        // A flight sets the position in each frame and would overwrite a move, so moves are
        // ignored until it ends.
        if (IsLocked || _camera is null || _flownSeconds < FlightSeconds || by == default || _markers!.Find(View) is not { } marker
            || World.First<TurnsToCamera>()?.Object.Get<Skeleton>()?["Hips"] is not { } hips)
        {
            return;
        }

        var eye = _camera.Transform;
        // Metres at the hips' distance that match one unit of the interface. At 3 m, 60 degrees
        // and a height of 1080 units, the view is 3.46 m high, so a unit is about 0.0032 m.
        float perUnit = 2f * Vector3.Distance(eye.Position, hips.Position) * MathF.Tan(_camera.FieldOfView * MathF.PI / 360f) / World.Interface.Size.Y;
        var right = Vector3.Normalize(eye.Right with { Y = 0f });
        float aside = Math.Clamp(Vector3.Dot(_movedMetres, right) - (by.X * perUnit), -MostMetresAsideOrUp, MostMetresAsideOrUp);
        // With the marker 0.1 m above the hips, the camera can go down 0.1 m instead of 0.2. A
        // marker below the hips allows no way down.
        float lowest = MathF.Max(-MostMetresDown, MathF.Min(0f, hips.Position.Y - PlaceOf(marker).Y));
        _movedMetres = (right * aside) + (Vector3.UnitY * Math.Clamp(_movedMetres.Y + (by.Y * perUnit), lowest, MostMetresAsideOrUp));
        eye.Position = PlaceOf(marker) + _movedMetres;
    }

    private Quaternion TurnTo(SceneObject marker)
    {
        float aspect = World.Interface.Size.X / World.Interface.Size.Y;
        // Turns the camera so that the target appears at its share of the width; 0.5 needs no
        // turn. A share of 0.35 at an aspect of 1.78 and 60 degrees gives about 17 degrees.
        float aside = MathF.Atan((0.5f - _targetShare) * 2f * aspect * MathF.Tan(_camera!.FieldOfView * MathF.PI / 360f));
        return Quaternion.CreateFromAxisAngle(Vector3.UnitY, aside) * marker.Transform.Rotation;
    }

    private static Vector3 PlaceOf(SceneObject marker) =>
        marker.Transform.Position + new Vector3(0f, HeadViews.Contains(marker.Name) ? HeadMetresAboveAverage(marker.World) : 0f, 0f);

    protected override void OnStart()
    {
        _camera = World.Find("StartSceneCamera")?.Get<Camera>();
        _markers = World.Find("CameraMarkers");
        // Without markers the camera is dropped too, so that one null check covers both.
        _camera = _markers is null ? null : _camera;
        _widestDegrees = _camera?.FieldOfView ?? 0f;
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_camera is null)
        {
            return;
        }

        if (_flownSeconds >= FlightSeconds)
        {
            if (World.Input.IsDown(PointerButton.Right))
            {
                Move(World.Input.PointerMoved);
            }

            return;
        }

        _flownSeconds = MathF.Min(FlightSeconds, _flownSeconds + seconds);
        float t = _flownSeconds / FlightSeconds;
        // Eases the flight in and out: a quarter of the time covers only about 16% of the way.
        t = t * t * (3f - (2f * t));
        _camera.Transform.SetPositionAndRotation(Vector3.Lerp(_from.At, _to.At, t), Quaternion.Slerp(_from.Turn, _to.Turn, t));
    }
}
