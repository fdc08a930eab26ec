using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Resources.Registry;

/// <summary>
/// Reads the registry's text. A header such as "[Loot] template loot/" gives the group, the kind and the start of its
/// paths; each line below it is a key, or "KEY = rest of the path". Both may be ranges: "DART_1..3". A single key of a range
/// stands for any of them.
/// </summary>
internal static class ResourceTable
{
    public static IEnumerable<ResourceEntry> Read()
    {
        foreach (string file in BuiltIn.Files("registry", "*.txt"))
        {
            foreach (var entry in Parse(BuiltIn.ReadText(file) ?? ""))
            {
                yield return entry;
            }
        }
    }

    private static IEnumerable<ResourceEntry> Parse(string text)
    {
        var (group, kind, start) = ("", ResourceKind.Template, "");
        foreach (string line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (line[0] == '#')
            {
                continue;
            }

            if (line[0] == '[')
            {
                int end = line.IndexOf(']');
                string[] rest = line[(end + 1)..].Trim().Split(' ', 2);
                (group, kind, start) = (line[1..end], Enum.Parse<ResourceKind>(rest[0], ignoreCase: true), rest.Length > 1 ? rest[1] : "");
                continue;
            }

            string[] sides = line.Split(" = ");
            string[] keys = [.. SoundRecipes.Expand(sides[0])];
            string[] paths = [.. SoundRecipes.Expand(sides[^1]).Select(path => start + path)];
            if (keys.Length == 1)
            {
                yield return new ResourceEntry(group, keys[0], paths, kind);
                continue;
            }

            foreach (var (key, path) in keys.Zip(paths))
            {
                yield return new ResourceEntry(group, key, [path], kind);
            }
        }
    }
}
