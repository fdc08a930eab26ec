using Kobura.Engine;
using Kobura.Protocol.Texts;

namespace Kobura.Stage.Saves;

/// <summary>
/// Reads the registry's text. A header such as "[Loot] template loot/" gives the group, the kind and the start of its paths; each line below it is a
/// key, or "KEY = rest of the path". Keys and paths may be ranges: "DART_1..3". The paths of a single key take turns.
/// </summary>
internal static class ResourceTable
{
    public static IEnumerable<ResourceEntry> Read() => TextTable.Read("registry", "").Blocks.SelectMany(Entries);

    private static IEnumerable<ResourceEntry> Entries(TextBlock block)
    {
        string[] about = block.About.Split(' ', 2);
        var kind = Enum.Parse<ResourceKind>(about[0], ignoreCase: true);
        string start = about.ElementAtOrDefault(1) ?? "";
        foreach (var line in block.Lines)
        {
            string[] sides = line.Text.Split(" = ");
            string[] keys = [.. SoundRecipes.Expand(sides[0])];
            string[] paths = [.. SoundRecipes.Expand(sides[^1]).Select(path => start + path)];
            if (keys.Length == 1)
            {
                yield return new ResourceEntry(block.Name, keys[0], paths, kind);
                continue;
            }

            foreach (var (key, path) in keys.Zip(paths))
            {
                yield return new ResourceEntry(block.Name, key, [path], kind);
            }
        }
    }
}
