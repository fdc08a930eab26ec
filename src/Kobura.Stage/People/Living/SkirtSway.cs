using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

public sealed class SkirtSway : Component
{
    // Angle between skirt and lifted leg, as a share of the leg's own angle.
    private const float FlareShare = 0.2f;

    private const float HemWidthLossShare = 0.38f;
    private const float HemFlareLossShare = 0.85f;

    private const float FreeThighRadians = 0.22f;

    private const float MostFoldRadians = 1.5f;

    private const float GatheringShare = 0.3f;

    private const float FallPerSecond = 13f;

    private const float DragRadiansPerMetre = 0.7f;

    private const float MostSwingRadians = 0.13f;

    // Radians that the hem rises for each radian a second of turning.
    private const float FlarePerTurnSpeed = 0.02f;

    private static readonly Spring Hem = new(Pull: 85f, Damping: 6f);

    private readonly Inertia _inertia = new();

    private readonly float[] _frontRadians = new float[2];
    private readonly float[] _backRadians = new float[2];

    // X points forward and Y to the right.
    private Vector2 _swingRadians;
    private Vector2 _swingSpeed;
    private float _turnFlareRadians;

    private readonly Side[] _sides = new Side[2];

    /// <summary>1 if the person is upright, 0 if lying.</summary>
    private float Upright => Vector3.Dot(_sides[0].Leg.Parent!.Up, Transform.Up);

    protected override void OnWake()
    {
        var bones = Object.Get<Skeleton>()!;
        for (int i = 0; i < 2; i++)
        {
            string side = i == 0 ? "Right" : "Left";
            _sides[i] = new(bones[side + "UpLeg"]!, bones[side + "Leg"]!, bones[side + "SkirtFront"]!, bones[side + "SkirtBack"]!, bones[side + "SkirtHem"]!);
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        if (seconds > 0f)
        {
            LagBehind(seconds);
        }

        var (right, left) = (ThighRadians(_sides[0].Leg), ThighRadians(_sides[1].Leg));
        float held = MathF.Exp(-seconds * FallPerSecond);
        float closed = ClosedShare(MathF.Min(right.X, left.X));
        Hang(0, right, left, held, closed);
        Hang(1, left, right, held, closed);
    }

    /// <summary>The hem closes round legs that aren't below the body, so that no view leads into the skirt.</summary>
    private float ClosedShare(float lifted) => MathF.Max(BodyBones.Ramp(0.92f, 0.65f, Upright), BodyBones.Ramp(0.45f, 0.95f, lifted));

    private void LagBehind(float seconds)
    {
        var (gained, turned) = _inertia.Measure(Transform, seconds);
        _swingSpeed -= new Vector2(gained.Z, gained.X) * DragRadiansPerMetre;
        Hem.Swing(ref _swingRadians, ref _swingSpeed, seconds);
        _swingRadians = Vector2.Clamp(_swingRadians, new Vector2(-MostSwingRadians), new Vector2(MostSwingRadians));
        float spin = MathF.Min(MostSwingRadians, 2f * MathF.Abs(turned.Y) / seconds * FlarePerTurnSpeed);
        _turnFlareRadians += (spin - _turnFlareRadians) * (1f - MathF.Exp(-seconds * 7f));
    }

    /// <summary>X points forward and Y to the right.</summary>
    private static Vector2 ThighRadians(Transform leg)
    {
        var way = Vector3.Transform(-Vector3.UnitY, leg.LocalRotation);

        // The added part is for thighs that are lifted above a right angle.
        return new Vector2(MathF.Atan2(way.Z, MathF.Max(0.05f, -way.Y)) + (way.Z * MathF.Max(0f, way.Y)), MathF.Asin(Math.Clamp(way.X, -1f, 1f)));
    }

    /// <param name="held">Share of the gap between cloth and a sinking leg that remains after this frame.</param>
    private void Hang(int i, Vector2 own, Vector2 other, float held, float closed)
    {
        float flare = FlareShare * (1f - (closed * HemFlareLossShare));
        // Cloth spans both legs, so a lifted leg takes a part of the other side along. A person who lifts both legs sits on the back of the skirt.
        float front = LiftRadians(MathF.Max(own.X, other.X * 0.6f)) * (1f - flare);
        float seat = LiftRadians(MathF.Min(own.X, other.X)) * (1f + flare);
        float back = -LiftRadians(-MathF.Min(own.X, other.X * 0.6f));
        _frontRadians[i] = MathF.Max(front, front + ((_frontRadians[i] - front) * held));
        _backRadians[i] = MathF.Min(back, back + ((_backRadians[i] - back) * held));

        float free = MathF.Max(0f, 1f - (seat * 3f));
        _sides[i].Front.LocalRotation = Turn(_frontRadians[i] + ((MathF.Max(0f, _swingRadians.X) + _turnFlareRadians) * free), own.Y + (_swingRadians.Y * free));
        _sides[i].Back.LocalRotation = Turn(seat + _backRadians[i] + ((MathF.Min(0f, _swingRadians.X) - _turnFlareRadians) * free), (own.Y * 0.7f) + (_swingRadians.Y * free));
        float wide = 1f - (closed * HemWidthLossShare);
        float fold = FoldShare(_sides[i].Shin, _frontRadians[i]);
        _sides[i].Front.LocalScale = new Vector3(wide, 1f, wide);
        _sides[i].Back.LocalScale = new Vector3(wide, 1f - (MathF.Min(fold, seat) * GatheringShare), wide);

        // The cloth above is narrowed, which would also shorten a folded hem.
        _sides[i].Hem.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, fold * MostFoldRadians);
        _sides[i].Hem.LocalScale = new Vector3(1f, float.Lerp(1f, 1f / wide, fold), float.Lerp(1f, wide, fold));
    }

    private float FoldShare(Transform shin, float risen)
    {
        float bent = MathF.Acos(Math.Clamp(Vector3.Transform(Vector3.UnitY, shin.LocalRotation).Y, -1f, 1f));
        return MathF.Min(1f, MathF.Min(bent, risen) / MostFoldRadians) * BodyBones.Ramp(0.3f, 0.65f, Upright);
    }

    private static float LiftRadians(float swing) => MathF.Max(0f, swing - FreeThighRadians) * (MathF.PI / 2f / ((MathF.PI / 2f) - FreeThighRadians));

    private static Quaternion Turn(float forward, float aside) =>
        Quaternion.CreateFromAxisAngle(Vector3.UnitX, -forward) * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, aside);

    private readonly record struct Side(Transform Leg, Transform Shin, Transform Front, Transform Back, Transform Hem);
}
