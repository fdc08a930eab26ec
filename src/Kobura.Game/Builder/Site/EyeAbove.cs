using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>A camera that looks down on the ground. The player moves it and zooms.</summary>
public sealed class EyeAbove : Component
{
    private const float DegreesAPoint = 0.3f, DegreesASecond = 90f, NotchesASecond = 6f;

    private const float Nearest = 3f, Farthest = 70f;

    private const float UsualAbove = 22f, UsualDistance = 12.4f;

    private float _around, _above = UsualAbove, _distance = UsualDistance;

    public Camera Camera { get; private set; } = null!;

    public BuildingGround Ground { get; set; } = null!;

    public Vector3 Middle { get; private set; }

    public void LookAt(Vector3 middle, float around) => (Middle, _around, _above, _distance) = (middle, around, UsualAbove, UsualDistance);

    protected override void OnWake()
    {
        int order = World.All<Camera>().Where(static c => c.Target is null).Select(static c => c.Order).DefaultIfEmpty(0).Max();
        Camera = Object.Add<Camera>(c => (c.Order, c.FieldOfView) = (order + 1, 46f));
        Follow();
    }

    protected override void OnFrame(float seconds)
    {
        var input = World.Input;
        if (!input.IsPointerTaken)
        {
            float nearer = input.Wheel + ((Held(Key.PadRightTrigger) - Held(Key.PadLeftTrigger)) * NotchesASecond * seconds);
            _distance = Math.Clamp(_distance * MathF.Pow(0.88f, nearer), Nearest, Farthest);
            Turn(input.Axis("Look.X") * DegreesASecond * seconds, -input.Axis("Look.Y") * DegreesASecond * seconds);
            if (input.IsDown("TurnView"))
            {
                Turn(input.PointerMoved.X * DegreesAPoint, input.PointerMoved.Y * DegreesAPoint);
            }
        }

        var wish = new Vector3(input.Axis("Horizontal"), Held("Jump") - Held("Crawl"), input.Axis("Vertical")) * seconds;
        wish += input.IsDown(PointerButton.Middle) ? new Vector3(-input.PointerMoved.X, 0f, input.PointerMoved.Y) * 0.0016f : Vector3.Zero;
        Move(Vector3.Transform(wish * _distance, Angles.ToRotation(0f, _around, 0f)));
        Follow();
    }

    private float Held(string action) => World.Input.IsDown(action) ? 1f : 0f;

    private float Held(Key key) => World.Input.IsDown(key) ? 1f : 0f;

    private void Turn(float around, float up) => (_around, _above) = (_around + around, Math.Clamp(_above + up, 8f, 88f));

    public void Move(Vector3 by) => Middle = Ground.Transform.Position + Ground.Inside(Middle + by - Ground.Transform.Position);

    private void Follow()
    {
        var turn = Angles.ToRotation(_above, _around, 0f);
        var at = Middle - (Vector3.Transform(Vector3.UnitZ, turn) * _distance);
        Transform.SetPositionAndRotation(at, Angles.Look(Middle - at));
    }
}
