/*
 * Turns a camera around a point on the building ground, with the wheel, pointer, keys or pad. The
 * state is that point, two angles and a distance; OnFrame changes them from the input, and Follow
 * then works out the position and rotation anew from them. Ground has to be set before the first
 * frame or call of Move, since Move asks it how far the point may go.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

public sealed class EyeAbove : Component
{
    private const float TurnDegreesPerPoint = 0.3f, TurnDegreesPerSecond = 90f, ZoomNotchesPerSecond = 6f;

    private const float LeastDistanceMetres = 3f, MostDistanceMetres = 70f;

    private const float StartPitchDegrees = 22f, StartDistanceMetres = 12.4f;

    private float _yawDegrees, _pitchDegrees = StartPitchDegrees, _distance = StartDistanceMetres;

    public Camera Camera { get; private set; } = null!;

    public BuildingGround Ground { get; set; } = null!;

    public Vector3 Middle { get; private set; }

    public void LookAt(Vector3 middle, float around) => (Middle, _yawDegrees, _pitchDegrees, _distance) = (middle, around, StartPitchDegrees, StartDistanceMetres);

    protected override void OnWake()
    {
        // The new camera gets an order one above the highest among cameras without a target; if
        // there are none, it gets 1.
        int order = World.All<Camera>().Where(static c => c.Target is null).Select(static c => c.Order).DefaultIfEmpty(0).Max();
        Camera = Object.Add<Camera>(c => (c.Order, c.FieldOfView) = (order + 1, 46f));
        Follow();
    }

    protected override void OnFrame(float seconds)
    {
        var input = World.Input;
        if (!input.IsPointerTaken)
        {
            float nearer = input.Wheel + ((Held(Key.PadRightTrigger) - Held(Key.PadLeftTrigger)) * ZoomNotchesPerSecond * seconds);
            // Zooming multiplies, so a notch feels the same near and far: from 12.4 m one notch
            // nearer gives about 10.9 m, one notch back about 14.1 m.
            _distance = Math.Clamp(_distance * MathF.Pow(0.88f, nearer), LeastDistanceMetres, MostDistanceMetres);
            Turn(input.Axis("Look.X") * TurnDegreesPerSecond * seconds, -input.Axis("Look.Y") * TurnDegreesPerSecond * seconds);
            if (input.IsDown("TurnView"))
            {
                // Pointer movement is already the way since the last frame, so unlike the axes it
                // isn't multiplied by seconds.
                Turn(input.PointerMoved.X * TurnDegreesPerPoint, input.PointerMoved.Y * TurnDegreesPerPoint);
            }
        }

        var wish = new Vector3(input.Axis("Horizontal"), Held("Jump") - Held("Crawl"), input.Axis("Vertical")) * seconds;
        wish += input.IsDown(PointerButton.Middle) ? new Vector3(-input.PointerMoved.X, 0f, input.PointerMoved.Y) * 0.0016f : Vector3.Zero;
        // Scaled by the distance, so that moving crosses the view equally fast at each zoom. Only
        // the yaw turns the wish, which keeps forward level however steeply the camera looks down.
        Move(Vector3.Transform(wish * _distance, Angles.ToRotation(0f, _yawDegrees, 0f)));
        Follow();
    }

    private float Held(string action) => World.Input.IsDown(action) ? 1f : 0f;

    private float Held(Key key) => World.Input.IsDown(key) ? 1f : 0f;

    /// <summary>
    /// Stays short of 90 degrees, as a look straight down has no heading.
    /// </summary>
    private void Turn(float around, float up) => (_yawDegrees, _pitchDegrees) = (_yawDegrees + around, Math.Clamp(_pitchDegrees + up, 8f, 88f));

    public void Move(Vector3 by) => Middle = Ground.Transform.Position + Ground.AllowedPlaceNear(Middle + by - Ground.Transform.Position);

    private void Follow()
    {
        var turn = Angles.ToRotation(_pitchDegrees, _yawDegrees, 0f);
        var at = Middle - (Vector3.Transform(Vector3.UnitZ, turn) * _distance);
        Transform.SetPositionAndRotation(at, Angles.Look(Middle - at));
    }
}
