using Kobura.Protocol.Texts;

namespace Kobura.Protocol.Creations;

/// <summary>A pose, animation or way to walk that comes with the game.</summary>
/// <param name="Kind">The server's word for its kind.</param>
/// <param name="Movement">A movement as the game writes them.</param>
public sealed record ReadyMadeThing(string Kind, string Category, string Name, string Movement)
{
    public static IReadOnlyList<ReadyMadeThing> All { get; } =
        [.. TextTable.Read("ready-made", "server").Rows.Select(static r => new ReadyMadeThing(r[0], r[1], r[2], r[3].Replace("; ", "\n", StringComparison.Ordinal)))];
}
