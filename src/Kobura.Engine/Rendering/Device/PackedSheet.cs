using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>A <see cref="MeshSheet"/> in a fraction of its memory. Unpacking is quicker than laying the mesh out again.</summary>
public sealed class PackedSheet(MeshSheet sheet)
{
    // From 0 (fast) to 11 (small).
    private const int BrotliQuality = 3;

    private const int BrotliWindowBits = 18;

    private readonly Column _corners = Column.Of<MeshCorner>(sheet.Corners);
    private readonly Column? _texCoords = sheet.TexCoords is { } t ? Column.Of<System.Numerics.Vector2>(t) : null;
    private readonly Column? _bones = sheet.Bones is { } b ? Column.Of<ulong>(MemoryMarshal.Cast<byte, ulong>(b)) : null;
    private readonly Column _indices = Column.Of<ushort>(sheet.Indices);

    public MeshSheet Unpack() => new(
        _corners.Read<MeshCorner>(), _texCoords?.Read<System.Numerics.Vector2>(), _bones?.Read<byte>(), _indices.Read<ushort>());

    /// <summary>
    /// Rows of equal size. Neighbouring rows are similar, so each byte is kept as its difference from the same byte of the row
    /// before. All first bytes come first, then all second bytes, and so on.
    /// </summary>
    private sealed record Column(byte[] Packed, int Length, int Size)
    {
        public static unsafe Column Of<T>(ReadOnlySpan<T> rows)
            where T : unmanaged
        {
            var bytes = MemoryMarshal.AsBytes(rows);
            int size = sizeof(T);
            using var sorted = new Scratch(bytes.Length);
            using var packed = new Scratch(BrotliEncoder.GetMaxCompressedLength(bytes.Length));
            var to = sorted.Bytes;
            for (int first = 0, at = 0; first < size; first++)
            {
                byte last = 0;
                for (int i = first; i < bytes.Length; i += size)
                {
                    to[at++] = (byte)(bytes[i] - last);
                    last = bytes[i];
                }
            }

            return BrotliEncoder.TryCompress(to, packed.Bytes, out int length, BrotliQuality, BrotliWindowBits)
                ? new Column(packed.Bytes[..length].ToArray(), bytes.Length, size)
                : throw new InvalidOperationException("A mesh could not be packed");
        }

        public unsafe T[] Read<T>()
            where T : unmanaged
        {
            var rows = new T[Length / sizeof(T)];
            var bytes = MemoryMarshal.AsBytes(rows.AsSpan());
            using var sorted = new Scratch(Length);
            var from = sorted.Bytes;
            if (!BrotliDecoder.TryDecompress(Packed, from, out int length) || length != Length)
            {
                throw new InvalidOperationException("A packed mesh is damaged");
            }

            for (int first = 0, at = 0; first < Size; first++)
            {
                byte last = 0;
                for (int i = first; i < bytes.Length; i += Size)
                {
                    bytes[i] = last += from[at++];
                }
            }

            return rows;
        }
    }
}
