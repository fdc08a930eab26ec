namespace Kobura.Stage.Saves;

/// <summary>
/// One row of the registry: a key of a group and the thing's name in the catalogue. A key may stand for several things of a kind, which take turns.
/// </summary>
public sealed record ResourceEntry(string Group, string Key, IReadOnlyList<string> Paths, ResourceKind Kind)
{
    public string Path => Paths[0];
}
