namespace Kobura.Stage.Saves;

/// <summary>One row of the registry. The resources at several <paramref name="Paths"/> take turns.</summary>
public sealed record ResourceEntry(string Group, string Key, IReadOnlyList<string> Paths, ResourceKind Kind)
{
    public string Path => Paths[0];
}
