using System.Buffers.Binary;
using System.IO.Compression;

namespace Kobura.Tests.Shared;

/// <summary>Adds packed texts to a PNG file. Each text is a thousand times as long when unpacked, so a hundred take much memory.</summary>
internal static class PackedTexts
{
    /// <param name="begin">Name of the PNG chunk for a text, and the bytes before the text.</param>
    public static byte[] Put(byte[] png, int count, string begin = "zTXta\0\0")
    {
        using var packed = new MemoryStream();
        using (var zip = new ZLibStream(packed, CompressionLevel.SmallestSize, leaveOpen: true))
        {
            zip.Write(Enumerable.Repeat((byte)'a', 7_900_000).ToArray());
        }

        byte[] text = [0, 0, 0, 0, .. begin.Select(static c => (byte)c), .. packed.ToArray(), 0, 0, 0, 0];
        BinaryPrimitives.WriteInt32BigEndian(text, text.Length - 12);
        BinaryPrimitives.WriteUInt32BigEndian(text.AsSpan(text.Length - 4), Crc32(text.AsSpan(4, text.Length - 8)));

        // The file's signature, and the chunk with the size of the picture.
        const int HeaderLength = 33;
        return [.. png[..HeaderLength], .. Enumerable.Repeat(text, count).SelectMany(static t => t), .. png[HeaderLength..]];
    }

    private static uint Crc32(ReadOnlySpan<byte> part)
    {
        uint sum = uint.MaxValue;
        foreach (byte one in part)
        {
            sum ^= one;
            for (int bit = 0; bit < 8; bit++)
            {
                sum = (sum >> 1) ^ ((sum & 1) * 0xEDB88320);
            }
        }

        return ~sum;
    }
}
