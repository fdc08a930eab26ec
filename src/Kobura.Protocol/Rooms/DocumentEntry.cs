using System.Text;

namespace Kobura.Protocol.Rooms;

/// <summary>One piece of what a room builds.</summary>
/// <param name="Number">Names it in its document.</param>
/// <param name="Maker">Account of who put it there. Only the server says so; what a game tells it of others only keeps blame from who brings it along.</param>
/// <param name="Value">Empty for what was taken away.</param>
public readonly record struct DocumentEntry(long Number, long Maker, byte[] Value)
{
    /// <summary>Stands for who took something away of which a game hears only later, as after a broken connection.</summary>
    public const long Somebody = -1;

    /// <summary>Stands for who built something in a player's land of whom nobody knows more than that it was somebody else.</summary>
    public const long SomebodyElse = int.MaxValue;

    // Makers of what is remade are told as numbers from here on down.
    private const long Remade = Somebody - 1;

    /// <summary>Whether who opened the room has made something else of it, which isn't its maker's work. Only the server says so.</summary>
    public bool IsRemade { get; init; }

    public bool IsGone => Value.Length == 0;

    public static byte[] Pack(IEnumerable<DocumentEntry> entries)
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes, Encoding.UTF8);
        foreach (var entry in entries)
        {
            writer.Write7BitEncodedInt64(entry.Number);
            writer.Write7BitEncodedInt64(entry.IsRemade ? Remade - entry.Maker : entry.Maker);
            writer.Write7BitEncodedInt(entry.Value.Length);
            writer.Write(entry.Value);
        }

        return bytes.ToArray();
    }

    /// <summary>Null if the bytes, which anybody may have sent, hold no entries of that kind.</summary>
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
                if (length < 0 || length > kind.EntryBytes || length > bytes.Length - bytes.Position)
                {
                    return null;
                }

                bool isRemade = maker <= Remade;
                entries.Add(new DocumentEntry(number, isRemade ? Remade - maker : maker, reader.ReadBytes(length)) { IsRemade = isRemade });
            }
        }
        catch (Exception e) when (e is EndOfStreamException or FormatException)
        {
            return null;
        }

        return entries;
    }
}
