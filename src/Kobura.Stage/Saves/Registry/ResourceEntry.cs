namespace Kobura.Stage.Saves;

/// <summary>
/// One row of the registry: a key of a group, and the path of the resource that it stands for. Several resources of one key take turns.
/// </summary>
public sealed record ResourceEntry(string Group, string Key, IReadOnlyList<string> Paths, ResourceKind Kind)
{
    public string Path => Paths[0];
}
