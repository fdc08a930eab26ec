/*
 * Turns entries into one byte array and back. Each entry is its number, maker and value length as
 * 7-bit encoded integers, then the value's bytes. No count stands in front, so Read goes on until
 * the array ends. Both sides must keep the same field order.
 */
using System.Text;

namespace Kobura.Protocol.Rooms;

/// <summary>A thing that players have built in a room.</summary>
/// <param name="Maker">Account of the maker. Set by the server, or by the host's game when it restores a room.</param>
public readonly record struct DocumentEntry(long Number, long Maker, byte[] Value)
{
    /// <summary>
    /// An empty value stands for a removal: SharedDocument.Put then drops the entry with this
    /// number.
    /// </summary>
    public bool IsGone => Value.Length == 0;

    public static byte[] Pack(IEnumerable<DocumentEntry> entries)
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes, Encoding.UTF8);
        foreach (var entry in entries)
        {
            writer.Write7BitEncodedInt64(entry.Number);
            writer.Write7BitEncodedInt64(entry.Maker);
            writer.Write7BitEncodedInt(entry.Value.Length);
            writer.Write(entry.Value);
        }

        return bytes.ToArray();
    }

    /// <summary>
    /// All or nothing: one malformed entry makes the whole result null, while an empty array gives
    /// an empty list.
    /// </summary>
    public static List<DocumentEntry>? Read(byte[]? packed, DocumentKind kind)
    {
        if (packed is null)
        {
            return null;
        }

        var entries = new List<DocumentEntry>();
        using var bytes = new MemoryStream(packed);
        using var reader = new BinaryReader(bytes, Encoding.UTF8);
        try
        {
            while (bytes.Position < bytes.Length)
            {
                var (number, maker, length) = (reader.Read7BitEncodedInt64(), reader.Read7BitEncodedInt64(), reader.Read7BitEncodedInt());
                // Checked before ReadBytes, which returns fewer bytes at the end of the stream
                // instead of throwing.
                if (length < 0 || length > kind.MostEntryBytes || length > bytes.Length - bytes.Position)
                {
                    return null;
                }

                entries.Add(new DocumentEntry(number, maker, reader.ReadBytes(length)));
            }
        }
        catch (Exception e) when (e is EndOfStreamException or FormatException)
        {
            return null;
        }

        return entries;
    }
}
