/*
 * Turns, zooms and moves a camera around a point at the workbench. Each frame, pointer input
 * changes the angles, Distance and Middle, and the camera's place is then worked out anew from
 * these. LookAt and the setters therefore show their effect in the next frame.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Handmade;

public sealed class BenchEye : Component
{
    public const int RunesToMove = 6;

    public const float UsualDegrees = 36f;

    private static readonly Vector3 LeastMiddle = new(-4f, 0.2f, -4f), MostMiddle = new(4f, 3f, 4f);

    // People aren't seen from below.
    private const float LeastHeightMetres = 0.8f;

    private const float TurnDegreesPerPoint = 0.35f;

    private float _aroundDegrees = 200f, _aboveDegrees = 12f;

    public Camera Camera { get; private set; } = null!;

    public Vector3 Middle { get; set; } = WorkbenchRoom.AboveTable;

    public float Distance { get; set; } = 1.7f;

    public bool IsFree { get; set; }

    public static bool MayMove => Runes.Total >= RunesToMove;

    public void LookAt(Vector3 middle, float distance, float around) => (Middle, Distance, _aroundDegrees, _aboveDegrees) = (middle, distance, around, 8f);

    public void Raise(float by) => Middle = Vector3.Clamp(Middle + (Vector3.UnitY * by), LeastMiddle, MostMiddle);

    protected override void OnWake() => Camera = Object.Add<Camera>(static c => (c.FieldOfView, c.NearMetres) = (UsualDegrees, 0.03f));

    protected override void OnFrame(float seconds)
    {
        var input = World.Input;
        if (!input.IsPointerTaken)
        {
            // One wheel step multiplies the distance by 0.88, from 1.7 to about 1.5, so steps get
            // finer close up.
            Distance = Math.Clamp(Distance * MathF.Pow(0.88f, input.Wheel), 0.35f, 6f);
            if (input.IsDown(PointerButton.Right))
            {
                _aroundDegrees += input.PointerMoved.X * TurnDegreesPerPoint;
                _aboveDegrees = Math.Clamp(_aboveDegrees + (input.PointerMoved.Y * TurnDegreesPerPoint), -60f, 80f);
            }

            if (IsFree && input.IsDown(PointerButton.Middle))
            {
                // Grows with the distance, so that a drag shifts the view about equally on screen
                // whether near or far.
                var moved = input.PointerMoved * Distance * 0.0012f;
                Middle = Vector3.Clamp(Middle + (Transform.Up * moved.Y) - (Transform.Right * moved.X), LeastMiddle, MostMiddle);
            }
        }

        var way = Angles.ToRotation(_aboveDegrees, _aroundDegrees, 0f);
        var at = Middle - (Vector3.Transform(Vector3.UnitZ, way) * Distance);
        // Raised before the rotation is worked out, so the camera still points at Middle from its
        // corrected place.
        at.Y = MathF.Max(LeastHeightMetres, at.Y);
        Transform.SetPositionAndRotation(at, Angles.Look(Middle - at));
    }
}
