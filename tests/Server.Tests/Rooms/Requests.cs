/*
 * Prepares a packed state at the origin, a room request and building entries for tests of rooms to
 * send.
 */
using System.Numerics;
using System.Text;
using Kobura.Protocol.Rooms;

namespace Kobura.ServerTests.Rooms;

internal static class Requests
{
    public static readonly byte[] StateAtOrigin = new ObjectState(Vector3.Zero, Quaternion.Identity).ToBytes();

    public static RoomRequest Request(string name) => new(name, 12, "", true, true, [], []);

    /// <summary>
    /// Each key also opens its entry's text as twelve hexadecimal digits: with "bench", first 3 and
    /// count 1, key 3 holds "000000000003 bench at=0,0,0".
    /// </summary>
    public static Task<RoomRefusal> Place(RawClient who, string thing, int first, int count) => who.Ask(
        nameof(IRoomsHub.Edit), DocumentKind.Things.Name,
        DocumentEntry.Pack(Enumerable.Range(first, count).Select(i => new DocumentEntry(i, 0, Encoding.UTF8.GetBytes($"{i:x12} {thing} at=0,0,0")))));
}
