using Kobura.Protocol.Texts;

namespace Kobura.Protocol.Creations;

/// <param name="Data">
/// For poses, animations and walks, a movement in the game's own format. For other kinds, the data that a player would upload.
/// </param>
public sealed record ReadyMadeThing(string Kind, string Category, string Name, string Data)
{
    private const string FilePrefix = "file ";

    public static IReadOnlyList<ReadyMadeThing> All { get; } =
        [.. TextTable.Read("ready-made", "server").Rows.Select(static r => new ReadyMadeThing(r[0], r[1], r[2], Read(r[3])))];

    private static string Read(string data) => data.StartsWith(FilePrefix, StringComparison.Ordinal)
        ? System.IO.File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", data[FilePrefix.Length..]))
        : data.Replace("; ", "\n", StringComparison.Ordinal);
}
