using System.Collections.Concurrent;
using Kobura.Protocol.Texts;

namespace Kobura.Stage.Interface;

/// <summary>One line from a table with entries of the action menu: "key = text; icon; more; more".</summary>
/// <param name="More">Further values. A comment in the table tells what they mean.</param>
public sealed record ActionOption(string Key, string Text, string Icon, IReadOnlyList<string> More)
{
    private static readonly ConcurrentDictionary<string, TextTable> Tables = [];

    public static IEnumerable<string> Groups(string table) => Read(table).Blocks.Select(static g => g.Name);

    public static IEnumerable<ActionOption> Read(string table, string group) =>
        Read(table).Blocks.First(g => g.Name == group).Lines.Select(static line => Parse(line.Field, line.Value));

    private static TextTable Read(string table) => Tables.GetOrAdd(table, static name => TextTable.Read(name));

    private static ActionOption Parse(string key, string value)
    {
        string[] parts = value.Split(';', StringSplitOptions.TrimEntries);
        return new ActionOption(key, parts[0], parts.ElementAtOrDefault(1) ?? "", [.. parts.Skip(2)]);
    }
}
