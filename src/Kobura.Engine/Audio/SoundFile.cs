/*
 * Stores a sound as one 16-bit channel count, then all left samples, then all right ones, then a
 * SHA-256 hash of everything before it. Write produces this layout from finished waves, and Open
 * accepts a file only if its size, channel count and hash fit. After that, playing fetches pieces
 * by their position in the open file, and what can't be read becomes silence.
 */
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Kobura.Engine;

/// <summary>A long sound that stays on the disk; playing reads only the next moments.</summary>
public sealed class SoundFile : Sound
{
    private const int PieceBytes = 64 * 1024;

    private readonly FileStream _file;

    private SoundFile(string name, FileStream file, int length, bool hasSides)
        : base(name, [])
    {
        _file = file;
        (Length, IsStereo) = (length, hasSides);
    }

    public override int Length { get; }

    internal override bool IsStereo { get; }

    /// <summary>Makes a sound from an open file and keeps the file open. Null if the file is incomplete or damaged.</summary>
    public static SoundFile? Open(string name, FileStream file)
    {
        // Counts the samples of both sides together: 10 stereo moments make 2 + 40 + 32 = 74
        // bytes, which gives 20. A file too short for its count and hash gives zero or less and is
        // refused before anything is read from it.
        long length = (file.Length - sizeof(short) - SHA256.HashSizeInBytes) / sizeof(short);
        if (length > 1 && ReadChannelCount(file) is (1 or 2) and var ears && IsWhole(file))
        {
            return new SoundFile(name, file, (int)length / ears, ears == 2);
        }

        file.Dispose();
        return null;
    }

    public static void Write(Stream file, SoundWaves waves)
    {
        using var sum = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        Add([(short)(waves.Right.IsEmpty ? 1 : 2)]);
        AddAll(waves.Left);
        AddAll(waves.Right);
        file.Write(sum.GetHashAndReset());

        void AddAll(ReadOnlySpan<float> samples)
        {
            Span<short> numbers = new short[PieceBytes / sizeof(short)];
            for (; !samples.IsEmpty; samples = samples[numbers.Length..])
            {
                // The last piece is usually shorter. The loop then steps on by this shortened
                // length, so it ends exactly at the last sample.
                numbers = numbers[..Math.Min(numbers.Length, samples.Length)];
                SoundWaves.Pack(samples, numbers);
                Add(numbers);
            }
        }

        void Add(ReadOnlySpan<short> numbers)
        {
            var bytes = MemoryMarshal.AsBytes(numbers);
            file.Write(bytes);
            sum.AppendData(bytes);
        }
    }

    internal override void Read(int from, Span<short> left, Span<short> right)
    {
        Read(from, left);
        if (IsStereo)
        {
            // The right side lies behind all the left samples, so its indices start at Length.
            Read(Length + from, right);
        }
    }

    private static int ReadChannelCount(FileStream file)
    {
        short ears = 0;
        file.ReadExactly(MemoryMarshal.AsBytes(new Span<short>(ref ears)));
        return ears;
    }

    private static bool IsWhole(FileStream file)
    {
        using var sum = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        byte[] piece = new byte[PieceBytes];
        // Reading the channel count has moved the position, but the hash covers that count too.
        file.Position = 0;
        for (long left = file.Length - SHA256.HashSizeInBytes; left > 0;)
        {
            int count = file.Read(piece, 0, (int)Math.Min(left, PieceBytes));
            if (count == 0)
            {
                return false;
            }

            sum.AppendData(piece, 0, count);
            left -= count;
        }

        file.ReadExactly(piece, 0, SHA256.HashSizeInBytes);
        return sum.GetHashAndReset().AsSpan().SequenceEqual(piece.AsSpan(0, SHA256.HashSizeInBytes));
    }

    private void Read(int from, Span<short> numbers)
    {
        var bytes = MemoryMarshal.AsBytes(numbers);
        int count = 0;
        try
        {
            // The 1 skips the channel count. As a long it also keeps the byte offset from
            // overflowing.
            count = RandomAccess.Read(_file.SafeFileHandle, bytes, (1L + from) * sizeof(short));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A read error is heard as silence.
        }

        // After an error count is still 0, so the whole span is cleared.
        bytes[count..].Clear();
    }
}
