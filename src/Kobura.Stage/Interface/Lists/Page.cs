namespace Kobura.Stage.Interface;

/// <summary>One page of a list on the server, and the number of all entries.</summary>
public sealed record Page<T>(IReadOnlyList<T> Entries, int Total);
