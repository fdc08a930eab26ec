namespace Kobura.Stage.Saves;

/// <summary>
/// One row of the registry: a key of a group and the name under which the catalogue knows the thing. A key may stand for
/// several things of a kind, of which one gets now this, now that.
/// </summary>
public sealed record ResourceEntry(string Group, string Key, IReadOnlyList<string> Paths, ResourceKind Kind)
{
    /// <summary>The first of its names, for most rows the only one.</summary>
    public string Path => Paths[0];
}
