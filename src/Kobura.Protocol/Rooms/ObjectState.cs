/*
 * Converts an object's pose to little-endian bytes and back. Bytes 0 to 11 hold the position as
 * three floats, 12 to 19 the rotation as four 16-bit numbers, and the rest is Extra. Read expects
 * at least these 20 bytes and doesn't check the position, so received bytes must pass IsValid
 * first, as StateBatch.Read ensures.
 */
using System.Buffers.Binary;
using System.Numerics;

namespace Kobura.Protocol.Rooms;

/// <summary>Position and rotation of a networked object, with a few bytes for the object's own code, such as its movement.</summary>
public readonly record struct ObjectState(Vector3 Position, Quaternion Rotation, ReadOnlyMemory<byte> Extra = default)
{
    private const int PoseBytes = 20;

    /// <summary>
    /// 220 - 20 = 200 bytes with the present limits.
    /// </summary>
    public const int MostExtraBytes = RoomLimits.MostStateBytes - PoseBytes;

    public byte[] ToBytes()
    {
        byte[] bytes = new byte[PoseBytes + Extra.Length];
        BinaryPrimitives.WriteSingleLittleEndian(bytes, Position.X);
        BinaryPrimitives.WriteSingleLittleEndian(bytes.AsSpan(4), Position.Y);
        BinaryPrimitives.WriteSingleLittleEndian(bytes.AsSpan(8), Position.Z);
        BinaryPrimitives.WriteInt16LittleEndian(bytes.AsSpan(12), Pack(Rotation.X));
        BinaryPrimitives.WriteInt16LittleEndian(bytes.AsSpan(14), Pack(Rotation.Y));
        BinaryPrimitives.WriteInt16LittleEndian(bytes.AsSpan(16), Pack(Rotation.Z));
        BinaryPrimitives.WriteInt16LittleEndian(bytes.AsSpan(18), Pack(Rotation.W));
        Extra.Span.CopyTo(bytes.AsSpan(PoseBytes));
        return bytes;
    }

    public static ObjectState Read(ReadOnlyMemory<byte> state)
    {
        var bytes = state.Span;
        var rotation = new Quaternion(Unpack(bytes[12..]), Unpack(bytes[14..]), Unpack(bytes[16..]), Unpack(bytes[18..]));
        // Rounding leaves the rotation's length slightly off 1, hence the normalizing. Four zeros
        // have no direction and would give NaN, so very short rotations become the identity. Extra
        // is a slice of the given memory, not a copy.
        return new ObjectState(
            PositionIn(bytes),
            rotation.LengthSquared() < 0.5f ? Quaternion.Identity : Quaternion.Normalize(rotation),
            state[PoseBytes..]);
    }

    /// <summary>
    /// The rotation needs no check, since Read makes a usable one from any four numbers.
    /// </summary>
    public static bool IsValid(ReadOnlySpan<byte> state)
    {
        if (state.Length is < PoseBytes or > RoomLimits.MostStateBytes)
        {
            return false;
        }

        var position = PositionIn(state);
        return Values.IsInRange(position.X) && Values.IsInRange(position.Y) && Values.IsInRange(position.Z);
    }

    private static Vector3 PositionIn(ReadOnlySpan<byte> bytes) => new(
        BinaryPrimitives.ReadSingleLittleEndian(bytes),
        BinaryPrimitives.ReadSingleLittleEndian(bytes[4..]),
        BinaryPrimitives.ReadSingleLittleEndian(bytes[8..]));

    /// <summary>
    /// For example, 0.5 becomes 16383.5, is rounded to 16384 and unpacks to about 0.500015. The
    /// clamp keeps products within a short.
    /// </summary>
    private static short Pack(float part) => (short)MathF.Round(Math.Clamp(part, -1f, 1f) * short.MaxValue);

    private static float Unpack(ReadOnlySpan<byte> bytes) => BinaryPrimitives.ReadInt16LittleEndian(bytes) / (float)short.MaxValue;
}
