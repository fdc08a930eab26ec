namespace Kobura.Game.Resources.Registry;

/// <summary>One row of the registry: a key of a group and the name under which the catalogue knows the thing.</summary>
public sealed record ResourceEntry(string Group, string Key, string Path, ResourceKind Kind)
{
    /// <summary>Where the finer model lies, for things that have one; otherwise the same as <see cref="Path"/>.</summary>
    public string FinePath { get; } = Path.StartsWith("uniforms/", StringComparison.Ordinal) ? "HQ_" + Path : Path;
}
