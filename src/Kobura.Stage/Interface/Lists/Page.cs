/*
 * Carries one page of entries and the length of the whole list.
 */
namespace Kobura.Stage.Interface;

public sealed record Page<T>(IReadOnlyList<T> Entries, int Total);
