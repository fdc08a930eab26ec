/*
 * Holds named values together with their packed form. Change merges into a copy and replaces both
 * only after its checks, so a refusal leaves the old state whole.
 */
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

internal sealed class PropertyTable
{
    private Dictionary<string, object?> _values = [];

    public byte[] Packed { get; private set; } = [];

    public object? this[string name] => _values.GetValueOrDefault(name);

    /// <param name="alwaysFits">Whether the change is accepted beyond the size limit, as it is small and necessary.</param>
    public RoomRefusal Change(byte[]? change, bool alwaysFits = false)
    {
        if (change is null || !Values.TryUnpackTable(change, out var changed) || !changed.Keys.All(k => k.IsName()))
        {
            return RoomRefusal.Malformed;
        }

        var values = new Dictionary<string, object?>(_values);
        // A null value deletes its name: {a: 1, b: 2} changed by {a: null, c: 3} becomes {b: 2, c:
        // 3}.
        foreach (var (name, value) in changed)
        {
            if (value is null)
            {
                values.Remove(name);
            }
            else
            {
                values[name] = value;
            }
        }

        byte[] packed = Values.PackTable(values);
        // The limits apply to the merged table, not to the change, so one change can make room for
        // what it adds.
        if (!alwaysFits && (values.Count > RoomLimits.MostProperties || packed.Length > RoomLimits.MostPropertyBytes))
        {
            return RoomRefusal.TooMuch;
        }

        (_values, Packed) = (values, packed);
        return RoomRefusal.None;
    }

    /// <summary>
    /// If the title and the chosen names are too large together, all but the title is left out
    /// rather than a part of them.
    /// </summary>
    public byte[] PackForLobby(IEnumerable<string> names) =>
        Values.PackTable(_values.Where(row => IsTitle(row) || names.Contains(row.Key))) is { Length: <= RoomLimits.MostListedPropertyBytes } picked
            ? picked : Values.PackTable(_values.Where(IsTitle));

    private static bool IsTitle(KeyValuePair<string, object?> row) => row is { Key: RoomKeys.Title, Value: string };
}
