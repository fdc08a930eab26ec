using Kobura.Protocol.Texts;

namespace Kobura.Protocol.Creations;

/// <param name="Data">
/// The data. Poses, animations and walks are movements in the game's own format. Other kinds have the data that a player would upload.
/// </param>
public sealed record ReadyMadeThing(string Kind, string Category, string Name, string Data)
{
    private const string File = "file ";

    public static IReadOnlyList<ReadyMadeThing> All { get; } =
        [.. TextTable.Read("ready-made", "server").Rows.Select(static r => new ReadyMadeThing(r[0], r[1], r[2], Read(r[3])))];

    private static string Read(string data) => data.StartsWith(File, StringComparison.Ordinal)
        ? System.IO.File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", data[File.Length..]))
        : data.Replace("; ", "\n", StringComparison.Ordinal);
}
