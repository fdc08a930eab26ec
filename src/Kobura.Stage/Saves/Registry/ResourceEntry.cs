namespace Kobura.Stage.Saves;

public sealed record ResourceEntry(string Group, string Key, IReadOnlyList<string> Paths, ResourceKind Kind)
{
    public string Path => Paths[0];
}
