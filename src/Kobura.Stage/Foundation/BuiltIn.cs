/*
 * Reads content beside the program, whatever the working directory is. Missing files give null and
 * missing folders an empty list.
 */
namespace Kobura.Stage;

/// <summary>Text files that come with the game, by their path below "content".</summary>
public static class BuiltIn
{
    private static readonly string Root = Path.Combine(AppContext.BaseDirectory, "content");

    public static string? ReadText(string path)
    {
        string full = Path.Combine(Root, path);
        return File.Exists(full) ? File.ReadAllText(full) : null;
    }

    public static IReadOnlyList<string> Files(string folder, string pattern = "*")
    {
        string full = Path.Combine(Root, folder);
        // Returned paths start with the folder, so they fit ReadText. Subfolders aren't searched,
        // and ordinal sorting keeps the order independent of the system.
        return Directory.Exists(full)
            ? [.. Directory.EnumerateFiles(full, pattern).Select(f => $"{folder}/{Path.GetFileName(f)}").Order(StringComparer.Ordinal)]
            : [];
    }
}
