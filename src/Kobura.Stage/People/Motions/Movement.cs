/*
 * Turns the written form of a movement into a clip that an animator can play. ToClip gathers the
 * curves from rows, mirrored half and gait, then poses a temporary rig at even moments and copies
 * the pelvis's place and the bones' rotations into the clip. For each pose the rig asks DialValue,
 * which takes the curve's value a little late and adds breathing and shifting of weight. Face
 * values, events and the speed over the ground are added at the end.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>One movement of people as it is written down: rows of poses (see <see cref="MovementCurves"/>), a gait, or both.</summary>
internal sealed record Movement(string Name, float LengthSeconds, string Rows = "")
{
    private const float PosesPerSecond = 24f;
    private const float LongMovementPosesPerSecond = 14f;
    private const float GaitPosesPerSecond = 40f;
    private const string Step = "DoFootStepsSound";

    public bool Loops { get; init; }

    /// <summary>
    /// LengthSeconds and Rows then describe just the first half, and the clip lasts twice as long.
    /// </summary>
    public bool HasMirroredHalf { get; init; }

    public Gait? Gait { get; init; }

    /// <summary>Only for movements without a gait.</summary>
    public float TravelMetresPerSecond { get; init; }

    public float Breath { get; init; } = 1f;

    public float WeightShift { get; init; }

    /// <summary>For forearms and head; hands lag more.</summary>
    public float LagSeconds { get; init; } = 0.05f;

    /// <summary>A gait adds its steps by itself.</summary>
    public IReadOnlyList<ClipEvent> Events { get; init; } = [];

    public Clip ToClip()
    {
        float length = HasMirroredHalf ? LengthSeconds * 2f : LengthSeconds;
        var curves = new MovementCurves();
        curves.Read(Rows);
        if (HasMirroredHalf)
        {
            curves.AddMirrored(LengthSeconds);
        }

        // The order matters: a gait sets only the dials that are still free when it begins, so
        // rows and their mirrored half win over it.
        Gait?.AddTo(curves, length);

        curves.MakeCurves(length, Loops);
        var clip = new Clip(Name, Loops) { Length = length };
        using var rig = new PersonRig();
        var ground = new GroundMeter();
        float rate = Gait is not null ? GaitPosesPerSecond : length >= 3f ? LongMovementPosesPerSecond : PosesPerSecond;
        // Poses are taken at both ends, hence one more than the number of steps: a gait of one
        // second has 40 steps and 41 poses.
        int moments = Math.Max(2, (int)MathF.Ceiling(length * rate));
        var poses = new Quaternion[moments + 1, rig.Skeleton.Bones.Count];
        for (int i = 0; i <= moments; i++)
        {
            float time = length * i / moments;
            rig.Pose((dial, side) => DialValue(curves, dial, side, time, length), curves.HandsLed(time), curves.FeetLed(time));
            // The pelvis is the one bone whose place is stored; the others get rotations alone.
            clip.Move("PelvisRoot", time, rig.Skeleton["PelvisRoot"]!.LocalPosition);
            ground.Add(rig, time);
            for (int b = 0; b < rig.Skeleton.Bones.Count; b++)
            {
                poses[i, b] = rig.Skeleton.Bones[b].LocalRotation;
            }
        }

        AddRotations(clip, rig.Skeleton, poses, moments);
        foreach (var (name, keys) in curves.Face)
        {
            foreach (var (time, value) in keys)
            {
                clip.Value(name, time, value.X);
            }
        }

        // The gait brings one foot down at the start of the round and the other at its half, so
        // the sounds fall there.
        foreach (var e in Gait is null ? Events : [.. Events, new(0f, Step, ""), new(length / 2f, Step, "")])
        {
            clip.Mark(e.Time, e.Name, e.Argument);
        }

        // With a gait the speed is measured from the posed feet, because bending and rolling
        // change what the gait's own numbers would give.
        clip.GroundVelocity = Gait is null ? new Vector3(0f, 0f, TravelMetresPerSecond) : ground.Velocity;
        clip.Pack();
        return clip;
    }

    private static void AddRotations(Clip clip, Skeleton skeleton, Quaternion[,] poses, int moments)
    {
        for (int b = 0; b < skeleton.Bones.Count; b++)
        {
            // Bones that the rig leaves alone get no keys in the clip.
            if (poses[0, b] == PersonRig.Unposed)
            {
                continue;
            }

            bool still = true;
            for (int i = 1; i <= moments && still; i++)
            {
                // A quaternion and its negative are the same rotation, so the sign of the dot
                // product is ignored. Comparing with the first pose, not the previous one, also
                // catches a slow drift.
                still = MathF.Abs(Quaternion.Dot(poses[0, b], poses[i, b])) > 0.9999999f;
            }

            // A bone that keeps still needs a single key, at time 0.
            for (int i = 0; i <= (still ? 0 : moments); i++)
            {
                clip.Rotate(skeleton.Bones[b].Name, clip.Length * i / moments, poses[i, b]);
            }
        }
    }

    private Vector3 DialValue(MovementCurves curves, Dial dial, int side, float time, float length)
    {
        // The hand dials are matched as a range, so Fist to Thumb must stay together in the enum.
        // By default hands lag 0.09 seconds.
        float late = dial switch { Dial.Elbow or Dial.Head => LagSeconds, Dial.Wrist or Dial.Palm or (>= Dial.Fist and <= Dial.Thumb) => LagSeconds * 1.8f, _ => 0f };
        var value = curves.At(dial, side, Delayed(time, late, length)) + Shifted(dial, time / length, length);
        if (Breath == 0f || dial is not (Dial.Chest or Dial.Shoulder or Dial.Head))
        {
            return value;
        }

        // A breath takes about three seconds. A loop needs a whole number of them to close without
        // a jump: 4 seconds hold one breath and 5 seconds two.
        float breaths = Loops ? MathF.Max(1f, MathF.Round(length / 3f)) : length / 3f;
        float air = Breath * MathF.Sin((time / length * breaths * MathF.Tau) - (dial == Dial.Chest ? 0f : 0.5f));
        return value + (dial switch
        {
            Dial.Chest => new Vector3(-1.3f * air, 0f, 0f),
            Dial.Shoulder => new Vector3(2.2f * air, 0f, 0f),
            _ => new Vector3(0.8f * air, 0f, 0f),
        });
    }

    private Vector3 Shifted(Dial dial, float round, float length)
    {
        if (WeightShift == 0f || dial is not (Dial.Body or Dial.Hips or Dial.Chest or Dial.Head))
        {
            return Vector3.Zero;
        }

        // Short movements shift less: one of 2 seconds gets 0.4 of the full amount.
        float much = WeightShift * MathF.Min(1f, length / 5f);
        float late = dial switch { Dial.Chest => 0.25f, Dial.Head => 0.4f, _ => 0f } / length;
        // Tanh flattens the wave's peaks, so the weight rests on one leg for a while and then
        // changes over quickly.
        float over = much * MathF.Tanh(2.2f * MathF.Sin((round - late) * MathF.Tau));
        return dial switch
        {
            Dial.Body => new Vector3(2.4f * over, -0.4f * MathF.Abs(over), 0f),
            Dial.Hips => new Vector3(0f, 2f * over, 3.6f * over),
            Dial.Chest => new Vector3(0f, -1.5f * over, -4.4f * over),
            _ => new Vector3(0f, 1.5f * over, 1.4f * over),
        };
    }

    private float Delayed(float time, float late, float length)
    {
        if (Loops)
        {
            // Wraps round to the end of the loop: in a loop of one second, 0.03 with a lag of 0.09
            // reads the curve at 0.94.
            return time < late ? time - late + length : time - late;
        }

        // A movement that ends must be complete at its end.
        float left = (length - time) / 0.2f;
        // The lag fades over the last 0.2 seconds. With a length of 2 and a lag of 0.09, time 1.9
        // reads 1.855 and time 2 reads 2.
        return MathF.Max(0f, time - (late * Math.Clamp(left, 0f, 1f)));
    }
}
