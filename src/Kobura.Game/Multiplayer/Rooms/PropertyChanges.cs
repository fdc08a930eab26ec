/*
 * Merges a packed table of changes into existing properties: null removes a name, another value
 * adds or replaces it, and names not in the change stay.
 */
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

internal static class PropertyChanges
{
    public static void Take(this Dictionary<string, object?> properties, byte[] change)
    {
        Values.TryUnpackTable(change, out var changed);
        foreach (var (name, value) in changed)
        {
            if (value is null)
            {
                properties.Remove(name);
            }
            else
            {
                properties[name] = value;
            }
        }
    }
}
