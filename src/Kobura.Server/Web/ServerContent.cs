namespace Kobura.Server.Web;

/// <summary>Text files that the server hands out or decides by, from "content/server" beside the program.</summary>
public static class ServerContent
{
    private static readonly string Root = Path.Combine(AppContext.BaseDirectory, "content", "server");

    /// <summary>The file's lines without empty ones and those that start with "#".</summary>
    public static IEnumerable<string> Lines(string path) =>
        File.ReadLines(Path.Combine(Root, path)).Select(static line => line.Trim()).Where(static line => line.Length > 0 && line[0] != '#');

    /// <summary>The whole file, or null if there is none.</summary>
    public static byte[]? Bytes(string path)
    {
        string full = Path.Combine(Root, path);
        return File.Exists(full) ? File.ReadAllBytes(full) : null;
    }

    /// <summary>The cells of each line, which stand between "|".</summary>
    public static IEnumerable<string[]> Table(string path) =>
        Lines(path).Select(static line => line.Split('|', StringSplitOptions.TrimEntries));
}
