/*
 * Packs a list of values into bytes and unpacks it again. Each value is one byte for its Kind,
 * then its content; no count precedes the list, so TryUnpack reads until the bytes end. Write and
 * Read must agree on the kinds and on the order of parts. The table methods lay names and values
 * alternately into such a list. Unpacking checks floats, doubles and array counts, and malformed
 * bytes make it return false.
 */
using System.Numerics;
using System.Text;

namespace Kobura.Protocol.Rooms;

/// <summary>
/// Converts arguments of remote calls and values of properties into bytes. Unpacked numbers are finite, so that receivers can calculate with them.
/// </summary>
public static class Values
{
    private const float LargestFloat = 1_000_000f;

    /// <summary>
    /// The number of a kind is the first byte of each packed value. Inserting a kind in the middle
    /// would shift the later numbers, and sender and receiver would disagree.
    /// </summary>
    private enum Kind : byte
    {
        Null, False, True, Int, Long, Float, Double, Text, Vector, Rotation, Bytes, Texts, Ints,
    }

    public static byte[] Pack(IReadOnlyCollection<object?> values)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        foreach (object? value in values)
        {
            Write(writer, value);
        }

        return stream.ToArray();
    }

    public static bool TryUnpack(byte[] bytes, out object?[] values)
    {
        // Stays empty on failure: one bad value discards those read before it.
        values = [];
        var read = new List<object?>();
        using var reader = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        try
        {
            while (reader.BaseStream.Position < bytes.Length)
            {
                read.Add(Read(reader));
            }
        }
        catch (Exception e) when (e is IOException or FormatException or ArgumentException)
        {
            return false;
        }

        values = [.. read];
        return true;
    }

    /// <summary>
    /// NaN fails too, because a comparison with it is false, and infinity exceeds the limit.
    /// </summary>
    internal static bool IsInRange(float part) => Math.Abs(part) <= LargestFloat;

    /// <summary>
    /// Flattens the rows, so two rows become four values: name, value, name, value.
    /// </summary>
    public static byte[] PackTable(IEnumerable<KeyValuePair<string, object?>> table) =>
        Pack([.. table.SelectMany(row => new[] { row.Key, row.Value })]);

    /// <summary>
    /// An odd number of values, or a name that is no string, such as null, gives false. If a name
    /// repeats, its last value stays.
    /// </summary>
    public static bool TryUnpackTable(byte[] bytes, out Dictionary<string, object?> table)
    {
        table = [];
        if (!TryUnpack(bytes, out object?[]? values) || values.Length % 2 != 0)
        {
            return false;
        }

        for (int i = 0; i < values.Length; i += 2)
        {
            if (values[i] is not string name)
            {
                return false;
            }

            table[name] = values[i + 1];
        }

        return true;
    }

    /// <summary>
    /// Picks the kind by runtime type without converting: an int and a long stay distinct, and a
    /// short or an enum throws ArgumentException.
    /// </summary>
    private static void Write(BinaryWriter writer, object? value)
    {
        switch (value)
        {
            case null: writer.Write((byte)Kind.Null); break;
            case bool v: writer.Write((byte)(v ? Kind.True : Kind.False)); break;
            case int v: writer.Write((byte)Kind.Int); writer.Write(v); break;
            case long v: writer.Write((byte)Kind.Long); writer.Write(v); break;
            case float v: writer.Write((byte)Kind.Float); writer.Write(v); break;
            case double v: writer.Write((byte)Kind.Double); writer.Write(v); break;
            case string v: writer.Write((byte)Kind.Text); writer.Write(v); break;
            case Vector3 v: writer.Write((byte)Kind.Vector); WriteAll(writer, v.X, v.Y, v.Z); break;
            case Quaternion v: writer.Write((byte)Kind.Rotation); WriteAll(writer, v.X, v.Y, v.Z, v.W); break;
            case byte[] v: writer.Write((byte)Kind.Bytes); writer.Write(v.Length); writer.Write(v); break;
            case string[] v: writer.Write((byte)Kind.Texts); writer.Write(v.Length); Array.ForEach(v, writer.Write); break;
            case int[] v: writer.Write((byte)Kind.Ints); writer.Write(v.Length); Array.ForEach(v, writer.Write); break;
            default: throw new ArgumentException($"A {value.GetType().Name} can't be sent to a room.");
        }
    }

    private static void WriteAll(BinaryWriter writer, params ReadOnlySpan<float> parts)
    {
        foreach (float part in parts)
        {
            writer.Write(part);
        }
    }

    /// <summary>
    /// Arguments are evaluated from left to right, so X, Y, Z and W are read in the order in which
    /// Write put them. An unknown kind throws FormatException, which TryUnpack turns into false.
    /// </summary>
    private static object? Read(BinaryReader reader) => (Kind)reader.ReadByte() switch
    {
        Kind.Null => null,
        Kind.False => false,
        Kind.True => true,
        Kind.Int => reader.ReadInt32(),
        Kind.Long => reader.ReadInt64(),
        Kind.Float => ReadFloat(reader),
        Kind.Double => reader.ReadDouble() is var number && double.IsFinite(number) ? number : throw new FormatException(),
        Kind.Text => reader.ReadString(),
        Kind.Vector => new Vector3(ReadFloat(reader), ReadFloat(reader), ReadFloat(reader)),
        Kind.Rotation => new Quaternion(ReadFloat(reader), ReadFloat(reader), ReadFloat(reader), ReadFloat(reader)),
        Kind.Bytes => reader.ReadBytes(ReadCount(reader, 1)),
        Kind.Texts => ReadMany(reader, 1, reader.ReadString),
        Kind.Ints => ReadMany(reader, sizeof(int), reader.ReadInt32),
        _ => throw new FormatException(),
    };

    private static float ReadFloat(BinaryReader reader) => reader.ReadSingle() is var part && IsInRange(part) ? part : throw new FormatException();

    /// <summary>
    /// The parameter least is the fewest bytes that one element can take: 1 for a string, as even
    /// an empty one has a length byte, and 4 for an int.
    /// </summary>
    private static T[] ReadMany<T>(BinaryReader reader, int least, Func<T> read)
    {
        var values = new T[ReadCount(reader, least)];
        for (int i = 0; i < values.Length; i++)
        {
            values[i] = read();
        }

        return values;
    }

    /// <summary>Compares the count with the remaining bytes, before memory is reserved.</summary>
    private static int ReadCount(BinaryReader reader, int bytesOfOne)
    {
        int count = reader.ReadInt32();
        long left = reader.BaseStream.Length - reader.BaseStream.Position;
        // Multiplies as long, since 1,073,741,824 ints of 4 bytes would wrap to 0 as int and pass.
        return count >= 0 && (long)count * bytesOfOne <= left ? count : throw new FormatException();
    }
}
