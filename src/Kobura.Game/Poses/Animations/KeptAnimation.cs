/*
 * Holds the frames, speed and repetition of an animation and converts them to and from other
 * forms. Of samples a movement into frames, and ToClip turns frames into timed keys, which PoseAt
 * also uses to complete a frame that moves only some bones. Pack writes the record as compressed
 * JSON, thinning the frames if a size limit asks for it. Unpack reverses this for data from
 * elsewhere and returns only an animation that passes IsWhole. The first frame's duration is the
 * way back from the last frame, and the time sums and the thinning depend on that.
 */
using System.IO.Compression;
using System.Numerics;
using System.Text;
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Poses;

/// <summary>An animation in the form in which players make, save and share it. A single frame is a still pose.</summary>
public sealed record KeptAnimation
{
    public const int MostFrames = 500, LeastSpeedPercent = 1, MostSpeedPercent = 1000;

    private const int MostTextBytes = 3_000_000;

    /// <summary>Most records in a file. Each frame, its pose, the pose's position and each joint is a record.</summary>
    private const int MostRecords = 1 + (MostFrames * (KeptPose.MostJoints + 3));

    // For movements that are converted to frames. Tenths are tenths of a second.
    private const int TenthsBetweenFrames = 2, MostConvertedFrames = 60;

    public IReadOnlyList<KeyFrame> Frames { get; init; } = [];

    /// <summary>In percent.</summary>
    public int Speed { get; init; } = 100;

    public bool Repeats { get; init; } = true;

    /// <summary>
    /// The count is checked first because the next test reads the first frame. That frame must be
    /// complete, since the bones that later frames leave out start from it.
    /// </summary>
    public bool IsWhole =>
        Frames.Count is > 0 and <= MostFrames && Frames[0] is { IsPart: false } && Frames.All(static f => f is { IsWhole: true }) && Speed is >= LeastSpeedPercent and <= MostSpeedPercent;

    public static KeptAnimation Of(Clip movement)
    {
        // Movements over 12 seconds are cut. One of 1.5 seconds has a length of 15 and gives 8
        // moments, from 0 to 14. The first frame takes the remaining 1 and the others 2 each,
        // which adds up to 15 again.
        int length = Math.Clamp((int)MathF.Round(movement.Length * 10f), 2, MostConvertedFrames * TenthsBetweenFrames);
        var moments = Enumerable.Range(0, (length + TenthsBetweenFrames - 1) / TenthsBetweenFrames).Select(static i => i * TenthsBetweenFrames).ToList();
        return new KeptAnimation
        {
            Frames = [.. moments.Select(at => new KeyFrame { Pose = KeptPose.Of(movement, at / 10f), Takes = at == 0 ? length - moments[^1] : TenthsBetweenFrames })],
        };
    }

    /// <summary>At a speed of 100 percent.</summary>
    public float SecondsUntil(int frame) => Frames.Take(frame + 1).Skip(1).Sum(static f => f.Takes) / 10f;

    /// <summary>
    /// The clip fills in the bones that the frame lacks. The frame's own bones are laid over it, so
    /// they show even if the frame is skipped and thus absent from the clip.
    /// </summary>
    public KeptPose PoseAt(int frame) => Frames[frame].IsPart ? KeptPose.Of(ToClip(), SecondsUntil(frame)).With(Frames[frame].Pose) : Frames[frame].Pose;

    public Clip ToClip()
    {
        var clip = new Clip("animation", Repeats);
        // Times are summed over all frames, so skipping one leaves a longer movement between its
        // neighbours and doesn't shift the rest.
        var shown = Enumerable.Range(0, Frames.Count).Where(i => !Frames[i].IsSkipped).Select(i => (Frame: Frames[i], At: SecondsUntil(i))).ToList();
        if (shown.Count == 0)
        {
            return clip;
        }

        // Bones that the first shown frame lacks start as in the animation's first frame.
        shown[0] = (shown[0].Frame with { Pose = Frames[0].Pose.With(shown[0].Frame.Pose) }, shown[0].At);
        if (Repeats)
        {
            // The first shown pose returns as the last key to close the loop. Three frames of 5
            // tenths each give keys at 0, 0.5, 1 and 1.5 seconds.
            shown.Add((shown[0].Frame, SecondsUntil(Frames.Count - 1) + (Frames[0].Takes / 10f)));
        }

        for (int i = 0; i < shown.Count; i++)
        {
            var (frame, at) = shown[i];
            frame.Pose.AddTo(clip, at);
            if (i > 0 && frame.OtherWay != OtherWay.None)
            {
                foreach (var joint in frame.WithTwoWays)
                {
                    // Frames in between may not move this joint, so its turn begins at the latest
                    // earlier frame that does.
                    var (before, since) = shown.Take(i).Last(s => s.Frame.Pose.Has(joint));
                    GoRound(clip, joint, frame.OtherWay, (before.Pose, since), (frame.Pose, at));
                }
            }
        }

        return clip;
    }

