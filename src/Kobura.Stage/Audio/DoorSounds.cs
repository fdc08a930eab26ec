/*
 * Finds the sound for a name in the "door-sounds" table, where each row gives a sound and the
 * names that use it, split by semicolons.
 */
using Kobura.Protocol.Texts;

namespace Kobura.Stage.Audio;

internal static class DoorSounds
{
    /// <summary>
    /// Read on the first lookup. A name may stand only once in the whole table, since ToDictionary
    /// throws on a duplicate key.
    /// </summary>
    private static readonly Lazy<Dictionary<string, string>> Table = new(static () =>
        TextTable.Read("door-sounds").Rows
            .SelectMany(static row => row.Value.Split(';', StringSplitOptions.TrimEntries).Select(name => (Name: name, Sound: row.Field)))
            .ToDictionary(static d => d.Name, static d => d.Sound));

    public static string? Of(string name) => Table.Value.GetValueOrDefault(name);
}
