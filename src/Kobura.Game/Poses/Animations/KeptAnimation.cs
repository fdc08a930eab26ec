using System.IO.Compression;
using System.Numerics;
using System.Text;
using Kobura.Engine;

namespace Kobura.Game.Poses;

/// <summary>An animation as players make, keep and share it. A single frame is a pose that is held.</summary>
public sealed record KeptAnimation
{
    public const int Most = 500, Slowest = 25, Fastest = 300;

    private const int LargestText = 3_000_000;

    // Tenths of a second between two frames that are made of a movement, and how many it gets at most.
    private const int Apart = 2, MostOfMovement = 60;

    public IReadOnlyList<KeyFrame> Frames { get; init; } = [];

    /// <summary>Percent.</summary>
    public int Speed { get; init; } = 100;

    public bool Repeats { get; init; } = true;

    public bool IsWhole =>
        Frames.Count is > 0 and <= Most && Frames.All(static f => f is { IsWhole: true }) && Speed is >= Slowest and <= Fastest;

    /// <summary>A movement as frames that can be changed.</summary>
    public static KeptAnimation Of(Clip movement)
    {
        int length = Math.Clamp((int)MathF.Round(movement.Length * 10f), 2, MostOfMovement * Apart);
        var moments = Enumerable.Range(0, (length + Apart - 1) / Apart).Select(static i => i * Apart).ToList();
        return new KeptAnimation
        {
            Frames = [.. moments.Select(at => new KeyFrame { Pose = KeptPose.Of(movement, at / 10f), Takes = at == 0 ? length - moments[^1] : Apart })],
        };
    }

    /// <summary>Seconds from the start at which a frame is reached, at full speed.</summary>
    public float Moment(int frame) => Frames.Take(frame + 1).Skip(1).Sum(static f => f.Takes) / 10f;

    public Clip ToClip()
    {
        var clip = new Clip("animation", Repeats);
        int[] shown = [.. Enumerable.Range(0, Frames.Count).Where(i => !Frames[i].IsSkipped)];
        for (int i = 0; i < shown.Length; i++)
        {
            Frames[shown[i]].Pose.AddTo(clip, Moment(shown[i]));
            if (i > 0 && Frames[shown[i]].GoesRound)
            {
                GoRound(clip, Frames[shown[i - 1]].Pose, Moment(shown[i - 1]), Frames[shown[i]].Pose, Moment(shown[i]));
            }
        }

        if (Repeats && shown.Length > 0)
        {
            var (first, end) = (Frames[shown[0]], Moment(Frames.Count - 1) + (Frames[0].Takes / 10f));
            first.Pose.AddTo(clip, end);
            if (first.GoesRound)
            {
                GoRound(clip, Frames[shown[^1]].Pose, Moment(shown[^1]), first.Pose, end);
            }
        }

        return clip;
    }

    /// <summary>Has the whole body turn the long way between two frames; who faces the same way in both turns once round.</summary>
    private static void GoRound(Clip clip, KeptPose from, float start, KeptPose to, float end)
    {
        const string Body = "PelvisRoot";
        const int Steps = 6;
        var (a, b) = (Facing(from), Facing(to));
        var way = Quaternion.Inverse(a) * b;
        way = way.W < 0f ? -way : way;
        float angle = 2f * MathF.Acos(Math.Clamp(way.W, -1f, 1f));
        var axis = angle < 0.05f ? Vector3.UnitY : Vector3.Normalize(new Vector3(way.X, way.Y, way.Z));
        for (int i = 1; i < Steps; i++)
        {
            float part = i / (float)Steps;
            clip.Rotate(Body, start + ((end - start) * part), a * Quaternion.CreateFromAxisAngle(axis, (angle - MathF.Tau) * part));
        }

        static Quaternion Facing(KeptPose pose) =>
            pose.Known().FirstOrDefault(static k => k.Joint.Bone == Body) is { Joint: { } joint, Angles: var angles } ? joint.Rotation(angles) : Quaternion.Identity;
    }

    /// <summary>As it travels and as the server keeps it.</summary>
    public byte[] Pack()
    {
        using var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Optimal))
        {
            deflate.Write(Encoding.UTF8.GetBytes(Records.ToJson(this)));
        }

        return packed.ToArray();
    }

    /// <summary>Null for bytes that hold no whole animation.</summary>
    public static KeptAnimation? Unpack(byte[] packed)
    {
        try
        {
            using var deflate = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress);
            byte[] text = new byte[LargestText];
            int length = deflate.ReadAtLeast(text, text.Length, throwOnEndOfStream: false);
            return Records.TryFromJson<KeptAnimation>(Encoding.UTF8.GetString(text, 0, length)) is { IsWhole: true } whole ? whole : null;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }
}
