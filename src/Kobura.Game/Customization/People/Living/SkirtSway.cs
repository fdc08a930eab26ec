using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>
/// Lets skirts and coats hang as cloth does: they rise with a lifted thigh in front, follow one that swings
/// back behind, and stay close to the legs when the person sits or crouches.
/// </summary>
public sealed class SkirtSway : Component
{
    // How much of a right angle a skirt stands off the leg.
    private const float Flare = 0.2f;

    // Radians that a thigh swings before it touches the cloth.
    private const float Room = 0.22f;

    private readonly (Transform Leg, Transform Front, Transform Back)[] _sides = new (Transform, Transform, Transform)[2];

    protected override void OnWake()
    {
        var bones = Object.Get<Skeleton>()!;
        for (int i = 0; i < 2; i++)
        {
            string side = i == 0 ? "Right" : "Left";
            _sides[i] = (bones[side + "UpLeg"]!, bones[side + "SkirtFront"]!, bones[side + "SkirtBack"]!);
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        var (right, left) = (Swing(_sides[0].Leg), Swing(_sides[1].Leg));
        Hang(_sides[0], right, left);
        Hang(_sides[1], left, right);
    }

    /// <summary>How far a thigh points forward and to the right, in radians.</summary>
    private static Vector2 Swing(Transform leg)
    {
        var way = Vector3.Transform(-Vector3.UnitY, leg.LocalRotation);
        return new Vector2(MathF.Atan2(way.Z, MathF.Max(0.05f, -way.Y) + MathF.Max(0f, way.Y)), MathF.Asin(Math.Clamp(way.X, -1f, 1f)));
    }

    private static void Hang((Transform Leg, Transform Front, Transform Back) side, Vector2 own, Vector2 other)
    {
        // Cloth spans both legs: the one that lifts takes a part of the other side along. Lifted cloth lies flat on the
        // thigh instead of standing off like a bell, and who lifts both legs sits on the back of it.
        float front = Beyond(MathF.Max(own.X, other.X * 0.6f)) * (1f - Flare);
        float seat = Beyond(MathF.Min(own.X, other.X)) * (1f + Flare);
        float back = -Beyond(-MathF.Min(own.X, other.X * 0.6f));
        side.Front.LocalRotation = Turn(front, own.Y);
        side.Back.LocalRotation = Turn(seat + back, own.Y * 0.7f);
    }

    /// <summary>Small steps happen inside the skirt without moving it.</summary>
    private static float Beyond(float swing) => MathF.Max(0f, swing - Room) * (MathF.PI / 2f / ((MathF.PI / 2f) - Room));

    private static Quaternion Turn(float forward, float aside) =>
        Quaternion.CreateFromAxisAngle(Vector3.UnitX, -forward) * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, aside);
}
