/*
 * Collects object states in a reusable buffer: 8 bytes for the time, then for each entry a 4-byte
 * id, an age byte, a length byte and the state. Add appends entries, and Take fills in the time,
 * returns a copy and empties the batch. Receivers use TimeOf and Read on that copy.
 */
using System.Buffers.Binary;

namespace Kobura.Protocol.Rooms;

/// <summary>
/// The states of many objects in one message. Their ages count back from the batch's time, so that a receiver can replay movements evenly.
/// </summary>
public sealed class StateBatch
{
    private const int HeadBytes = 8;

    private const int EntryHeadBytes = 6;
    private byte[] _bytes = new byte[1024];
    private int _length = HeadBytes;

    public readonly record struct Entry(int Id, int AgeMilliseconds, ReadOnlyMemory<byte> State);

    public bool IsEmpty => _length == HeadBytes;

    public int Length => _length;

    /// <summary>
    /// Age and length take one byte each: an age of 300 is stored as 255, a negative one as 0. A
    /// state must not exceed 255 bytes, which RoomLimits.MostStateBytes respects.
    /// </summary>
    public void Add(int id, long age, ReadOnlySpan<byte> state)
    {
        int needed = _length + EntryHeadBytes + state.Length;
        if (needed > _bytes.Length)
        {
            Array.Resize(ref _bytes, needed * 2);
        }

        var entry = _bytes.AsSpan(_length);
        BinaryPrimitives.WriteInt32LittleEndian(entry, id);
        entry[4] = (byte)Math.Clamp(age, 0, byte.MaxValue);
        entry[5] = (byte)state.Length;
        state.CopyTo(entry[EntryHeadBytes..]);
        _length = needed;
    }

    public byte[] Take(long time)
    {
        // Copied because the next Add overwrites the buffer from the head on.
        byte[] bytes = _bytes.AsSpan(0, _length).ToArray();
        BinaryPrimitives.WriteInt64LittleEndian(bytes, time);
        _length = HeadBytes;
        return bytes;
    }

    public static long TimeOf(ReadOnlySpan<byte> batch) => batch.Length < HeadBytes ? 0 : BinaryPrimitives.ReadInt64LittleEndian(batch);

    /// <summary>
    /// Stops at the first cut-off or invalid entry, but the entries before it still count. Each
    /// State is a slice of the batch, so the batch must stay unchanged while states are in use.
    /// </summary>
    public static IEnumerable<Entry> Read(ReadOnlyMemory<byte> batch)
    {
        var rest = batch.Length < HeadBytes ? default : batch[HeadBytes..];
        while (rest.Length >= EntryHeadBytes)
        {
            int end = EntryHeadBytes + rest.Span[5];
            if (end > rest.Length || !ObjectState.IsValid(rest.Span[EntryHeadBytes..end]))
            {
                yield break;
            }

            yield return new Entry(BinaryPrimitives.ReadInt32LittleEndian(rest.Span), rest.Span[4], rest[EntryHeadBytes..end]);
            rest = rest[end..];
        }
    }
}
