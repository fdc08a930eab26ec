/*
 * Finds a door's sound in a built-in table, read at the first lookup and then kept; unknown names
 * give null.
 */
using Kobura.Game.Foundation;

namespace Kobura.Game.Interface;

/// <summary>Which sound belongs to a door, by the name of its object.</summary>
internal static class DoorSounds
{
    /// <summary>
    /// A line "creak = DoorA; DoorB" gives both doors the sound creak; a door listed twice makes
    /// ToDictionary throw.
    /// </summary>
    private static readonly Lazy<Dictionary<string, string>> Table = new(static () =>
        (BuiltIn.ReadText("tables/door-sounds.txt") ?? "").Split('\n')
            .Where(static l => l.Contains(" = ") && l[0] != '#')
            .Select(static l => l.Split(" = "))
            .SelectMany(static row => row[1].Split(';', StringSplitOptions.TrimEntries).Select(name => (Name: name, Sound: row[0])))
            .ToDictionary(static d => d.Name, static d => d.Sound));

    public static string? Of(string name) => Table.Value.GetValueOrDefault(name);
}
