using System.IO.Compression;
using System.Text;
using Kobura.Engine;

namespace Kobura.Game.Poses;

/// <summary>An animation as players make, keep and share it. A single frame is a pose that is held.</summary>
public sealed record KeptAnimation
{
    public const int Most = 60, Slowest = 25, Fastest = 300;

    private const int LargestText = 400_000;

    // Tenths of a second between two frames that are made of a movement.
    private const int Apart = 2;

    public IReadOnlyList<KeyFrame> Frames { get; init; } = [];

    /// <summary>Percent.</summary>
    public int Speed { get; init; } = 100;

    public bool Repeats { get; init; } = true;

    public bool IsWhole =>
        Frames.Count is > 0 and <= Most && Frames.All(static f => f is { IsWhole: true }) && Speed is >= Slowest and <= Fastest;

    /// <summary>A movement as frames that can be changed.</summary>
    public static KeptAnimation Of(Clip movement)
    {
        int length = Math.Clamp((int)MathF.Round(movement.Length * 10f), 2, Most * Apart);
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
        for (int i = 0; i < Frames.Count; i++)
        {
            Frames[i].Pose.AddTo(clip, Moment(i));
        }

        if (Repeats)
        {
            Frames[0].Pose.AddTo(clip, Moment(Frames.Count - 1) + (Frames[0].Takes / 10f));
        }

        return clip;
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
