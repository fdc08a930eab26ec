namespace Kobura.Stage.Interface;

/// <summary>A page of what the server has, and how many entries there are in all.</summary>
public sealed record Page<T>(IReadOnlyList<T> Entries, int Total);