    /// <summary>A joint with the same angle in both frames makes a full turn.</summary>
    private static void GoRound(Clip clip, BodyJoint joint, OtherWay axes, (KeptPose Pose, float At) from, (KeptPose Pose, float At) to)
    {
        // Keys at most about 60 degrees apart leave no doubt about the direction, while two keys
        // alone would be joined the short way.
        const int Steps = 6;
        var start = from.Pose.AnglesOf(joint);
        var way = Vector3.Zero;
        for (int axis = 0; axis < 3; axis++)
        {
            float straight = MathF.IEEERemainder(to.Pose.AnglesOf(joint)[axis] - start[axis], 360f);
            // From 10 to 100 degrees, the short way is 90 and the long way is -270. A difference
            // between 0 and 0.5 counts as the same angle and becomes a full turn forwards.
            way[axis] = !axes.HasFlag((OtherWay)(1 << axis)) || !joint.HasTwoWays(axis) ? straight : straight > 0.5f ? straight - 360f : straight + 360f;
        }

        for (int i = 1; i < Steps; i++)
        {
            float part = i / (float)Steps;
            clip.Rotate(joint.Bone, from.At + ((to.At - from.At) * part), joint.Rotation(start + (way * part)));
        }
    }

    public byte[] Pack()
    {
        using var packed = new MemoryStream();
        // The inner block must end before the bytes are taken, since the last compressed data is
        // written only when the deflate stream is disposed.
        using (var deflate = new DeflateStream(packed, CompressionLevel.Optimal))
        {
            deflate.Write(Encoding.UTF8.GetBytes(Records.ToJson(this)));
        }

        return packed.ToArray();
    }

    /// <summary>Removes every second frame until the animation fits or only two frames are left.</summary>
    public byte[] Pack(int most)
    {
        byte[] packed = Pack();
        // The result can still exceed the limit when fewer than three frames are left.
        return packed.Length <= most || Frames.Count < 3 ? packed : Thin().Pack(most);
    }

    private KeptAnimation Thin()
    {
        var left = Frames.Where(static (_, i) => i % 2 == 0).Select((f, i) => i == 0 ? f : Join(Frames[(i * 2) - 1], f)).ToList();
        // With an even count, the dropped last frame has no kept frame after it, so its time goes
        // to the way back. Four frames of 5 tenths become two of 10.
        if (Frames.Count % 2 == 0)
        {
            left[0] = left[0] with { Takes = Math.Min(left[0].Takes + Frames[^1].Takes, KeyFrame.MostTenthsOfSecond) };
        }

        return this with { Frames = left };

        static KeyFrame Join(KeyFrame before, KeyFrame frame) => frame with
        {
            Pose = frame.IsPart ? before.Pose.With(frame.Pose) : frame.Pose,
            IsPart = before.IsPart && frame.IsPart,
            Takes = Math.Min(before.Takes + frame.Takes, KeyFrame.MostTenthsOfSecond),
        };
    }

    /// <summary>Hundreds of unknown joints would make the animation too long to be read again.</summary>
    private KeptAnimation OfKnownJoints() => this with { Frames = [.. Frames.Select(static f => f with { Pose = f.Pose.Part(static _ => true) })] };

    public static KeptAnimation? Unpack(byte[] packed)
    {
        try
        {
            using var deflate = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress);
            byte[] text = new byte[MostTextBytes];
            // Stops at the limit however much the data would expand to, so a small file can't fill
            // the memory.
            int length = deflate.ReadAtLeast(text, text.Length, throwOnEndOfStream: false);
            // Counting the opening braces is cheap and turns away a file with too many records
            // before any are created.
            return text.AsSpan(0, length).Count((byte)'{') <= MostRecords
                && Records.TryFromJson<KeptAnimation>(Encoding.UTF8.GetString(text, 0, length))?.OfKnownJoints() is { IsWhole: true } whole ? whole : null;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }
}
