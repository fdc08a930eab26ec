using System.Numerics;

namespace Kobura.Stage.People;

/// <summary>
/// A way of walking or running: one round of two steps in a few numbers. Lengths are centimetres, turns degrees, and speeds metres a second.
/// </summary>
internal sealed record Gait
{
    private const int PosesPerRound = 24;

    /// <summary>Forward; less than 0 walks backwards.</summary>
    public required float Speed { get; init; }

    public float RightSpeed { get; init; }

    /// <summary>The part of a round that each foot is on the ground; below a half there are moments in the air.</summary>
    public float GroundShare { get; init; } = 0.6f;

    public float FootLift { get; init; } = 5f;

    public float ToeUp { get; init; } = 16f;

    public float HeelUp { get; init; } = 38f;

    public float Sink { get; init; } = 1.5f;

    /// <summary>Rise of the pelvis over the standing leg; less than 0 for a run.</summary>
    public float Bob { get; init; } = 0.9f;

    public float Sway { get; init; } = 1.2f;

    public float HipTurn { get; init; } = 7f;

    public float HipDrop { get; init; } = 3f;

    public float LeanForward { get; init; } = 3f;

    public float ArmSwing { get; init; } = 26f;

    public float ArmOut { get; init; } = 12f;

    public float Elbow { get; init; } = 22f;

    /// <summary>How far outside their standing places the feet come down; less than 0 brings them towards one line.</summary>
    public float Width { get; init; } = -1.5f;

    public float FeetAhead { get; init; } = -2f;

    public void AddTo(MovementCurves to, float length)
    {
        var curves = new FreeDials(to);
        for (int i = 0; i < PosesPerRound; i++)
        {
            float phase = (float)i / PosesPerRound;
            float time = phase * length;
            AddBody(curves, time, phase);
            for (int side = 0; side < 2; side++)
            {
                AddLeg(curves, side, time, (phase + (side * 0.5f)) % 1f, length);
                float swing = Wave(phase + (side * 0.5f), 0.02f) * MathF.Sign(Speed + 0.001f);
                curves.Set(Dial.Arm, side, time, new Vector3((-ArmSwing * swing) + 2f, ArmOut, 10f));
                curves.Set(Dial.Elbow, side, time, new Vector3(Elbow * (1f - (0.45f * swing)), 0f, 0f));
                curves.Set(Dial.Fist, side, time, new Vector3(GroundShare < 0.5f ? 0.9f : 0.45f, 0f, 0f));
            }
        }
    }

    /// <summary>1 at the given delay after the right foot comes down, and -1 half a round later.</summary>
    private static float Wave(float phase, float delay) => MathF.Cos((phase - delay) * MathF.Tau);

    private void AddBody(FreeDials curves, float time, float phase)
    {
        float middle = GroundShare / 2f;
        float over = Wave(phase, middle);
        float forward = Wave(phase, 0f) * MathF.Sign(Speed + 0.001f);
        float bob = Bob * MathF.Cos((phase - middle) * 2f * MathF.Tau);
        curves.Set(Dial.Body, 0, time, new Vector3(Sway * over, bob - Sink, 0f));
        curves.Set(Dial.Hips, 0, time, new Vector3(LeanForward * 0.4f, -HipTurn * forward, HipDrop * over));
        curves.Set(Dial.Chest, 0, time, new Vector3(
            (LeanForward * 0.6f) + (0.8f * MathF.Cos((phase - middle - 0.08f) * 2f * MathF.Tau)),
            HipTurn * 1.9f * Wave(phase, 0.03f) * MathF.Sign(Speed + 0.001f), -HipDrop * 1.2f * Wave(phase, middle + 0.04f)));
        curves.Set(Dial.Head, 0, time, new Vector3(
            (-LeanForward * 0.7f) + (1.4f * MathF.Cos((phase - middle - 0.16f) * 2f * MathF.Tau)),
            -HipTurn * 0.9f * Wave(phase, 0.05f) * MathF.Sign(Speed + 0.001f), HipDrop * 0.3f * Wave(phase, middle + 0.1f)));
    }

    private void AddLeg(FreeDials curves, int side, float time, float phase, float length)
    {
        // Both feet step to the same side of the world, while "outwards" differs between them.
        float outwards = side == 0 ? RightSpeed : -RightSpeed;
        var travel = new Vector3(outwards, 0f, Speed) * (GroundShare * length * 100f);
        var center = new Vector3(Width, 0f, FeetAhead * MathF.Sign(Speed));
        float back = Speed < 0f ? -1f : 1f;
        if (phase < GroundShare)
        {
            float s = phase / GroundShare;
            float heel = s < 0.16f ? -ToeUp * (1f - Ease(s / 0.16f)) : s > 0.52f ? HeelUp * MathF.Pow((s - 0.52f) / 0.48f, 1.6f) : 0f;
            curves.Set(Dial.Foot, side, time, center + (travel * (0.5f - s)));
            curves.Set(Dial.Heel, side, time, new Vector3(back < 0f ? MathF.Max(0f, HeelUp * 0.6f * (1f - (s * 4f))) : heel, 0f, 0f));
            return;
        }

        // The foot takes off and lands at the speed at which the ground passes, so that it doesn't slide.
        float u = (phase - GroundShare) / (1f - GroundShare);
        float slope = (1f - GroundShare) / GroundShare;
        float at = -0.5f + Ease(u) - (slope * u * (1f - u) * (1f - (2f * u)));
        float roll = u < 0.35f ? HeelUp + (HeelUp * 0.25f * MathF.Sin(u / 0.35f * MathF.PI))
            : (HeelUp * (1f - Ease((u - 0.35f) / 0.55f))) - (ToeUp * Ease((u - 0.5f) / 0.5f));
        float lift = FootLift * MathF.Sin(MathF.PI * MathF.Pow(u, 0.8f));
        curves.Set(Dial.Foot, side, time, center + (travel * at) + new Vector3(0f, lift, 0f));
        curves.Set(Dial.Heel, side, time, new Vector3(back < 0f ? HeelUp * 0.6f * Ease(u) : roll, 0f, 0f));
    }

    private static float Ease(float t)
    {
        t = Math.Clamp(t, 0f, 1f);
        return t * t * (3f - (2f * t));
    }

    /// <summary>Remembers which dials were free before the gait began to set them.</summary>
    private sealed class FreeDials(MovementCurves curves)
    {
        private readonly bool[,] _free = Free(curves);

        public void Set(Dial dial, int side, float time, Vector3 value)
        {
            if (_free[(int)dial, side])
            {
                curves.Set(dial, side, time, value);
            }
        }

        private static bool[,] Free(MovementCurves curves)
        {
            bool[,] free = new bool[Dials.Count, 2];
            for (int d = 0; d < Dials.Count; d++)
            {
                (free[d, 0], free[d, 1]) = (curves.IsFree((Dial)d, 0), curves.IsFree((Dial)d, 1));
            }

            return free;
        }
    }
}
